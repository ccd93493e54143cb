// Three friends hang in a cage above a tank, and its lock is a pattern: each row is the one above, moved by one place.
// The child picks the fourth row. Then the cage opens, and the friends land safely or get a bath.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// RefreshGame plays one question from the reset stage to its ending. The villain, the cage and the
// hero's attack run beside it on timers of their own.
struct GamePrimaryT32L5 : ZupGameBasePanel {
  static constexpr int columns = 4;
  static constexpr float inTheCage = -260, onTheLid = -420, inTheWater = -650;  // their heads stay above it

  std::vector<std::string> level0ImgeList, level1ImgeList, level2ImgeList;
  std::vector<Ref<Node>> heroes, longZiPersonList;
  Ref<Node> sceneBg, tielong, qian_spine, bos, zidan, shandian_spine, paodan_spine, shuiguan_spine, shuihua, tiban1,
      tiban2;
  FIELDS(ZupGameBasePanel, level0ImgeList, level1ImgeList, level2ImgeList, heroes, longZiPersonList, sceneBg, tielong,
         qian_spine, bos, zidan, shandian_spine, paodan_spine, shuiguan_spine, shuihua, tiban1, tiban2)

  std::vector<Vec> initBtnPos;
  // The first question starts without the sound and the wipe; RefreshGame clears the flag in the
  // same step in which it reads it.
  bool isFirst = true;

  GamePrimaryT32L5() {
    pace.next = pace.again = 3.5;
    tipsPoint = true;
  }

  Routine GameStart() override {
    // Taken before a question can move a tile. The chosen tile later flies into the gap, and
    // ResetStage uses this list, in child order, to bring it back.
    for (const Node* tile : tiban2->children()) initBtnPos.push_back(tile->position);
    StartLoop("T32L5Water");
    co_return;
  }

  Routine RefreshGame() override {
    if (!std::exchange(isFirst, false)) {
      Say("EffectMove3");
      Wipe();
    }
    ResetStage();
    RefreshQuestion(gameIndex == 0 ? level0ImgeList : gameIndex == 1 ? level1ImgeList : level2ImgeList, gameIndex);
    after(1, {this, &GamePrimaryT32L5::VillainEnters});
    // One second of lowering and half a second of the hero's clip follow, so the attack begins at
    // 3.5 s, just as the choices open.
    after(2, [this] { LowerCage(); });
    co_await seconds(3.5);
    SetChoices(*tiban2);
    FadeBoards(1);
    co_await Choose();
    // Worked out now, because chosen is set to another node before the branch below needs the
    // result.
    const bool isRight = chosen == right;
    // The last child of tiban1 must stay the place of the missing row: the tile flies there, and
    // ShowWhatWasRight uses it too.
    tween(chosen, 0.8).worldTo(tiban1->children().back()->worldPosition());
    co_await seconds(1.5);
    tiban1->child("wenhao").setActive(false);
    qian_spine->anim().play("kai");
    Say("T32L5DoorT32L5");
    FadeBoards(0);
    chosen = shuiguan_spine;  // the mark stands there
    if (isRight) co_await ItemCorrect();
    else co_await ItemError();
  }

  void FadeBoards(float alpha) {
    for (const Ref<Node>& board : {tiban1, tiban2}) tween(board, 1).fadeTo(alpha);
  }

  // ---- the pattern ----

  static const std::vector<Node*>& PicturesOf(Node& row) { return row.child("Image").children(); }

  // Row n shows picture (column + n * step) mod 4 of the mixed list. With A B C D and step 1 the
  // rows are ABCD, BCDA, CDAB, and the answer is DABC. The list comes by value, so mixing leaves
  // the level's own list in order, and it needs at least four pictures.
  void RefreshQuestion(std::vector<std::string> spriteList, int num) {
    Random::mix(spriteList);
    const int step = Random::between(0, 1) == 0 ? -1 : 1;
    const auto fill = [&](Node& row, int number) {
      int column = 0;
      for (Node* place : PicturesOf(row)) {
        // Adding columns keeps the index from going below zero: row 3, column 0 and step -1 give 0
        // - 3 + 4 = 1.
        imageOf(*place) = spriteList[size_t((column++ + number * step + columns) % columns)];
        // Spoil may have turned this picture in an earlier question.
        place->rotation.z = 0;
      }
    };
    for (int row = 0; row < 3; ++row) fill(tiban1->nth(row), row);
    right = tiban2->children()[size_t(Random::between(0, 2))];
    size_t swapped = 0;
    for (Node* tile : tiban2->children()) {
      fill(*tile, 3);
      // The two wrong tiles get 0 and 1, so one swaps columns 0 and 2 and the other 1 and 3. That
      // makes them differ from the answer and from one another. A third wrong tile would reach
      // past the end of the row.
      if (right != tile) Spoil(PicturesOf(*tile), swapped++, num);
    }
  }

  // The swap alone makes the row wrong; the turns only add difficulty. Two turns can hit the same
  // picture, where the later one replaces the earlier, so turns is the most that can lie on their
  // side.
  static void Spoil(const std::vector<Node*>& pictures, size_t column, int turns) {
    std::swap(imageOf(*pictures[column]), imageOf(*pictures[column + 2]));
    for (int i = 0; i < turns; ++i)
      pictures[size_t(Random::between(0, columns - 1))]->rotation.z = Random::between(0, 1) == 0 ? -90 : 90;
  }

  // ---- the stage ----

  // The boards come back, with the row that belongs there.
  Routine ShowWhatWasRight() override {
    // The comparison gives 1 for the answer and 0 for the others. ResetStage undoes this and the
    // move below.
    for (Node* tile : tiban2->children()) tile->alpha = right == tile;
    right->setWorldPosition(tiban1->children().back()->worldPosition());
    tiban1->child("wenhao").setActive(false);  // it would shine through while the boards come and go
    FadeBoards(1);
    co_return;
  }

  // Undoes what the last question left behind: moved or faded tiles, the opened lock, the splash,
  // and friends on the lid or in the water. The villain and the cage go back to where
  // VillainEnters and LowerCage expect to start.
  void ResetStage() {
    tiban1->alpha = tiban2->alpha = 0;
    tiban1->child("wenhao").setActive(true);
    for (Node* tile : tiban2->children()) tile->alpha = 1;
    for (size_t i = 0; i < initBtnPos.size(); ++i) tiban2->children()[i]->position = initBtnPos[i];
    for (size_t i = 0; i < heroes.size(); ++i) heroes[i]->setActive(int(i) == gameIndex);
    Battle::idle(*qian_spine);
    Battle::idle(*shuiguan_spine);
    shuihua->setActive(false);
    bos->position.x = 1080;
    tielong->position.y = 640;
    MoveFriends(inTheCage, 0.1, "daiji", "daiji");
  }

  void MoveFriends(float y, double time, const char* clip, const char* afterwards) {
    for (const Ref<Node>& person : longZiPersonList) {
      person->anim().play(clip);
      person->anim().queue(afterwards, Loop, time);
      tween(person, time).yTo(y);
    }
  }

  void VillainEnters() {
    Say("T32L5BosMove");
    tween(bos, 1).xTo(588);
    bos->anim().playThenLoop("zou", "daiji");
    tween(sceneBg, 2).shake({1.5f, 1.5f}, 10);
  }

  Routine LowerCage() {
    co_await tween(tielong, 1).yTo(370);
    heroes[size_t(gameIndex)]->anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.5);
    Attack();
  }

  // None of the heroes' weapons gets the cage open.
  Routine Attack() {
    // In the order of the questions, like heroes and the choice of weapon below.
    static constexpr const char* clips[] = {"T32L5JiangJunAttack", "T32L5YunYunAttack", "T32L5TangTangAttack"};
    const Ref<Node> weapon = gameIndex == 0 ? zidan : gameIndex == 1 ? shandian_spine : paodan_spine;
    Say(clips[gameIndex]);
    weapon->setActive(true);
    if (weapon == zidan) {
      zidan->position = {97, 130};
      co_await tween(zidan, 0.5).moveTo({990, 310});
      co_await tween(zidan, 0.7).moveTo({600, 500});
    } else {
      // Waiting for the clip keeps the weapon visible until it has played out.
      co_await weapon->anim().play(weapon == paodan_spine ? "paodan" : "shandian");
    }
    weapon->setActive(false);
  }

  Routine ItemCorrect() {
    MoveFriends(onTheLid, 0.4, "luoxia", "huidazhengque");
    co_await seconds(0.5);
    for (const char* clip : {"T32L5GuoZaiCorrect", "T32L5JiangJunCorrect", "T32L5MiMiLeCorrect"}) Say(clip);
    co_await seconds(0.5);
    Correct();
  }

  // It begins with the same fall onto the lid as ItemCorrect, so the result shows only when the
  // villain strikes 0.7 s later. The splash is delayed by 0.8 s, which is how long the second fall
  // takes.
  Routine ItemError() {
    MoveFriends(onTheLid, 0.4, "luoxia", "daiji");
    co_await seconds(0.7);
    bos->anim().playThenLoop("gongji", "daiji");
    Say("T32L5BosAttack");
    co_await seconds(0.5);
    MoveFriends(inTheWater, 0.8, "luoxia", "shuili");
    for (const char* clip : {"T32L5GuoZaiError", "T32L5XiaoXingError", "T32L5MiMiLeError", "T32L5ShuiGuanSui"})
      Say(clip);
    shuiguan_spine->anim().play("sui");
    Error();
    after(0.8, [this] {
      shuihua->setActive(true);
      Say("T32L5ShuiHua");
    });
  }
};
COMPONENT(GamePrimaryT32L5)

}  // namespace app

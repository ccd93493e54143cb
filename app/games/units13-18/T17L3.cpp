// Leopards wait behind nine coloured doors. The voice names a door and a side of it, and the hero fires at the door
// that lies there. A wrong door costs a heart; without hearts the layer begins anew.
#include "app/games/common/Grid.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/LaserLine.h"
#include "app/games/common/Swaps.h"
#include "app/games/units13-18/SecondVoice.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

// InitGameContext chooses the doors with an enemy, and DoGameProgress makes a clue for the last of
// them. The answer leads to Strike, which removes that door from the list, or to
// GuaiwuGongjiWanjia, which costs a heart and leaves it there. The layer ends when the list is
// empty.
struct GamePrimaryT17L3 : RoundGame {
  static constexpr Grid grid = {.columns = 3, .rows = 3};
  static constexpr int enemiesOfLayer[] = {5, 7, 9}, hearts = 3;
  static constexpr float heroStandsAt = -470;
  // Indexed by the door's place in reading order, so the entries must follow the order of the
  // doors' colours.
  static constexpr const char* colourVoices[] = {"T17L3Hongse", "T17L3Chengse", "T17L3Huangse",
                                                 "T17L3Lvse",   "T17L3Lanse",   "T17L3Zise",
                                                 "T17L3Huise",  "T17L3Hese",    "T17L3Fense"};
  // The way leads from the door that is named to the door that is meant.
  struct Side {
    Cell way;
    const char *words, *voice;
  };

  Ref<Node> doors, tangtang, cape, texiao, sancha;
  Ref<HealthCells> xuetiao;
  Ref<LaserLine> jiguang;
  FIELDS(RoundGame, doors, tangtang, cape, texiao, sancha, xuetiao, jiguang)

  Ref<SecondVoice> secondVoice;
  std::vector<int> activeDirens;  // the doors whose enemy is still up; the last is asked first

  GamePrimaryT17L3() : RoundGame(4) {
    isGameStart = false;
    ConstReplayQuestionTime = 5;
    tipMaxTime = 10;
    choices.coneFrom = choices.coneTo = 60;
    showsHow = false;  // with each repeated clue the hand would cover the doors
  }
  void Introduce() override {
    secondVoice = node().add<SecondVoice>();
    xuetiao->node().setActive(!IsPk());
    Say("T17L3ZhujueChuchang");
    tween(tangtang, 1).xTo(heroStandsAt);
  }

  Ref<Node> Door(int index) const { return doors->nth(index); }

  // ---- a layer ----

  Routine OnStart(int round) override {
    co_await InitGameContext(round);
    while (!activeDirens.empty()) {
      DoGameProgress();
      co_await Choose();
      secondVoice->StopReplaySound();
      if (!ByRemote()) co_await seconds(0.2);
      if (chosen == right) co_await Strike();
      else co_await GuaiwuGongjiWanjia();
      // With a heart left, the loop asks again or ends. Without one, the doors close and the same
      // layer is set up with newly drawn enemies and full hearts.
      if (xuetiao->left() > 0) continue;
      DoGameFadeOut();
      co_await seconds(2);
      co_await InitGameContext(round);
    }
    co_await Cheer();
  }

  Routine InitGameContext(int layer) {
    Say("T17L3AixingChuxian");
    xuetiao->Fill(hearts);
    Ask("听清颜色和方向，找到那扇门！", introduction());
    co_await seconds(3);
    activeDirens = Random::distinct(enemiesOfLayer[layer - 1], 0, 8);
    // The list is used from its back, so falling order asks the doors in reading order, apart from
    // what the mixing changes.
    std::ranges::sort(activeDirens, std::greater());
    mixLoosely(activeDirens, activeDirens.size());
    for (int door = 0; door < 9; ++door) {
      Node& enemy = Door(door)->child("baozi");
      enemy.setActive(isAmong(activeDirens, door));
      enemy.anim().reset();
    }
    // A narrow leaf is an open door; DoGameFadeOut brings the leaves back to full width.
    MoveLeaves(0.1f);
    Input::focus = {};
    SetChoices(*doors);
    // The middle door of the nine, from which the arrow keys reach each side equally.
    Input::focus = Door(4);
    // Not awaited, as its one second fits into the wait below. The cape stays on, so a later layer
    // or a new start skips this.
    if (!cape->active()) Transform();
    co_await seconds(2);
  }

  Routine Transform() {
    Say("T17L3RenwuGuangxiaoBianshen");
    texiao->setActive(true);
    co_await seconds(1);
    cape->setActive(true);
  }

  void MoveLeaves(float width) {
    Say("T17L3JixiemenKaiguan");
    for (Node* door : doors->children()) tween(door->child("m"), 0.6).scaleTo({width, 1, 1});
  }
  void DoGameFadeOut() {
    EndQuestion();
    MoveLeaves(1);
  }

  Routine Cheer() {
    EndQuestion();
    if (!IsPk()) co_await seconds(1);
    // In a battle the round ends two seconds after this; otherwise the hero also celebrates, and
    // the doors close if another layer follows.
    Verdict(true);
    co_await seconds(IsPk() ? 2 : 1.5);
    if (IsPk()) co_return;
    Say("T17L3RenwuShengliKaixin");
    tangtang->anim().play("right");
    if (currentRound < lastRound()) DoGameFadeOut();
    co_await seconds(1);
  }

  // ---- a clue: any neighbour may serve, and after a miss it may be another ----

  void DoGameProgress() {
    const int target = activeDirens.back();
    const Cell cell = {target % grid.columns, target / grid.columns};
    std::vector<Side> sides = {{Cell::right, "右边", "T17L3Youbian"},
                               {Cell::left, "左边", "T17L3Zuobian"},
                               {Cell::up, "上面", "T17L3Shangfang"},
                               {Cell::down, "下面", "T17L3Xiafang"}};
    // Drops a side whose reference door would lie off the grid. For door 0, "right of" and "below"
    // fall away, leaving "left of" door 1 and "above" door 3. On this grid at least two sides
    // remain for any door.
    std::erase_if(sides, [cell](const Side& side) { return !grid.Holds(cell - side.way); });
    const Side side = Random::pick(sides);
    const size_t reference = grid.IndexOf(cell - side.way);
    right = Door(target);
    Ask(Door(int(reference))->child("Text").get<Text>().text + "色门的" + side.words + "，是哪扇门？点一点！",
        colourVoices[reference]);
    // The colour is spoken with the question and the side follows it, so the loop must stop this
    // second voice once an answer is given.
    secondVoice->Follow(asked, side.voice);
  }

  // ---- the answer ----

  void FasheJiguang() {
    Say("T17L3Jiguangbo");
    // Aims at the chosen door, right or wrong, so both outcomes can use it.
    jiguang->Play(tangtang->child("wand"), chosen);
  }

  Routine Strike() {
    const Ref<Node> enemy = chosen->child("baozi");
    FasheJiguang();
    co_await seconds(0.5);
    Say("T17L3Dianji");
    Say("T17L3ShibingCanjiao");
    co_await enemy->anim().play("beidian");
    enemy->setActive(false);
    // The struck door is the one at the back, because the clue was made from there and this runs
    // only for the right choice.
    activeDirens.pop_back();
    CountRight();
    // After the last enemy Cheer gives the verdict, so the sound for a single hit is left out.
    if (activeDirens.empty()) co_return;
    SoundMgr::Instance()->PlayEffectCurrect();
    co_await seconds(0.5);
  }

  // The enemy that was meant strikes back; the one that was fired at raises its shield.
  Routine GuaiwuGongjiWanjia() {
    const Ref<Node> shield = chosen->child("dunpai");
    // The shield hangs on a node that is hidden where no enemy is up; then nothing would be seen,
    // and no sound is made.
    if (shield->parent()->active()) Say("T17L3Baohudun");
    shield->setActive(true);
    Say("T17L3FeibiaoGongjiBaozha");
    right->child("baozi").anim().play("gongji");
    co_await at(0.2);
    FasheJiguang();
    // Taken before the throw, so that the cry and the fall afterwards agree with the hearts left.
    // The third miss is the knockout.
    const bool isKnockedOut = xuetiao->Lose() == 0;
    // Set in world coordinates because the door and the missile need not share a parent.
    sancha->setWorldPosition(right->worldPosition());
    sancha->setActive(true);
    co_await tween(sancha, 0.7).moveTo(tangtang->position).turnBy({0, 0, 720}).ease(Ease::InQuad);
    sancha->setActive(false);
    Say("T17L3TangtangShoushang");
    if (isKnockedOut) Say("T17L3Touyun");
    tangtang->anim().play(isKnockedOut ? "beimian_shibai" : "wrong");
    co_await at(2);
    shield->setActive(false);
    Miss();
    co_await seconds(IsPk() ? 3 : 1);
  }
};
COMPONENT(GamePrimaryT17L3)

}  // namespace app

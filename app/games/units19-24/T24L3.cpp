// Shields cover some portraits, and a frame stops on one. Who is behind it? The answer fends off a chariot's attack.
#include <array>
#include <set>

#include "app/games/common/Battle.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

// A try has a fixed order: an attack is launched and hangs frozen in the air, the portraits are
// shown and covered, a frame hops to one, three choices are offered, and the answer lets the
// attack fly on. attack, attackType, answerIndex and outlines carry the state from step to step. A
// wrong answer repeats the round with portraits and attack drawn again.
class GamePrimaryT24L3 : public RoundGame {
 public:
  Ref<Node> friends, xiaoxing_spine, zhanjiache_spine, attacks, tiban, ps, outlineObj, tiban_timu1, tiban_timu2,
      baozha_spine, paodanBaozha_spine, guard;
  // Shuffled for a try; entry i belongs to place i, so answerIndex serves for places and portraits
  // alike.
  std::vector<std::string> portraits;
  FIELDS(RoundGame, friends, xiaoxing_spine, zhanjiache_spine, attacks, tiban, ps, outlineObj, tiban_timu1, tiban_timu2,
         baozha_spine, paodanBaozha_spine, guard, portraits)

  GamePrimaryT24L3() : RoundGame(4) {
    pace.start = 6;
    isGameStart = false;
  }

  // A harder form of the open question, which no lesson asks: two shields are framed, and the choices are pairs.
  void OnAnswerOverGame2() {
    if (!canChoice) return;
    Outline(answerIndex[1]);
    // Two entries make a row, and the first pair is the right one.
    std::vector<int> onBoard = {answerIndex[0], answerIndex[1]};
    while (onBoard.size() < 2 * tiban_timu2->children().size()) {
      const std::vector<int> pair = Random::distinct(2, 0, count - 1);
      // A pair must bring a new portrait as long as one is missing. With 4 portraits and {0, 2} on
      // board, {0, 1} may join, and the next pair needs 3. Without the IsAllShown test the loop
      // could run for ever.
      if (isAmong(onBoard, pair[0]) && isAmong(onBoard, pair[1]) && !IsAllShown(onBoard)) continue;
      // The right pair must not come twice, not even in reverse order.
      if (std::ranges::is_permutation(pair, std::array{answerIndex[0], answerIndex[1]})) continue;
      onBoard.insert(onBoard.end(), pair.begin(), pair.end());
    }
    Nodes rows = childrenOf(*tiban_timu2);
    for (size_t i = 0; i < onBoard.size(); ++i)
      Image(rows[i / 2]->child(i % 2 ? "second" : "first")) = portraits[size_t(onBoard[i])];
    right = rows.front();
    tiban_timu1->setActive(false);
    tiban_timu2->setActive(true);
    lifted = 2;
    SetChoices(InitRandomList(rows));
    SetCanChoice(true);
  }
  void OnChoiceGame2(Ref<Node> target) { ChooseAndLift(target, 2); }
  void OnChoiceGame3(Ref<Node> target) { ChooseAndLift(target, 3); }
  OPERATIONS(RoundGame, OnAnswerOverGame2)

 private:
  static constexpr float chariotAt = 470, boardUp = 900, pitch = 144, raised = 200;
  static constexpr double delayDoRandom = 0.3;
  Ref<Node> attack;
  // The number is part of the sound's name, and less 1 it is the index in attacks.
  enum AttackType { Shell = 1, Fire, Bolt, Whirl } attackType = Shell;
  int count = 0;                 // of the portraits
  std::vector<int> answerIndex;  // the framed place, then those of the two wrong choices
  size_t lifted = 1;             // so many of their shields are lifted
  Nodes outlines;

  bool IsAllShown(const std::vector<int>& onBoard) const {
    return int(std::set(onBoard.begin(), onBoard.end()).size()) == count;
  }
  void ChooseAndLift(Ref<Node> target, size_t shields) {
    // A late tap must not change how many shields the running answer lifts.
    if (canChoice) lifted = shields;
    Choice(target);
  }
  Node& Outline(int place) {
    Node& outline = outlineObj->clone(outlineObj->parent());
    outline.setActive(true);
    outline.setWorldPosition(ps->nth(place).worldPosition());
    outlines.push_back(outline);
    return outline;
  }
  void Freeze(bool isFrozen) {
    for (Node* one : friends->children()) one->anim().speed = isFrozen ? 0 : 1;
    zhanjiache_spine->anim().speed = isFrozen ? 0 : 1;
  }

  Node& shield(int place) const { return ps->nth(place).child("dangban"); }
  static std::string& Image(Node& of) { return imageOf(of.child("picture")); }

  void Introduce() override {
    Say("T24L3ZhancheXingzou");
    tween(zhanjiache_spine->parent(), 2).shake({0, 10}, 10);
    Battle::enter(*this, zhanjiache_spine, {chariotAt, zhanjiache_spine->position.y}, 450, 2);
  }

  Routine OnStart(int round) override {
    count = 2 * round + 2;
    bool isRight = false;
    while (!isRight) {
      co_await DoGameProgress();
      co_await ShowBoard();
      co_await DoRandom();
      OfferChoices();
      co_await Choose();
      // Taken before OnChoiceGame1, which may put the friend into chosen.
      isRight = chosen == right;
      co_await OnChoiceGame1(isRight);
    }
  }

  Routine DoGameProgress() {
    Show("记住谁在哪里！");
    Say(introduction(1));
    Say("T24L3XiaoxingGongji");
    Say("T24L3YunyunGongji");
    after(0.5, [this] { Say("T24L3ZhancheBeiGongji"); });
    for (Node* one : friends->children()) one->anim().playThenLoop("gongji", "daiji");
    co_await Battle::strike(*this, xiaoxing_spine, zhanjiache_spine, node("game/star"), 1);
    zhanjiache_spine->anim().playThenLoop("beigongji", "daiji");
    co_await seconds(1);
    attackType = AttackType(Random::between(Shell, Whirl));
    attack = attacks->nth(attackType - 1);
    Say("T24L3ZhancheGongji" + std::to_string(attackType));
    zhanjiache_spine->anim().playThenLoop("gongji", "daiji");
    Battle::launch(*attack, zhanjiache_spine->position);
    // The shot stops in mid-air; Land takes it on from here.
    co_await tween(attack, 0.5).moveTo({390, 40});
    Freeze(true);
    Say(introduction(2));
    co_await seconds(0.5);
  }

  Routine ShowBoard() {
    // 4 portraits stand in one row, 6 in two rows of three, 8 in two rows of four.
    const int columns = count == 6 ? 3 : 4, rows = count / columns;
    Random::shuffle(portraits);
    for (Node* place : ps->children()) {
      const int i = place->index();
      place->setActive(i < count);
      // Centred on the board: with 6 portraits, place 0 lies at {-144, 72} and place 5 at {144,
      // -72}.
      place->position =
          Vec{float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns)} * pitch;
      // Hidden places get a picture too, so portraits must not be shorter than the list of places.
      Image(*place) = portraits[size_t(i)];
      shield(i).setActive(false);
    }
    tiban_timu1->setActive(false);
    tiban_timu2->setActive(false);
    tween(tiban, 0.5).yTo(0);
    co_await seconds(6);
    for (int i = 0; i < count; ++i) {
      // The last answer may have left a shield raised and faded, so both are reset before it
      // drops.
      shield(i).position.y = raised;
      shield(i).alpha = 1;
      shield(i).setActive(true);
      tween(shield(i), 1).yTo(0);
      co_await seconds(0.2);
    }
    // With the 0.2 above, the last shield has its full second to fall.
    co_await seconds(0.8);
  }

  Routine DoRandom() {
    const Ref<Node> outline = Outline(0);
    const int hops = Random::between(5, 19);
    for (int hop = 0; hop < hops; ++hop) {
      outline->setWorldPosition(ps->nth(hop % count).worldPosition());
      co_await seconds(delayDoRandom);
    }
    // The last place the frame stood on: 5 hops over 4 places go 0, 1, 2, 3, 0, and (5 - 1) % 4 is
    // 0.
    answerIndex = {(hops - 1) % count};
    // An offset of 1 to count - 1 cannot lead back to the framed place. With 4 places, 3 framed
    // and offsets 1 and 2, the wrong ones are 0 and 1.
    for (const int away : Random::distinct(2, 1, count - 1)) answerIndex.push_back((answerIndex[0] + away) % count);
  }

  void OfferChoices() {
    // A copy is mixed, as the first entry of answerIndex has to stay the right place.
    std::vector<int> offered = answerIndex;
    Random::shuffle(offered);
    for (Node* card : tiban_timu1->children()) {
      const int place = offered[size_t(card->index())];
      Image(*card) = portraits[size_t(place)];
      if (place == answerIndex[0]) right = card;
    }
    lifted = 1;
    tiban_timu1->setActive(true);
    SetChoices(*tiban_timu1);
    Ask("亮框里的盾牌后面是谁？", introduction(3));
  }

  Routine OnChoiceGame1(bool isRight) {
    // A whirl takes a second to land and the other attacks a quarter, so a loss to it lasts
    // longer. The verdicts below are shorter by the seconds already gone.
    const double untilNext = isRight || attackType == Whirl ? 4.5 : 4;
    EndQuestion();
    Count(isRight);
    for (size_t i = 0; i < lifted; ++i) tween(shield(answerIndex[i]), 1).yTo(raised).fadeTo(0);
    co_await seconds(1);
    for (const Ref<Node>& outline : std::exchange(outlines, {})) outline->destroy();
    if (isRight) Say(introduction(4));
    else FinalVerdict(false, untilNext - 1);
    // Delay and move fill the second that is waited for, so the board is away before the battle
    // goes on.
    tween(tiban, 0.5).delay(0.5).yTo(boardUp);
    co_await seconds(1);
    Freeze(false);
    if (isRight) {
      chosen = xiaoxing_spine;  // for the mark to stand beside, as the choices have gone with their board
      FinalVerdict(true, untilNext - 2);
      DoAnimWin();
    } else {
      DoAnimLose();
    }
    co_await at(untilNext + 0.05);
  }

  // ---- the attack that hung in the air goes on ----

  Routine Land(Vec place) {
    const bool isWhirl = attackType == Whirl;
    co_await tween(attack, isWhirl ? 1 : 0.25).moveTo(place).ease(Ease::Linear);
    attack->setActive(false);
    if (isWhirl) co_return;
    Node& burst = attackType == Shell ? *paodanBaozha_spine : *baozha_spine;
    burst.position = place;
    burst.setActive(true);
    burst.anim().play("animation");
    if (attackType == Shell) Say("T24L3PaodanBaozha");
    if (attackType == Fire) Say("T24L3Baozha");
  }
  void FriendsPlay(const char* clip, const std::string& sound) {
    for (Node* one : friends->children()) one->anim().playThenLoop(clip, "daiji");
    Say("T24L3Xiaoxing" + sound);
    Say("T24L3Yunyun" + sound);
  }
  Routine DoAnimWin() {
    guard->setActive(true);
    FriendsPlay("fangyu", "Fangyu");
    Land(guard->position + Vec{190, 0});
    co_await seconds(2);
    guard->setActive(false);
  }
  Routine DoAnimLose() {
    // Awaited, so that the friends flinch once the attack has landed.
    co_await Land(xiaoxing_spine->position + Vec{0, 50});
    FriendsPlay("beigongji", "BeiGongji");
  }
};
COMPONENT(GamePrimaryT24L3)

}  // namespace app

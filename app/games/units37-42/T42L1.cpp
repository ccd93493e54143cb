// A written sum with one digit covered. The right digit lets the bear hit the wolf, a wrong one the wolf the bear.
// Adding and taking away come by turns.
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/gameshell/MyUtil.h"

namespace app {

// CreateLevel writes nine digits into three rows, covers one and offers digits for it. The choice
// then starts one of two attacks, and the attack itself reports the answer through Correct or
// Error near its end.
struct GamePrimaryT42L1 : LayerPuzzle {
  Ref<Node> panel, btns, jia, jian, xiaoxing_spine, langyuan_spine;
  Ref<Node> xiaoxing_attack, xiaoxing_attack_TX, langyuan_attack_baodian;
  FIELDS(LayerPuzzle, panel, btns, jia, jian, xiaoxing_spine, langyuan_spine, xiaoxing_attack, xiaoxing_attack_TX,
         langyuan_attack_baodian)

  static constexpr int digits = 3, cells = 9;
  // Only the start is drawn by chance. CreateLevel turns it over before each sum, the first
  // included.
  bool isAdd = Random::between(1, 99) % 2 == 0;
  int ansNumber = 0;  // the covered cell; never the same twice in a row
  Vec tdAttackPos;

  GamePrimaryT42L1() { pace.lose = 2; }
  // Kept before the first attack moves the node, since ResetGame needs the place it started from.
  void wake() override { tdAttackPos = xiaoxing_attack->position; }

  Routine SetLevelData() override {
    CreateLevel();
    ResetGame();
    co_await at(0.8);
    Say("T42L1TuEnter");
    co_await at(2);
    if (IsGuided()) co_await Guide();
    co_await Choose();
    // Not waited for, so the attack starts while the button still pulses.
    Staging::pulse(*this, chosen);
    PassGuide();
    if (chosen == right) co_await BearAttacks();
    else co_await WolfAttacks();
  }

  // Counts through the rows: index 5 is the third cell of the second row.
  Node& CellAt(int index) const { return *node("map").nth(index / digits).children()[size_t(index % digits)]; }

  std::string DrawSum() const {  // its nine digits
    constexpr int least = 100;   // of three digits
    // b is limited by a, so the sum has at most three digits: with a = 799, b is at most 200.
    const int a = Random::between(least, 799), b = Random::between(least, 999 - a);
    if (isAdd) return std::to_string(a) + std::to_string(b) + std::to_string(a + b);
    // Numbers less than 100 apart would leave a difference with fewer digits, so the upper one is
    // raised by 100. 250 and 300 become 400 - 250 = 150. Two such close numbers add up to at most
    // 999, so the raised one keeps three digits.
    const int lower = std::min(a, b), upper = std::max(a, b) + (std::abs(a - b) < least ? least : 0);
    return std::to_string(upper) + std::to_string(lower) + std::to_string(upper - lower);
  }

  void CreateLevel() {
    isAdd = !isAdd;
    jia->setActive(isAdd);
    jian->setActive(!isAdd);
    const std::string sum = DrawSum();
    // The last position is handed in so that another one is drawn.
    ansNumber = MyUtil::GetRandom(0, cells, ansNumber);
    for (int i = 0; i < cells; ++i) {
      // The digit is written under the cover as well, so lifting the cover is enough to show it.
      TextOf(CellAt(i)) = sum.substr(size_t(i), 1);
      Cover(CellAt(i), i == ansNumber);
    }
    Staging::stretchIn(*this, panel, 0.25).delay(0.3);
    OfferDigits(sum[size_t(ansNumber)] - '0');
  }
  static void Cover(Node& cell, bool isCovered) {
    cell.child("banner").setActive(isCovered);
    cell.child("number").setActive(!isCovered);
  }

  // Shuffled or not, the right button is found by its digit and not by its position. The buttons
  // grow in one after another, at 0.8 seconds, then 1.05 and so on.
  void OfferDigits(int answer) {
    const std::vector<int> offered = MyUtil::GetRandomNum(answer, 2, 0, 10);
    for (size_t i = 0; i < offered.size(); ++i) {
      Node& button = *btns->children()[i];
      TextOf(button) = std::to_string(offered[i]);
      Staging::growIn(*this, button, 0.25).delay(0.8 + 0.25 * double(i));
      if (offered[i] == answer) right = button;
    }
    SetChoicesFrom(childrenOf(*btns), btns->nth(1));
  }

  // Uncovers the digit that was asked for and waits until its pulse has ended.
  Routine ShowWhatWasRight() override {
    Cover(CellAt(ansNumber), false);
    co_await Staging::pulse(*this, CellAt(ansNumber)).yoyo(4);
  }

  // The attacks leave their hits showing and the bear's shot at its goal, so both are taken back
  // before the next sum.
  void ResetGame() {
    for (const Ref<Node>& fighter : {xiaoxing_spine, langyuan_spine}) fighter->anim().play("idle", Loop);
    for (const Ref<Node>& effect : {xiaoxing_attack, xiaoxing_attack_TX, langyuan_attack_baodian})
      effect->setActive(false);
    xiaoxing_attack->position = tdAttackPos;
  }

  Routine Guide() {
    GuideShow(panel, "T42L1Guide1", {.guideTips = "观察算式，找出符合算式的数字"});
    co_await Explain(4.2);
    GuideBtn(right, ByRemote() ? "T42L1Guide2" : "T42L1Guide3",
             {.guideTips = "点击正确的数字", .guideTipsFollowButton = false, .guideTipsPos = {440, 170, 317, 135}});
  }

  Routine BearAttacks() {
    Cover(CellAt(ansNumber), false);
    Say("T42L1TDAttack");
    xiaoxing_spine->anim().play("attack");
    xiaoxing_attack->setActive(true);
    // The shot has to arrive before the wolf is hit, so its flight is waited for.
    co_await tween(xiaoxing_attack, 0.4).xTo(520).ease(Ease::Linear);
    xiaoxing_attack->setActive(false);
    co_await at(0.6);
    Say("T42L1WolfBefAttack");
    xiaoxing_attack_TX->setActive(true);
    langyuan_spine->anim().play("hit");
    Correct();
  }

  Routine WolfAttacks() {
    Say("T42L1WolfAttack");
    // The wolf's whole movement is waited for before the burst appears on the bear's side.
    co_await langyuan_spine->anim().play("skill");
    langyuan_attack_baodian->setActive(true);
    co_await at(1.9);
    Say("T42L1TDBeAttack");
    xiaoxing_spine->anim().play("hit");
    Error();
  }
};
COMPONENT(GamePrimaryT42L1)

}  // namespace app

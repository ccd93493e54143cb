// Tumbler dolls carry numbers. Each one that is hit drops its number into the next gap of an equation, which is judged
// when it is full. Any numbers that make it true are right.
#include <algorithm>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/lists.h"

namespace app {

// RefreshGame plays one equation as a single coroutine: it draws and deals the numbers, then
// repeats FillSlots until IsTrue holds. Deal runs once, before that loop, so a retry meets the
// same dolls with the same numbers.
struct GamePrimaryT21L1 : LevelGame {
  static constexpr int firstAddend = 3;  // of the first equation
  static constexpr const char* levelNames[] = {"第一关", "第二关", "第三关"};
  static constexpr float boardY = -210, dollsY = 60, fallsTo = -700;

  std::vector<std::string> dollsSprits;
  std::vector<Ref<Text>> actionNums;
  Nodes rings;
  Ref<Node> dolls, arithmeticCards, bulleyeObj, flyQuan, smoke, host;
  Ref<Text> result, secondSign;
  FIELDS(LevelGame, dollsSprits, actionNums, rings, dolls, arithmeticCards, bulleyeObj, flyQuan, smoke, host, result,
         secondSign)

  int wanted = 0;
  // The dolls hit in this try, in order; a wrong equation brings back just these.
  Nodes hideDolls;

  GamePrimaryT21L1() {
    pace = {.title = 2.2, .next = 3, .again = 0, .win = 1.5, .lose = 1.5, .end = 0};
    countsFeedback = false;
    choices.keepsOrder = true;  // a quick child hits the next doll while a number falls
  }

  size_t FirstOpenSlot() const { return gameIndex == 0 ? 1 : 0; }
  bool Subtracts() const { return gameIndex == 2; }
  static Text& NumberOf(Node& doll) { return doll.child("num").get<Text>(); }

  Routine RefreshGame() override {
    for (const Ref<Node>& group : {dolls, arithmeticCards}) group->hideChildren();
    dolls->position.y = dollsY;
    arithmeticCards->position.y = boardY;
    Deal(DrawEquation());
    EmptySlots();
    RingsSplashControl(rings.size());
    co_await ViewDolls(childrenOf(*dolls));
    co_await ArithmeticCardsView_IE();
    SetChoices(*dolls);
    while (true) {
      co_await FillSlots();
      co_await seconds(1);
      Log::Debug(std::string(levelNames[gameIndex]) + (IsTrue() ? "答对" : "答错"));
      if (IsTrue()) break;
      Error();
      ShowSum();
      co_await ViewDolls(hideDolls);
      // ViewDolls already took 0.5 seconds a doll, so this tops the wait up to 1.3: two dolls
      // leave 0.3, three leave nothing.
      co_await seconds(std::max(0., 1.3 - 0.5 * double(hideDolls.size())));
      flyQuan->setActive(false);
      EmptySlots();
    }
    Say("T21L1ChangeLevel");
    Correct();
    if (Subtracts()) Say("EffectPKWin");
    for (const Ref<Node>& group : {dolls, arithmeticCards})
      tween(group, 1.2).delay(1.3).yTo(fallsTo).ease(Ease::InQuad);
  }

  // Answers the numbers that solve it.
  std::vector<int> DrawEquation() {
    if (Subtracts()) {
      // The equation reads part + rest - whole = 0, as in 3 + 4 - 7, so the result shown is 0. The
      // part stays below the whole unless the whole is 0.
      wanted = 0;
      const int whole = Random::between(0, 10);
      const int part = Random::between(0, std::max(0, whole - 1));
      return {part, whole - part, whole};
    }
    wanted = gameIndex == 0 ? Random::between(10, 15) : Random::between(11, 19);
    // Leaves room for the fixed 3: with 12 wanted, first is at most 9, and a first of 4 gives 3 +
    // 4 + 5.
    const int first = Random::between(0, wanted - firstAddend);
    if (gameIndex == 0) return {first, wanted - firstAddend - first};
    // Stopping one short keeps the third number at 1 or more.
    const int second = Random::between(0, wanted - first - 1);
    return {first, second, wanted - first - second};
  }

  // Gives each number of the solution to a doll drawn at random and fills the rest with numbers
  // that are not in it.
  void Deal(const std::vector<int>& solution) {
    const int count = int(dolls->children().size());
    std::vector<int> carriers = Random::distinct(3, 0, count - 1);
    // One carrier from each half: of six dolls, one among 0 to 2 and one among 3 to 5.
    if (solution.size() == 2) carriers = {Random::between(0, count / 2 - 1), Random::between(count / 2, count - 1)};
    // Holds each number below wanted once, or 0 to 9 when subtracting, so no two of these dolls
    // match. It is read by the doll's own index and must reach that far, or at() throws.
    std::vector<int> others = Random::distinct(Subtracts() ? 10 : wanted, 0, Subtracts() ? 9 : wanted - 1);
    for (const int number : solution) std::erase(others, number);
    for (int i = 0; i < count; ++i) {
      Node& doll = dolls->nth(i);
      const size_t carried = size_t(indexIn(carriers, i));
      NumberOf(doll).text = std::to_string(carried < solution.size() ? solution[carried] : others.at(size_t(i)));
      imageOf(doll.child("picture")) = Random::pick(dollsSprits);
    }
    result->text = std::to_string(wanted);
    secondSign->text = Subtracts() ? "-" : "+";
  }

  void EmptySlots() {
    for (size_t slot = 0; slot < actionNums.size(); ++slot)
      actionNums[slot]->text = slot < FirstOpenSlot() ? std::to_string(firstAddend) : "?";
  }

  Routine ViewDolls(Nodes shown) {
    for (const Ref<Node>& doll : shown) {
      doll->setActive(true);
      Say("T21L1TumblerView");
      flash(*smoke, *doll);
      co_await seconds(0.5);
    }
  }
  Routine ArithmeticCardsView_IE() {
    for (size_t i = 0; i < arithmeticCards->children().size(); ++i) {
      arithmeticCards->nth(i).setActive(true);
      Say("T21L1NumCardView");
      co_await seconds(0.3);
    }
  }
  // Passing rings.size() matches no ring and so puts all of them out.
  void RingsSplashControl(size_t slot) {
    for (size_t i = 0; i < rings.size(); ++i) rings[i]->setActive(i == slot);
  }

  Routine FillSlots() {
    // Cleared here and not on return, because RefreshGame still reads the list after a wrong try.
    hideDolls.clear();
    Input::focus = dolls->children().front();
    for (size_t slot = FirstOpenSlot(); slot < actionNums.size(); ++slot) {
      RingsSplashControl(slot);
      co_await Choose();
      hideDolls.push_back(chosen);
      countsFeedback = slot + 1 < actionNums.size();  // the fall is play time, but for the last one
      co_await DropNumber(chosen, actionNums[slot]);
      countsFeedback = false;
      if (Input::focus == chosen) Input::focus = CheckNextActivityObj(*chosen);  // else it was led on
    }
    RingsSplashControl(rings.size());
    chosen = host;  // for the mark to stand beside, clear of the sum
  }

  Routine DropNumber(Ref<Node> doll, Ref<Text> slot) {
    constexpr float gravity = 720;
    Say("T21L1Hit");
    Say("T21L1NumCardFall");
    flash(*smoke, *doll);
    doll->setActive(false);
    NumberOf(*flyQuan).text = NumberOf(*doll).text;
    flyQuan->setWorldPosition(doll->child("num").worldPosition());
    flyQuan->setActive(true);
    const Vec goal = flyQuan->parent()->frame().in(slot->node().worldPosition());
    // Free fall: 360 units at 720 take sqrt(2 * 360 / 720) = 1 second, and InQuad gives the
    // matching constant acceleration.
    const double time = std::sqrt(2 * std::abs(flyQuan->position.y - goal.y) / gravity);
    tween(flyQuan, time).xTo(goal.x);
    co_await tween(flyQuan, time).yTo(goal.y).ease(Ease::InQuad);
    flyQuan->setActive(false);
    slot->text = NumberOf(*doll).text;
  }

  // Searches from the hit doll, already inactive and so passed over, then wraps round to the first
  // active one. At least one doll must still be active.
  Ref<Node> CheckNextActivityObj(const Node& doll) const {
    const std::vector<Node*>& row = dolls->children();
    const auto next = std::ranges::find_if(std::ranges::find(row, &doll), row.end(), &Node::active);
    return next == row.end() ? *std::ranges::find_if(row, &Node::active) : *next;
  }

  // std::stoi throws on "?", so this may run only when every slot is filled. The third number is
  // taken away in the last level, and the sum can be negative: 1 + 2 - 9 gives -6.
  int Sum() const {
    const auto number = [this](size_t slot) { return std::stoi(actionNums[slot]->text); };
    return number(0) + number(1) + (Subtracts() ? -number(2) : number(2));
  }
  bool IsTrue() const { return Sum() == wanted; }

  // What the child's numbers make lies on what they should, until it tries again.
  void ShowSum() {
    NumberOf(*flyQuan).text = std::to_string(Sum());
    flyQuan->setWorldPosition(result->node().worldPosition());
    flyQuan->setActive(true);
  }

  void late() override {
    // The sights show only with the remote, and only while its ring lies on one of the dolls.
    const bool aims = ByRemote() && Input::ring && Input::ring->parent() == dolls.get();
    bulleyeObj->setActive(aims);
    if (aims) bulleyeObj->setWorldPosition(Input::ring->child("num").worldPosition());
  }
};
COMPONENT(GamePrimaryT21L1)

}  // namespace app

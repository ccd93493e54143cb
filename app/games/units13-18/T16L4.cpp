// Groups of chicks run behind a folding screen and smaller groups come out again. How many are left behind it?
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/Sums.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT16L4 : RoundGame {
  struct Level {
    int inOutCount, mostIn, leastOut, mostOut;
  };
  // The final count is at most inOutCount * (mostIn - leastOut), here 4, 9 and 8, so it does not
  // pass largestNumber.
  static constexpr Level levels[] = {{2, 3, 1, 2}, {3, 4, 1, 3}, {4, 4, 2, 4}};
  static constexpr int minInputCount = 2, largestNumber = 9;
  static constexpr float offStage = 1000, raised = 700, besideTheScreen = -500, outOfSight = 900;
  static constexpr double walkTime = 2, demoPause = 0.5;

  Ref<Node> huanxiong, pingfeng, curBei, inputBei, outputBei, selectNumber;
  FIELDS(RoundGame, huanxiong, pingfeng, curBei, inputBei, outputBei, selectNumber)

  int curCount = 0;  // behind the screen
  std::vector<int> result;

  GamePrimaryT16L4() : RoundGame(4) { countsFeedback = false; }

  // Each try runs a new sequence until the answer is right; a battle ends after the first.
  // GoUpScreen has to come before CountAnswer, because it sets isPass.
  Routine OnStart(int round) override {
    if (round == 1 && !IsPk()) co_await PlayDemo();
    while (true) {
      DownScreen(false);
      Say("T16L4Introduce");
      co_await seconds(4);
      co_await PlayGame(levels[round - 1]);
      SetResultNumber(answersBeside(curCount, 3, largestNumber + 1));
      co_await Choose();
      co_await GoUpScreen();
      CountAnswer(isPass);
      co_await ShowResult();
      if (IsPk()) co_return End(isPass);
      // After the last right answer the chicks and numbers stay on show; otherwise NextLevel
      // clears them before the next sequence or round.
      if (isPass && round == lastRound()) co_return;
      co_await NextLevel();
      if (isPass) co_return;
    }
  }

  // Behind a screen that one can see through: two in, one out, twice.
  Routine PlayDemo() {
    Say("T16L4HuanxiongEnter");
    tween(huanxiong, 1).xTo(besideTheScreen);
    DownScreen(true);
    co_await seconds(2.5);
    Say(introduction(1));
    co_await seconds(1.5);
    for (int turn = 0; turn < 2; ++turn) {
      co_await SetInputBei(2);
      co_await seconds(demoPause);
      co_await SetOutputBei(1);
      co_await seconds(demoPause);
    }
    tween(huanxiong, 1).xTo(-offStage);
    SetResultNumber({1, 2, 3});
    co_await Choose();
    // A wrong number in the demonstration gets a verdict but is not counted, and the child chooses
    // again until it is 2, from 2 - 1 + 2 - 1.
    while (ChosenNumber() != curCount) {
      Verdict(false);
      co_await seconds(2);
      co_await Choose();
    }
    co_await GoUpScreen();
    co_await ShowResult();
    co_await NextLevel();
  }

  // ---- in and out ----

  void DownScreen(bool isSheer) {
    Show("记住小鸡进去几只，出来几只！");
    pingfeng->child("plain").setActive(!isSheer);
    pingfeng->child("sheer").setActive(isSheer);
    Say("T16L4ScreenIn");
    tween(pingfeng, 1).yTo(0);
  }

  Routine PlayGame(Level level) {
    for (int curRound = 1; curRound <= level.inOutCount; ++curRound) {
      co_await SetInputBei(Random::between(minInputCount, level.mostIn));
      // No more come out than are inside. At least two went in just before, so even a leastOut of
      // 2 can be met.
      co_await SetOutputBei(Random::between(level.leastOut, std::min(level.mostOut, curCount)));
    }
  }

  static void ShowFirst(int count, Node& group) {
    for (Node* piece : group.children()) piece->setActive(count-- > 0);
  }
  Tween Walk(Ref<Node> group, int count, float from, float to) {
    ShowFirst(count, *group);
    group->position.x = from;
    // The walkers vanish on arrival, and the next Walk sets the group back to its start.
    return tween(group, walkTime).xTo(to).ease(Ease::Linear).then([group] { ShowFirst(0, *group); });
  }
  Routine SetInputBei(int count) {
    Say("T16L4BeiIn");
    co_await Walk(inputBei, count, outOfSight, 0);
    curCount += count;
    ShowFirst(curCount, *curBei);
  }
  Routine SetOutputBei(int count) {
    // Taken off before the walk, whereas SetInputBei adds after it, so behind the sheer screen no
    // chick is seen twice.
    curCount -= count;
    ShowFirst(curCount, *curBei);
    Say("T16L4BeiOut");
    co_await Walk(outputBei, count, 0, -outOfSight);
  }

  // ---- the answer ----

  void SetResultNumber(std::vector<int> numbers) {
    result = std::move(numbers);
    for (size_t i = 0; i < result.size(); ++i) {
      setText(selectNumber->nth(i).child("Text"), result[i]);
      if (result[i] == curCount) right = selectNumber->nth(i);
    }
    // NextLevel shrinks the row to 0, so it needs its size back before it is shown again.
    selectNumber->scale = {1, 1, 1};
    selectNumber->setActive(true);
    SetChoices(*selectNumber);
    Ask("屏风后面还有几只小鸡？点数字！", introduction(2));
  }
  // The buttons have to be named by their index from 0, which is also the place of their number in
  // `result`.
  int ChosenNumber() const { return result[std::stoul(chosen->name())]; }

  Routine GoUpScreen() {
    isPass = ChosenNumber() == curCount;
    EndQuestion();
    Say("T16L4ScreenOut");
    co_await tween(pingfeng, 1).yTo(raised);
    Say("T16L4Number" + std::to_string(ChosenNumber()));
    co_await seconds(1);
  }

  Routine ShowResult() {
    Verdict(isPass);
    co_await seconds(isPass ? 3 : 2);
  }

  Routine NextLevel() {
    Say("T16L4BeiExit");
    tween(selectNumber, 0.3).scaleTo(0);
    tween(curBei, 0.3).fadeTo(0);
    co_await seconds(1);
    selectNumber->setActive(false);
    curCount = 0;
    ShowFirst(0, *curBei);
    // The fade above leaves the group at 0; without this the chicks of the next sequence would
    // stay invisible.
    curBei->alpha = 1;
  }
};
COMPONENT(GamePrimaryT16L4)

}  // namespace app

// A stack of balls moves from the first column to the last, one at a time, and never a larger one onto a smaller.
#include <array>

#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

struct GamePrimaryT16L3 : RoundGame {
  static constexpr int None = -1;
  static constexpr float moveUpY = 137, moveX = 238, moveDownYStart = -120, moveDownSpacing = 36;
  static constexpr float besideTheTable = -530, offStage = -950;  // the raccoon
  static constexpr double untilTimed = 4;                         // seconds: hearing the task is no play time
  static constexpr double moveUpTime = 0.4, moveTime = 0.2, moveDownTime = 0.4;

  Ref<Node> huanxiong, clickButton, levelPanel, yanshi;
  FIELDS(RoundGame, huanxiong, clickButton, levelPanel, yanshi)

  struct Ball {
    Ref<Node> node;
    Routine moves = Routine();
  };
  std::vector<Ball> rings;                  // the smallest first
  std::array<std::vector<int>, 3> columns;  // their balls from the bottom up
  int curGetIndex = None;                   // the ball that is held

  GamePrimaryT16L3() : RoundGame(4) {
    countsFeedback = false;
    choices.keepsOrder = true;
  }

  Routine OnStart(int round) override {
    if (round == 1 && !IsPk()) co_await PlayDemo();
    Say("T16L3TitleIn");
    co_await seconds(1);
    SetUp(levelPanel->nth(round - 1));
    SetChoices(*clickButton);
    Ask("点柱子，把彩圈都搬到小旗那里！", introduction(4));
    isGameStart = false;
    after(untilTimed, [this] { isGameStart = true; });
    while (columns.back().size() < rings.size()) {
      co_await Choose();
      RingOperation(std::stoi(chosen->name()));
    }
    co_await seconds(0.8);
    CountRight();
    Verdict(true);
    co_await seconds(3);
  }

  void SetUp(Node& panel) {
    levelPanel->showOnly(panel);
    rings.clear();
    for (Node* ball : panel.children()) rings.push_back({ball});
    columns = {};
    for (int ball = int(rings.size()) - 1; ball >= 0; --ball) columns[0].push_back(ball);
  }

  // The raccoon moves three balls, and once tries what is not allowed.
  Routine PlayDemo() {
    constexpr int before[] = {0, 2, 0}, afterwards[] = {1, 2, 1, 0, 2, 1, 0, 1, 2, 0, 2};
    SetUp(*yanshi);
    Show("一次搬一个，大的不能压小的！");
    co_await tween(huanxiong, 1).xTo(besideTheTable);
    Say(introduction(1));
    for (const int column : before) {
      co_await seconds(1.1);
      RingOperation(column);
    }
    const Ref<Node> tooLarge = rings[size_t(curGetIndex)].node;
    co_await seconds(0.6);
    co_await tween(tooLarge, 0.6).xTo(moveX);
    chosen = tooLarge;
    Refuse(tooLarge);
    co_await ShowMark(false);
    for (const int column : afterwards) {
      RingOperation(column);
      co_await seconds(0.95);
    }
    Say("T16L3HuanxiongOut");
    Say(introduction(3));
    tween(huanxiong, 1).xTo(offStage);
    co_await seconds(3);
    Say(introduction(2));
    co_await seconds(4);
  }

  // ---- moves ----

  void RingOperation(int column) {
    std::vector<int>& stack = columns[size_t(column)];
    if (curGetIndex == None) {
      if (stack.empty()) return;
      curGetIndex = stack.back();
      stack.pop_back();
      Ball& ball = Halted(curGetIndex);
      ball.moves = PlayMoveUpAni(ball.node, column);
    } else if (stack.empty() || stack.back() > curGetIndex) {
      Ball& ball = Halted(curGetIndex);
      ball.moves = PlayMoveAni(ball.node, column, stack.size());
      stack.push_back(std::exchange(curGetIndex, None));
    } else {
      Refuse(rings[size_t(curGetIndex)].node);
      CountMiss();  // it loses no battle
    }
  }

  void Refuse(Ref<Node> ball) override {
    ball->anim().play("huidacuowu");
    Say("T16L3AO");
  }

  // A quick child takes a ball that is still on its way: each move starts where the ball is, and names where it ends.
  Ball& Halted(int index) {
    Ball& ball = rings[size_t(index)];
    ball.moves.stop();
    Tween::stopAll(*ball.node);
    return ball;
  }
  static float PlaceOf(int column) { return moveX * float(column - 1); }

  Routine PlayMoveUpAni(Ref<Node> ball, int column) {
    Say("T16L3BallMoveUp");
    co_await tween(ball, moveUpTime).moveTo({PlaceOf(column), moveUpY});
  }

  Routine PlayMoveAni(Ref<Node> ball, int column, size_t place) {
    if (const float way = std::abs(PlaceOf(column) - ball->position.x); way > 0) {
      Say("T16L3BallMove");
      co_await tween(ball, moveTime * way / moveX).moveTo({PlaceOf(column), moveUpY});
    }
    Say("T16L3BallMoveDown");
    co_await tween(ball, moveDownTime).yTo(moveDownYStart + moveDownSpacing * float(place));
  }
};
COMPONENT(GamePrimaryT16L3)

}  // namespace app

/*
 * Solves the ball puzzle one move at a time from where the balls are on the stage, and checks that
 * quick presses leave them in the right columns.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

std::vector<int> columnsOfBalls(Child& child) {  // the smallest ball first
  std::vector<int> columns;
  for (Node* panel : child.node("levelPanel").children())
    for (const Ref<Node>& ball : Child::shown(*panel)) columns.push_back(int(std::lround(ball->position.x / 238)) + 1);
  return columns;
}
void pressColumns(Child& child, const std::vector<int>& columns, double pause = 0.9) {
  for (const int column : columns) {
    child.press(child.node("clickButton/" + std::to_string(column)));
    child.wait(pause);
  }
}

}  // namespace

PLAYER(T16L3, .loses = false) {
  child.choices();
  const std::vector<int> columns = columnsOfBalls(child);
  const auto larger = std::ranges::find_if(columns, [&](int column) { return column != columns[0]; });
  // A larger ball is held over the smallest, refused, and then put back on its own column.
  if (!child.rightly() && larger != columns.end()) return pressColumns(child, {*larger, columns[0], *larger});
  std::vector<int> move;
  int goal = 2;
  // From the largest ball down, the last one not on its goal is moved. With three balls on column
  // 0 the goals are 2, 1 and 2, so the smallest goes to 2 first.
  for (auto ball = columns.rbegin(); ball != columns.rend(); ++ball) {
    if (*ball == goal) continue;
    move = {*ball, goal};
    goal = 3 - *ball - goal;  // the smaller ones have to make way
  }
  pressColumns(child, move);
}

TEST(T16L3, ABallTakenWhileItSlidesStillEndsOnItsColumn) {
  GamePlayer play("T16L3", {.pkIndex = 2});
  Child child(play);
  child.choices();
  pressColumns(child, {0, 2}, 0.05);
  pressColumns(child, {2, 1}, 0.05);
  play.run(1);
  EXPECT_EQ(play.see("ball1")->position, (Vec{0, -120}));
  pressColumns(child, {0, 1});
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.see("ball2")->position, (Vec{-238, 137}));
}

}  // namespace app

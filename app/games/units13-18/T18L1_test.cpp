#include <sstream>

#include "app/gameshell/Child.h"

namespace app {
namespace {

// Waits for the march, and names the lane of the result.
int laneOfTheResult(Child& child, float comesFrom = 565) {
  const std::vector<Node*>& robots = child.node("robots").children();
  child.waitUntil([&] {
    const float x = robots[0]->position.x;
    return robots[0]->running() && x < comesFrom && x > 300 && Child::text(child.node("timu")).ends_with("?");
  });
  int a = 0, b = 0;
  char sign = 0;
  std::istringstream(Child::text(child.node("timu"))) >> a >> sign >> b;
  const std::string result = std::to_string(sign == '+' ? a + b : a - b);
  const auto carries = [&](const Node* robot) { return Child::text(*robot) == result; };
  EXPECT_EQ(std::ranges::count_if(robots, carries), 1);
  return int(std::ranges::find_if(robots, carries) - robots.begin());
}

void strike(Child& child, int lane) {
  Node& robot = child.node("robots").nth(lane);
  const Node& hero = child.node("player");
  while (std::abs(hero.position.y - robot.position.y) > 1) {
    if (child.byRemote) child.steer(hero.position.y < robot.position.y ? Key::Up : Key::Down);
    else child.press(robot);
    child.wait(0.35);
  }
  if (child.byRemote) child.steer(Key::Enter);
  else child.press(robot);
}

}  // namespace

PLAYER(T18L1) {
  const int lane = laneOfTheResult(child);
  strike(child, child.rightly() ? lane : (lane + 1) % 3);
  child.wait(3);
}

TEST(T18L1, AWrongStrikeIsNoErrorButHurriesTheRobot) {
  GamePlayer play("T18L1");
  Child child(play);
  const int wrong = (laneOfTheResult(child) + 1) % 3;
  strike(child, wrong);
  play.run(1.6);
  const Node& robot = child.node("robots").nth(wrong);
  const float before = robot.position.x;
  play.run(1);
  EXPECT_NEAR(before - robot.position.x, 3 * 72, 5);
  EXPECT_EQ(play.game->errorCount, 0);
}

// The bear sets out in the middle lane.
TEST(T18L1, ATapOnAnotherLaneLeadsThereAndOneOnHisOwnStrikesAlsoBeforeTheMarch) {
  for (int lane = 0; lane < 3; ++lane) {
    GamePlayer play("T18L1", {.listens = true});
    Child child(play);
    laneOfTheResult(child, HUGE_VALF);
    play.run(0.8);
    const Node &robot = child.node("robots").nth(lane), &hero = child.node("player");
    const auto strikes = [&] { return play.heard("T18L1LaserAttack"); };
    play.tapAt(Player::placeOf(robot));
    const bool isHisOwn = lane == 1;
    EXPECT_TRUE(play.until(4, [&] { return isHisOwn ? strikes() : std::abs(hero.position.y - robot.position.y) < 1; }));
    if (isHisOwn) {
      EXPECT_LT(robot.position.x, 565) << "it has set out";
      continue;
    }
    play.run(0.8);
    EXPECT_FALSE(strikes()) << lane;
    EXPECT_TRUE(child.see("aim"));
    play.tapAt(Player::placeOf(robot));
    play.run(0.8);
    EXPECT_TRUE(strikes()) << lane;
  }
}

TEST(T18L1, WhatTheRemoteAsksForBeforeTheMarchIsDoneInItsOrder) {
  GamePlayer play("T18L1", {.listens = true});
  Child child(play);
  laneOfTheResult(child, HUGE_VALF);
  play.run(0.5);
  for (const Key key : {Key::Enter, Key::Down, Key::Enter}) {
    play.press(key);
    play.run(0.4);
  }
  for (const int lane : {1, 0}) {
    EXPECT_TRUE(play.until(4, [&] { return play.heard("T18L1LaserAttack"); }));
    EXPECT_NEAR(child.node("player").position.y, child.node("robots").nth(lane).position.y, 1);
    play.sounds.clear();
  }
}

TEST(T18L1, AStrikeThatLandsAfterTheLevelIsLostChangesNothing) {
  GamePlayer play("T18L1");
  Child child(play);
  const int lane = laneOfTheResult(child);
  Node& robot = child.node("robots").nth(lane);
  if (lane != 1) play.press(lane == 2 ? Key::Up : Key::Down);
  play.until(10, [&] { return robot.position.x < -370; });
  play.press(Key::Enter);
  play.run(1.5);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 0);
}

TEST(T18L1, WhoHasLostTheLevelSoonSeesTheResultSwell) {
  GamePlayer play("T18L1", {.remind = false});
  Child child(play);
  for (const bool isAgain : {false, true}) {
    const Node& number = child.node("robots").nth(laneOfTheResult(child)).child("shuzi");
    EXPECT_EQ(play.until(4, [&] { return number.scale.x > 1.2f; }), isAgain);
    play.until(10, [&] { return play.game->errorCount > 0; });
    play.run(3);
  }
}

}  // namespace app

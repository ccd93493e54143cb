/*
 * Plays by watching the pose of the ball, and checks that a late run loses a ball and that the
 * alien returns its sure ones.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

constexpr Key laneKeys[] = {Key::Left, Key::Enter, Key::Right};

// Watches until a pitch has come so far down, and tells its lane, 0 to 2.
int watchPitch(Child& child, float height) {
  const Node& ball = child.node("bangqiu_animator");
  // Waiting until the ball is high again keeps the low end of the last flight from being read as a
  // new pitch.
  child.waitUntil([&] { return ball.pose.alpha > 0 && ball.pose.offset.y > 60; });
  child.waitUntil([&] { return ball.pose.offset.y < height; });
  return ball.pose.offset.x < -160 ? 0 : ball.pose.offset.x > 160 ? 2 : 1;
}

}  // namespace

PLAYER(T28L5) {
  // A wrong answer takes the next lane round: 2 becomes 0.
  const int lane = (watchPitch(child, -40) + !child.rightly()) % 3;
  if (child.byRemote) child.steer(laneKeys[lane]);
  else child.press(child.node("anniu" + std::to_string(lane + 1)));
}

TEST(T28L5, LosesABallThatTheRabbitRunsForTooLate) {
  GamePlayer play("T28L5");
  Child child(play);
  // The rabbit starts in lane 1 and stays where it last hit, so only a ball to another lane is
  // lost.
  for (int standsIn = 1; play.game->errorCount + play.game->currectCount == 0;) {
    const int lane = watchPitch(child, -200);
    play.press(laneKeys[lane]);
    play.run(0.5);
    ASSERT_EQ(play.game->errorCount, lane != std::exchange(standsIn, lane));
  }
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T28L5, HasAnAlienThatReturnsTheFirstSixBallsOfTheLastMatch) {
  GamePlayer play("T28L5", {.pkIndex = 3});
  Child child(play);
  // The seventh pitch can only come once six balls were returned.
  for (int ball = 0; ball < 7; ++ball) {
    play.press(laneKeys[watchPitch(child, -40)]);
    ASSERT_FALSE(play.over());
  }
}

}  // namespace app

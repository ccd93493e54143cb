/*
 * Finds one odd robot, then presses it again: that must count as an error and leave the display at
 * 1/3.
 */
#include "app/games/units25-30/OddRobotsGame_test.h"

namespace app {

PLAYER(T25L2) { findOddRobot(child); }

TEST(T25L2, MendsAFoundRobotWhichThenIsAWrongAnswer) {
  GamePlayer play("T25L2");
  Child child(play);
  child.answer(true);
  child.choices();
  play.run(2);
  EXPECT_TRUE(play.see("1/3"));
  child.press(*Input::focus);
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_TRUE(play.see("1/3"));
}

}  // namespace app

#include "app/games/units31-36/DanceGame_test.h"

namespace app {

PLAYER(T405L2, .battleRound = 0) { repeatTheDance(child); }

TEST(T405L2, TheClockWaitsForTheDanceAndFailsAHalfGivenOrder) {
  GamePlayer play("T405L2");
  Child child(play);
  play.game->OnGameLayerChange(10);
  play.run(9);
  EXPECT_FALSE(play.see("CountDownTime"));
  EXPECT_DOUBLE_EQ(child.node("shouwei_spine").anim().speed, 1.7);
  child.waitUntil([&] { return bool(play.see("00:18")); });
  child.press(*child.open().front());
  play.run(19.4);
  EXPECT_TRUE(play.see("时间到！"));
  play.run(3.5);
  EXPECT_TRUE(play.game->isOverGame && !play.game->isPass);
}

}  // namespace app

#include "app/games/units31-36/SpaceLanesGame_test.h"

namespace app {

PLAYER(T33L1) { flyIntoTheDepth(child); }

TEST(T33L1, ALongSwipeMovesOneLaneAndTheEdgeRefuses) {
  GamePlayer play("T33L1");
  const Node& ship = play.game->node("feiChuan");
  play.run(5.1);
  play.drag({400, 0}, {-400, 0}, 0.5);
  play.run(1);
  EXPECT_EQ(ship.position.x, -300);
  EXPECT_NEAR(std::remainder(ship.rotation.z, 360.f), -45, 0.1);
  EXPECT_FALSE(play.heard("EffectError2"));
  play.press(Key::Left);
  EXPECT_TRUE(play.heard("EffectError2"));
}

TEST(T33L1, ACrashBeginsTheFlightAgainWithItsWholeTime) {
  GamePlayer play("T33L1");
  ASSERT_TRUE(play.until(38, [&] { return play.game->errorCount == 1; }));
  EXPECT_FALSE(play.see("35 s"));
  play.run(3.6);
  EXPECT_TRUE(play.see("35 s"));
  EXPECT_TRUE(play.game->node("zhangAiParent").children().size() <= 1);
}

}  // namespace app

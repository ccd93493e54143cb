/*
 * The player watches the marker frame by frame and presses when it is near the zone, or well away
 * from it for a wrong answer. The test lets the time run out.
 */
#include "app/gameshell/Child.h"

namespace app {

// It follows the marker with its eyes, and presses a moment before that is over the zone's middle.
PLAYER(T405L4, .battleRound = 0) {
  child.choices();
  const Node& zone = child.node("safetyArea");
  const auto away = [&] { return child.node("triangle").position.x - zone.position.x; };
  const float before = away();
  // One frame must pass first, as the movement is the difference between two looks.
  child.player.frame();
  for (float last = before; child.node("jumpbtn").running(); child.player.frame()) {
    // Adds half of the last frame's movement to the present distance.
    const float soon = std::abs(away() + (away() - std::exchange(last, away())) / 2);
    if (child.rightly() ? soon < zone.size.x / 4 : soon > zone.size.x) return child.press(child.node("jumpbtn"));
  }
}

TEST(T405L4, FailsWhenTheTimeIsUpWithoutCountingAnError) {
  GamePlayer play("T405L4");
  play.game->OnGameLayerChange(12);
  play.run(12);
  // Layer 12 plays as round 10: 240 - 20 * 10.
  EXPECT_EQ(play.game->node("safetyArea").size.x, 40);
  EXPECT_NE(play.game->node("safetyArea").position.x, 0);
  play.run(13.6);
  EXPECT_EQ(Child::text(play.game->node("clock")), "00:00");
  ASSERT_TRUE(play.until(4, [&] { return play.game->isOverGame; }));
  EXPECT_FALSE(play.game->isPass);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app

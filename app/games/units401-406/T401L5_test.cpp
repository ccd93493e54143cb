/*
 * Checks the flight time shown for layers inside and outside the table.
 */
#include "app/games/units31-36/SpaceLanesGame_test.h"

namespace app {

PLAYER(T401L5, .battleRound = 0) { flyIntoTheDepth(child); }

TEST(T401L5, EachLayerFliesWithItsOwnRow) {
  GamePlayer play("T401L5");
  play.run(4.5);
  // Layer 12 gets the tenth row's time and layer 0 the first's.
  for (const auto& [layer, time] : {std::pair(2, "40 s"), {4, "55 s"}, {12, "50 s"}, {0, "35 s"}}) {
    play.game->OnGameLayerChange(layer);
    EXPECT_EQ(Child::text(play.game->node("RemainTime")), time);
  }
}

}  // namespace app

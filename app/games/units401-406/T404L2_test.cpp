/*
 * Sets layers in and out of range and reads the tally: 0 plays as layer 1 with 10 boars, 11 as
 * layer 10 with 50.
 */
#include "app/games/units19-24/ShooterGame_test.h"

namespace app {

PLAYER(T404L2, .hurries = true, .battleRound = 0) { shootBoars(child); }

TEST(T404L2, SendsEachLayerItsOwnHerd) {
  GamePlayer play("T404L2");
  play.run(4.5);
  for (const auto& [layer, tally] : {std::pair{0, "0/10"}, {3, "0/15"}, {4, "0/20"}, {11, "0/50"}}) {
    play.game->OnGameLayerChange(layer);
    EXPECT_TRUE(play.see(tally)) << layer;
  }
}

}  // namespace app

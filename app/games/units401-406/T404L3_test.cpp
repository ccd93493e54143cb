/*
 * Checks that firing is unlocked with the next question, and measures how far a torpedo runs in
 * one second.
 */
#include "app/games/units19-24/TorpedoGame_test.h"

namespace app {

PLAYER(T404L3, .battleRound = 0) { shootTorpedoes(child); }

TEST(T404L3, FiringIsUnlockedWithEachQuestion) {
  GamePlayer play("T404L3");
  expectFiringUnlockedByTheNextQuestion(play);
}

TEST(T404L3, TorpedoesWaitAMomentAndThenRunAtTheirLayersSpeed) {
  GamePlayer play("T404L3");
  secondsUntilOpen(play);
  const Node& torpedo = play.game->node("torpedo1");
  // Layer 4 gives 80 * 1.25 + 25 = 125. Layer 12 plays as layer 10, where the power is 7.
  for (const auto& [layer, speed] : {std::pair{3, 60.}, {4, 125.}, {12, 406.47}}) {
    play.game->OnGameLayerChange(layer);
    const float from = torpedo.position.x;
    // The first 0.8 seconds are the wait before the release.
    play.run(0.8 + 1);
    EXPECT_NEAR(from - torpedo.position.x, speed, speed / 20) << layer;
  }
}

}  // namespace app

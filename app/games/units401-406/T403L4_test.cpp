/*
 * Sets layer 10 and then layer 1, and expects the enemy to get beyond x = 700 within ten seconds
 * in layer 10 alone.
 */
#include "app/games/units31-36/RiverGame_test.h"

namespace app {

PLAYER(T403L4, .battleRound = 0) { fightTheWitch(child); }

TEST(T403L4, TheWitchRetreatsFromTheSecondLayerOn) {
  GamePlayer play("T403L4");
  play.run(4.5);
  for (const int layer : {10, 1}) {
    play.game->OnGameLayerChange(layer);
    play.run(0.2);
    EXPECT_EQ(play.until(10, [&] { return play.game->node("enemy").position.x > 700; }), layer > 1);
  }
}

}  // namespace app

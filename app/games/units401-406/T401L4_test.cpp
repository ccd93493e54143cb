/*
 * Counts the planets laid out in each of the ten layers.
 */
#include "app/games/units25-30/PlanetHopGame_test.h"

namespace app {

PLAYER(T401L4, .battleRound = 0) { hopPlanets(child); }

TEST(T401L4, LaysOutMorePlanetsFromLayerToLayer) {
  GamePlayer play("T401L4");
  play.game->OnInit();
  play.run(4.5);
  int layer = 0;
  // From the fourth layer on, there is one planet more than the journey's string has characters:
  // 12 give 13.
  for (const int planets : {8, 10, 12, 13, 14, 15, 16, 17, 18, 20}) {
    play.game->OnGameLayerChange(++layer);
    play.run(0.2);
    const auto isPlanet = [](Node* thing) { return thing->name().starts_with("planet"); };
    EXPECT_EQ(std::ranges::count_if(play.game->node("level").children(), isPlanet), planets);
  }
}

}  // namespace app

// From planet to planet, in three journeys. In a battle the planets turn a little slower.
#include "app/games/units25-30/PlanetHopGame.h"

namespace app {

struct GamePrimaryT30L1 : PlanetHopGame {
  Journey JourneyOf(int round) const override {
    Journey journey = firstJourneys[round - 1];
    if (IsPk()) journey.levelRotateTime += 1;
    return journey;
  }
};
struct StarCtrl : PlanetHopStar {};
COMPONENT(GamePrimaryT30L1)
COMPONENT(StarCtrl)

}  // namespace app

// The turning turret as a challenge: from the fourth layer on the saucers are faster, and the wave takes more hits.
#include "app/games/units25-30/TurretGame.h"

namespace app {

struct GamePrimaryT402L1 : TurretGame {
  Siege SiegeOf(int layer) const override {
    constexpr double laserInterval = 0.17;
    const Siege first[] = {
        {10, 15, 1, 1.5f, laserInterval}, {8, 9, 0.6f, 1, laserInterval}, {8, 9, 0.3f, 0.6f, laserInterval}};
    if (layer <= 3) return first[layer - 1];
    const float beyond = float(layer - 3), travel = 1 - 0.03f * beyond;
    return {8 * travel, 9 * travel, 0.6f * (1 - 0.05f * beyond), 0.6f, laserInterval, layer + 7, 40};
  }
};
COMPONENT(GamePrimaryT402L1)

}  // namespace app

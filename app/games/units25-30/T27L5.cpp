// The turning turret, in three sieges.
#include "app/games/units25-30/TurretGame.h"

namespace app {

struct GamePrimaryT27L5 : TurretGame {
  Siege SiegeOf(int round) const override {
    const Siege sieges[] = {{10, 15, 1, 1.5f, 0.16}, {8, 9, 0.6f, 1, 0.17}, {8, 9, 0.3f, 0.6f, 0.18}};
    return sieges[round - 1];
  }
};
COMPONENT(GamePrimaryT27L5)

}  // namespace app

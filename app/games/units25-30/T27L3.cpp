// Breaking meteors, in three showers.
#include "app/games/units25-30/MeteorGame.h"

namespace app {

struct GamePrimaryT27L3 : MeteorGame {
  static constexpr Shower showers[] = {{300, 2, 0.6f}, {400, 4, 0.8f}, {400, 8, 1}};
  Shower ShowerOf(int round) const override { return showers[round - 1]; }
};
COMPONENT(GamePrimaryT27L3)

}  // namespace app

// Ordering four numbers under fire, in three raids.
#include "app/games/units25-30/NumberedShipGame.h"

namespace app {

struct GamePrimaryT27L4 : NumberedShipGame {
  static constexpr Raid raids[] = {{10, 20, 4, 2, 3}, {20, 50, 5, 1.5f, 5}, {50, 100, 6, 1, 5}};
  Raid RaidOf(int round) const override { return raids[round - 1]; }
};
COMPONENT(GamePrimaryT27L4)

}  // namespace app

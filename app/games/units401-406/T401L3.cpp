// Ordering four numbers as a challenge: they pass a hundred, and the fire grows into a hail.
#include "app/games/units25-30/NumberedShipGame.h"

namespace app {

struct GamePrimaryT401L3 : NumberedShipGame {
  static constexpr Raid raids[] = {{10, 20, 4, 2, 3},       {20, 50, 5, 1.8f, 3},   {50, 100, 6, 1.6f, 3},
                                   {30, 60, 5, 1.2f, 3},    {40, 70, 6, 0.9f, 3},   {60, 100, 5, 0.6f, 3},
                                   {101, 119, 6, 0.4f, 3},  {121, 139, 6, 0.2f, 3}, {141, 159, 6, 0.05f, 3},
                                   {161, 199, 6, 0.009f, 3}};
  GamePrimaryT401L3() { waitsForHost = true; }
  Raid RaidOf(int layer) const override { return raids[layer - 1]; }
};
COMPONENT(GamePrimaryT401L3)

}  // namespace app

// From planet to planet in the order of the legend, over three growing skies.
#include "app/games/common/StarGridGame.h"

namespace app {

struct GamePrimaryT26L5 : StarGridGame {
  static constexpr Sky skies[] = {{5, 4, 3}, {6, 4, 3}, {7, 5, 4}};
  Sky SkyOf(int round) const override { return skies[round - 1]; }
};
COMPONENT(GamePrimaryT26L5)

}  // namespace app

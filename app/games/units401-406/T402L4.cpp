// Dodging satellites as a challenge: after the lesson's three flights each layer is longer and faster.
#include "app/games/units25-30/SatelliteGame.h"

namespace app {

struct GamePrimaryT402L4 : SatelliteGame {
  Flight FlightOf(int layer) const override {
    Flight row = firstFlights[std::min(layer, 3) - 1];
    row.mostSpeedUp = 1;
    if (layer <= 3) return row;
    row.gamePlayTime = 7 * layer + 9;
    row.moveSpeed *= 1 + 0.1f * float(layer - 3);
    return row;
  }
};
COMPONENT(GamePrimaryT402L4)

}  // namespace app

// Dodging satellites, in three flights.
#include "app/games/units25-30/SatelliteGame.h"

namespace app {

struct GamePrimaryT27L2 : SatelliteGame {
  Flight FlightOf(int round) const override { return firstFlights[round - 1]; }
};
COMPONENT(GamePrimaryT27L2)

}  // namespace app

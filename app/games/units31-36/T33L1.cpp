// The flight into the depth, three times.
#include "app/games/units31-36/SpaceLanesGame.h"

namespace app {

struct GamePrimaryT33L1 : SpaceLanesGame {
  Flight FlightOf(int round) const override {
    static constexpr Flight flights[] = {{8, 1.5, 35}, {6.5, 1, 45}, {5, 0.9, 60}};
    return flights[round - 1];
  }
};
COMPONENT(GamePrimaryT33L1)

}  // namespace app

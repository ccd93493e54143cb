// Number clouds as a challenge: each layer is faster, and from the fourth on the waves come closer.
#include "app/games/units07-12/CloudGame.h"

namespace app {

struct GamePrimaryT402L5 : CloudGame {
  Flight FlightOf(int layer) const override {
    constexpr float firstSpeed = 60;  // below the lesson's, so that the tenth layer still leaves time to steer
    return {.timeInterval = 4 - 0.3 * std::max(0, layer - 3),
            .speed = firstSpeed * (1 + 1.2f * float(layer - 1)),
            .look = std::min(layer + 1, 3)};
  }
  Ending EndingTimes() const override { return {3, 1.5}; }
};
COMPONENT(GamePrimaryT402L5)

}  // namespace app

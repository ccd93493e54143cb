// Number clouds, in three flights.
#include "app/games/units07-12/CloudGame.h"

namespace app {

struct GamePrimaryT12L4 : CloudGame {
  GamePrimaryT12L4() { lastOutcome = EndingTimes().won; }
  Flight FlightOf(int level) const override {
    constexpr float firstSpeed = 108;
    // Each flight gains a fifth of the first speed: 108, 129.6 and 151.2 for levels 1 to 3. The
    // interval stays at 4.
    return {.timeInterval = 4, .speed = firstSpeed * (1 + 0.2f * float(level - 1)), .look = level};
  }
  Ending EndingTimes() const override { return IsPk() ? Ending{1.5, 2.6} : Ending{2.9, 1.4}; }
};
COMPONENT(GamePrimaryT12L4)

}  // namespace app

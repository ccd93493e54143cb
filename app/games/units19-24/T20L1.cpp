// The rabbit's three runs, each longer and faster.
#include "app/games/units19-24/RunnerGame.h"

namespace app {

struct GamePrimaryT20L1 : RunnerGame {
  Run RunOf(int level) const override {
    constexpr Run levels[] = {{25, 4}, {30, 5}, {40, 6}};
    return levels[level - 1];
  }
};
COMPONENT(GamePrimaryT20L1)

}  // namespace app

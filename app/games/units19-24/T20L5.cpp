// Steering into the answer, in three runs.
#include "app/games/units19-24/CarSumGame.h"

namespace app {

struct GamePrimaryT20L5 : CarSumGame {
  Run RunOf(int round) const override {
    constexpr Run runs[] = {{{1, 6, 6}, 5, 3, 1.5}, {{3, 8, 9}, 4, 4, 1.2}, {{5, 10, 9}, 3, 5, 0.9}};
    return runs[round - 1];
  }
};
COMPONENT(GamePrimaryT20L5)

}  // namespace app

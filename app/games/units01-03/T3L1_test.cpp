#include "app/gameshell/Child.h"

namespace app {

PLAYER(T3L1) {
  static constexpr size_t gearWithItsHole[] = {0, 1, 10};  // the first such, by axle: star, heart, cross
  constexpr size_t colors = 4;
  child.pick([&](Node& slot) {
    return child.kindOf(slot, "gears") / colors == gearWithItsHole[child.kindOf(child.node("wanted"), "axles")];
  });
}

}  // namespace app

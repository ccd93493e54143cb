#include "app/gameshell/Child.h"

namespace app {

PLAYER(T3L1) {
  static constexpr int itsHole[] = {0, 1, 10};  // the first such, by axle: star, heart, cross
  child.pick(
      [&](Node& slot) { return child.kindOf(slot, "holes") == itsHole[child.kindOf(child.node("wanted"), "axles")]; });
}

}  // namespace app

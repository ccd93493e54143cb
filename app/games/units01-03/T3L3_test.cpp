/*
 * Plays T3L3 by halving a look's index: looks 4 and 5 are kind 2.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T3L3) {
  constexpr int looksOfAKind = 2;
  child.pick([&](Node& slot) {
    return child.kindOf(slot, "looks") / looksOfAKind == child.kindOf(child.node("wanted"), "kinds");
  });
}

}  // namespace app

/*
 * Plays T3L4 by picking the food with the robot's picture.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T3L4) {
  child.pick([&](Node& slot) { return child.picture(slot) == child.picture(child.node("wanted")); });
}

}  // namespace app

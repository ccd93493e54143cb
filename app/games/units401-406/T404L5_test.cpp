#include "app/games/units19-24/DoorCodeGame_test.h"

namespace app {

PLAYER(T404L5, .battleRound = 0) { repeatDoorCode(child); }

}  // namespace app

#include "app/games/units19-24/CrocodileGame_test.h"

namespace app {

PLAYER(T403L3, .battleRound = 0) { pickCrocodile(child); }

}  // namespace app

#include "app/games/units19-24/CrocodileGame_test.h"

namespace app {

PLAYER(T24L2) { pickCrocodile(child); }

}  // namespace app

#include "app/games/units19-24/TorpedoGame_test.h"

namespace app {

PLAYER(T23L4, .stumbles = true) { shootTorpedoes(child); }

}  // namespace app

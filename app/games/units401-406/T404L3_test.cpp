#include "app/games/units19-24/TorpedoGame_test.h"

namespace app {

PLAYER(T404L3, .battleRound = 0) { shootTorpedoes(child); }

}  // namespace app

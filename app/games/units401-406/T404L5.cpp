// The gate's code as a challenge: from three lights to twelve.
#include "app/games/units19-24/DoorCodeGame.h"

namespace app {

struct GamePrimaryT404L5 : DoorCodeGame {
  GamePrimaryT404L5() { waitsForHost = true; }
};
COMPONENT(GamePrimaryT404L5)

}  // namespace app

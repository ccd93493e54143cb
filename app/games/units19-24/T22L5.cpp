// The gate's code of lights: three, four and five of them.
#include "app/games/units19-24/DoorCodeGame.h"

namespace app {

struct GamePrimary22_5 : DoorCodeGame {};
COMPONENT(GamePrimary22_5)

}  // namespace app

// The gate's code of lights: three, four and five of them.
#include "app/games/units19-24/DoorCodeGame.h"

namespace app {

struct GamePrimaryT22L5 : DoorCodeGame {};
COMPONENT(GamePrimaryT22L5)

}  // namespace app

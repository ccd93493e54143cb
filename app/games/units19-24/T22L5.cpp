// The gate's code of lights: three, four and five of them.
#include "app/games/units19-24/DoorCodeGame.h"

namespace app {

struct GamePrimary22_5 : DoorCodeGame {};
struct GamePrimaryT22L5 : GamePrimary22_5 {};  // the host finds a game by its code
COMPONENT(GamePrimaryT22L5)

}  // namespace app

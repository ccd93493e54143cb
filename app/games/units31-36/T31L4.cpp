// The miner, in three levels. Each is judged when its time is up, so the child may dig on beyond the target.
#include "app/games/units31-36/MinerGame.h"

namespace app {

struct GamePrimaryT31L4 : MinerGame {};
COMPONENT(GamePrimaryT31L4)

}  // namespace app

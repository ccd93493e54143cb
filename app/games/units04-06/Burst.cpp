#include "app/games/units04-06/Burst.h"

namespace app {

COMPONENT(Burst)

}  // namespace app

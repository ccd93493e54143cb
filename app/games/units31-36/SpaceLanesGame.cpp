#include "app/games/units31-36/SpaceLanesGame.h"

namespace app {

COMPONENT(FeiChuan)

}  // namespace app

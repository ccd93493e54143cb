#include "app/ui/GameInspector.h"

namespace app {

COMPONENT(GameInspector)

}  // namespace app

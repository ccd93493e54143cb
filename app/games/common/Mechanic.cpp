#include "app/games/common/Mechanic.h"

namespace app {

void Mechanic::wake() { game().layerCleared.add({this, &Mechanic::Clear}); }

}  // namespace app

// Merging numbers up to 128, 256 and 512.
#include "app/games/units31-36/MergeGame.h"

namespace app {

struct GamePrimaryT34L5 : MergeGame {
  int TargetOf(int index) const override { return 128 << index; }
};
COMPONENT(GamePrimaryT34L5)

}  // namespace app

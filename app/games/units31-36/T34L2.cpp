// Animals in shuffled cages: one, then two, then three.
#include "app/games/units31-36/CageGame.h"

namespace app {

struct GamePrimaryT34L2 : CageGame {
  ChangeMoveData ShuffleOf(int index) const override { return firstShuffles[index]; }
};
COMPONENT(GamePrimaryT34L2)

}  // namespace app

// Animals in shuffled cages as a challenge: after the lesson's three shuffles each layer is quicker, and later longer.
#include "app/games/units31-36/CageGame.h"

namespace app {

struct GamePrimaryT404L1 : CageGame {
  void start() override {
    if (IsPk()) subjectIndex = GetSubjectIndex(10);
    CageGame::start();
  }
  ChangeMoveData ShuffleOf(int index) const override {
    if (index < 3) return firstShuffles[index];
    const float slack = std::pow(0.8f, float(index - 2));
    return {3, std::max(5, index + 1), 0.3f * slack + 0.2f, 0.7f * slack + 0.3f};
  }
};
COMPONENT(GamePrimaryT404L1)

}  // namespace app

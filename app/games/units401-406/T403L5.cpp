// The miner as a challenge: a layer is passed as soon as its target is reached.
#include "app/games/units31-36/MinerGame.h"

namespace app {

struct GamePrimaryT403L5 : MinerGame {
  void start() override {
    if (IsPk()) subjectIndex = GetSubjectIndex(10);
    MinerGame::start();
    mine->scored = [this] {
      if (mine->HasReachedTarget()) Decide(true);
    };
  }
};
COMPONENT(GamePrimaryT403L5)

}  // namespace app

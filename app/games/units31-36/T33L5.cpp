// Dances of three, four and five moves.
#include "app/games/units31-36/DanceGame.h"
#include "engine/particles.h"

namespace app {

struct GamePrimaryT33L5 : DanceGame {
  Ref<Particles> successPar;
  FIELDS(DanceGame, successPar)

  void OnCorrect() override {
    successPar->node().setActive(true);
    successPar->burst();
    Say("EffectReward");
  }
};
COMPONENT(GamePrimaryT33L5)

}  // namespace app

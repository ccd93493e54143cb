// Torpedoes with numbers: a sum, two sums that are equal, a sum that equals a difference.
#include "app/games/units19-24/TorpedoGame.h"

namespace app {

struct GamePrimaryT23L4 : TorpedoGame {
  GamePrimaryT23L4() {
    tipMaxTime = 11;
    tipsAlways = tipsAgain = true;
  }
  Question GetQuestion(int round) const override { return FirstQuestions(round); }
  void DoTipContent() override {
    if (right->active()) TorpedoGame::DoTipContent();
  }
};
COMPONENT(GamePrimaryT23L4)

}  // namespace app

// Torpedoes with numbers: a sum, two sums that are equal, a sum that equals a difference.
#include "app/games/units19-24/TorpedoGame.h"

namespace app {

struct GamePrimaryT23L4 : TorpedoGame {
  GamePrimaryT23L4() { notiTime = 11; }
  Question GetQuestion(int round) const override { return FirstQuestions(round); }
};
COMPONENT(GamePrimaryT23L4)

}  // namespace app

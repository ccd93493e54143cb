// Torpedoes with numbers as a challenge: ever faster, and from layer 7 with larger numbers.
#include "app/games/units19-24/TorpedoGame.h"

namespace app {

struct GamePrimaryT404L3 : TorpedoGame {
  GamePrimaryT404L3() {
    times = {.slideIn = 1.8, .board = 0.5, .slot = 0.1, .open = 1.8, .release = 0.8, .hide = 2.5};
    movesWhileFiring = true;
  }
  Question GetQuestion(int layer) const override {
    return layer < 7 ? FirstQuestions(layer) : Difference(Random::between(4, 14), 3, 8, 20);
  }
  float MoveSpeed(int layer) const override {
    return layer <= 3 ? TorpedoGame::MoveSpeed(layer) : float(80 * std::pow(1.25, layer - 3) + 25);
  }
};
COMPONENT(GamePrimaryT404L3)

}  // namespace app

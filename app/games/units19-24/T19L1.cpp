// Shooting boars with shapes, with more shapes, and with colours.
#include "app/games/units19-24/ShooterGame.h"

namespace app {

struct GamePrimaryT19L1 : ShooterGame {
  Wave WaveOf(int round) const override { return {DrawsOf(round), round == 1 ? 10 : 12, 2.4f}; }
};
COMPONENT(GamePrimaryT19L1)

}  // namespace app

// Three floors of turned pictures, and above them the ruler of the tower.
#include "app/games/units13-18/PictureLift.h"

namespace app {

struct GamePrimaryT18L4 : PictureLift {
  GamePrimaryT18L4() { lastOutcome = 6.8; }
  Routine StartGame(int level) override { return FrushLevel(level - 1, Random::between(0, 2), true); }

  Routine ShowOutcome(bool isPassed) override {
    co_await PictureLift::ShowOutcome(isPassed);
    if (IsPk() || currentRound < roundCount) co_return;
    co_await MoveBG(GetLevelBorad(roundCount), true);
    Say("T18L4SeeBoss");
    co_await seconds(2);
  }
};
COMPONENT(GamePrimaryT18L4)

}  // namespace app

// The light-up path: a board that teaches, then three that count, each played until it is solved.
#include "app/games/units19-24/LightGame.h"

namespace app {

struct GamePrimaryT20L2 : LightGame {
  GamePrimaryT20L2() {
    tipMaxTime = 20;
    tipsAlways = true;
  }

  LightPath GetLevelData(int side) override { return builtInPath(side); }

  Routine Play() override {
    co_await ShowTitle(4);
    if (!IsPk()) co_await PlayLayer(0);
    PlayRounds();
  }

  Routine PlayLayer(int puzzle) override {
    do {
      co_await SetUp(puzzle);
      co_await Act();
      OnSettle(puzzle);
      if (puzzle > 0) ++(isPass ? currectCount : errorCount);
      if (isPass) ShowRounds(puzzle);
      if (IsPk() || (isPass && puzzle == roundCount)) co_return;
      co_await NextLevel();
    } while (!isPass);
  }
};
COMPONENT(GamePrimaryT20L2)

}  // namespace app

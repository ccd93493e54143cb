// Stars against the witch as a challenge: the lesson's boards, with ever less time.
#include "app/games/common/Countdown.h"
#include "app/games/units31-36/StarCannonGame.h"

namespace app {

// Adds a clock to each board: BoardBegins starts it, BoardEnds stops it, and TimeIsUp fails the
// board if it runs out first.
struct GamePrimaryT404L4 : StarCannonGame {
  static constexpr double levelTime[] = {90, 80, 70, 45, 40, 35, 30, 25, 20, 15};

  Ref<Countdown> TimeCountDown;
  Ref<Node> TimeCountDownImg;
  FIELDS(StarCannonGame, TimeCountDown, TimeCountDownImg)

  void BoardBegins() override {
    TimeCountDownImg->scale = {};
    // gameIndex counts from 0, so the tenth board has 15 seconds.
    TimeCountDown->Start(levelTime[gameIndex], [this] { TimeIsUp(); });
  }
  void BoardEnds() override {
    StarCannonGame::BoardEnds();
    TimeCountDown->Stop();
  }

  Routine TimeIsUp() {
    // The board is closed before the first wait, so it is no longer in play while the picture
    // grows.
    BoardEnds();
    co_await tween(TimeCountDownImg, 0.5).scaleTo(1.5f).ease(Ease::OutElastic);
    GameFail();
    co_await seconds(0.6);
    TimeCountDownImg->scale = {};
  }
};
COMPONENT(GamePrimaryT404L4)

}  // namespace app

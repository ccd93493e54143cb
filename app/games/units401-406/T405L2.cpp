// The dance as a challenge: the guard grows faster, and the time to answer shorter.
#include "app/games/units31-36/DanceGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

// Puts a clock on the answer. AwaitOrder sets and shows it, GameUpdate counts it down, and at zero
// the layer is decided as failed.
struct GamePrimaryT405L2 : DanceGame {
  static constexpr double levelMaxTime[] = {180, 180, 180, 120, 90, 90, 50, 40, 30, 20};

  Ref<Node> CountDownTime, TimeOver;
  FIELDS(DanceGame, CountDownTime, TimeOver)

  double timeLeft = 0;

  // The first three layers keep speed 1; the tenth, with gameIndex 9, has 1.7.
  double animationSpeed() const override { return std::max(1., 0.8 + 0.1 * gameIndex); }

  void ClearLayer() override {
    DanceGame::ClearLayer();
    CountDownTime->setActive(false);
    TimeOver->scale = {};
  }

  Routine AwaitOrder() override {
    timeLeft = levelMaxTime[gameIndex];
    CountDownTime->setActive(true);
    // Shown at once, or the last layer's time would stand there until the first update.
    ShowTime();
    co_await DanceGame::AwaitOrder();
    // The exact comparison holds because GameUpdate cuts the time off at 0.
    if (timeLeft == 0) co_await tween(TimeOver, 0.7).scaleTo(1.5f);
    TimeOver->scale = {};
    CountDownTime->setActive(false);
  }

  void GameUpdate() override {
    timeLeft = std::max(0., timeLeft - Time::delta);
    ShowTime();
    if (timeLeft == 0) Decide(false);
  }
  void ShowTime() { CountDownTime->child("Text").get<Text>().text = MyUtil::GetTimeText(timeLeft); }
};
COMPONENT(GamePrimaryT405L2)

}  // namespace app

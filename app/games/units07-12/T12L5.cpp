// Parachuting with three friends, each with a faster marker and a narrower zone.
#include "app/games/units07-12/ParachuteGame.h"

namespace app {

struct GamePrimaryT12L5 : ParachuteGame {
  static constexpr Level levels[] = {{7, 71, 142}, {10, 55, 113}, {14, 40, 80}};
  Level level() const override { return levels[gameIndex]; }

  double untilHand = 0;  // seconds

  GamePrimaryT12L5() { showsHow = false; }  // only at the right moment

  // The marker rests in the green while the hand presses: who presses with it does right.
  void GameUpdate() override {
    if (Finger->active()) return;
    ParachuteGame::GameUpdate();
    untilHand -= Time::delta;
    if (untilHand > 0 || std::abs(triangle->position.x) > level().inner / 2) return;
    untilHand = ConstReplayQuestionTime;
    showsHow = true;
    BeginShowing();
    showsHow = false;
  }

  Routine RefreshGame() override {
    CloseDoor();
    for (int i = 0; i < 3; ++i) slider->child("tiao" + std::to_string(i + 1)).setActive(i == gameIndex);
    ShowMiddle();
    co_await AwaitPress();
    co_await CheckRange();
    const bool isOver = IsPk() || currectCount > maxGameIndex;
    if (!isOver) after(2.4, [this] { PlayBlink(); });
  }

  Routine ShowMiddle() {
    const Ref<Node> light = slider->child("tiao" + std::to_string(gameIndex + 1) + "/sliderBlink");
    co_await seconds(1);
    light->setActive(true);
    co_await seconds(1.5);
    light->setActive(false);
  }
};
COMPONENT(GamePrimaryT12L5)

}  // namespace app

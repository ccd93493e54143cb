// Parachuting with three friends, each with a faster marker and a narrower zone.
#include <algorithm>

#include "app/games/units07-12/ParachuteGame.h"

namespace app {

struct GamePrimaryT12L5 : ParachuteGame {
  static constexpr Level levels[] = {{7, 71, 142}, {10, 55, 113}, {14, 40, 80}};
  Level level() const override { return levels[gameIndex]; }

  // The key swells as the marker comes near the middle.
  void GameUpdate() override {
    ParachuteGame::GameUpdate();
    const float isNear = std::max(0.f, 1 - std::abs(triangle->position.x) / level().outer);
    jumpbtn->scale = Vec{1, 1, 1} * (1 + 0.15f * isNear);
  }

  Routine RefreshGame() override {
    CloseDoor();
    ShowMiddle(ShowNumbered("tiao", gameIndex + 1).child("sliderBlink"));
    co_await AwaitPress();
    co_await CheckRange();
    const bool isOver = IsPk() || currectCount > maxGameIndex;
    if (!isOver) after(2.4, [this] { PlayBlink(); });
  }

  Routine ShowMiddle(Ref<Node> light) {
    co_await seconds(1);
    light->setActive(true);
    co_await seconds(1.5);
    light->setActive(false);
  }
};
COMPONENT(GamePrimaryT12L5)

}  // namespace app

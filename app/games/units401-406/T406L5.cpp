// Turned pictures against the clock. From the third layer on two floors take turns.
#include "app/games/common/Countdown.h"
#include "app/games/units13-18/PictureLift.h"
#include "app/games/units13-18/TimeOver.h"

namespace app {

struct GamePrimaryT406L5 : PictureLift {
  static constexpr int maxAddTime[] = {120, 120, 120, 120, 90, 90, 50, 40, 30, 25};
  static constexpr double runsBeforeTheChildMay = 0.8;  // seconds, while the cards are jumbled

  Ref<Countdown> clock;
  Ref<Node> GameTimeOver;
  FIELDS(PictureLift, clock, GameTimeOver)

  std::vector<int> layouts[4];  // for each floor the order in which they come
  int lastLayer = 0;

  GamePrimaryT406L5() { isGameStart = false; }

  Routine StartGame(int layer) override {
    isGameStart = false;  // it tells no time, only whether a layer was passed
    const int floor = layer <= 3 ? layer - 1 : 3 - layer % 2;
    std::vector<int>& order = layouts[floor];
    if (order.empty()) order = Random::mixed(3);
    std::ranges::rotate(order, order.begin() + 1);
    GameTimeOver->setActive(false);
    clock->Start(maxAddTime[layer - 1], [this] { TimeOver(); });
    const bool goesUp = layer > lastLayer;
    lastLayer = layer;
    co_await FrushLevel(floor, order.front(), goesUp);
    clock->Add(-runsBeforeTheChildMay);
  }

  // It fails the layer, but is no wrong answer.
  Routine TimeOver() {
    Settle(false, timeOverLasts + 2);
    co_await showTimeOver(*this);
    chosen = npc;
    Verdict(false);
  }
};
COMPONENT(GamePrimaryT406L5)

}  // namespace app

// What the game shell asks of the rooms above it. They set it when the program starts; every callback comes in any
// case.
#pragma once
#include <utility>

#include "app/ui/Args.h"
#include "app/ui/UIPanelType.h"
#include "engine/handler.h"

namespace app {
using namespace eng;

struct GameRooms {
  // Scores
  static inline int (*calculateScore)(float rate, int seconds, int unit, int level) = [](float rate, int, int, int) {
    return int(rate * 100);
  };

  // Prizes: shown as a panel over the result, which goes on when that closes.
  static inline Handler<int /*prize*/> showPrize;

  // The day's task
  static inline Handler<> dayTaskBegins, dayTaskIsDone;

  // A unit's last game has ended: what the unit pays is booked. No page needs to be seen for it.
  static inline Handler<int /*unit*/, bool /*isFree*/> unitIsOver;
  // What follows the last words of a unit: the report, or an offer.
  static inline std::pair<UIPanelType, Args> (*afterUnit)(int unit, bool isFree, bool onlyScore) = [](int, bool, bool) {
    return std::pair(UIPanelType::MapPrimary, Args());
  };
};

}  // namespace app

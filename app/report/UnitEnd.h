// What follows when a child has finished a unit. Its coins are booked with its last game, so that nothing depends on
// the pages that show them, nor on how the app is closed.
#pragma once
#include "app/report/ReportPanel.h"

namespace app {

struct UnitEnd {
  static int TakeCoins(int unit);  // what its last end has won, for the first page that asks; then 0
  static void OpenLatestReport();  // of the last unit that the child has played
};

}  // namespace app

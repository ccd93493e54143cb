// What follows when a child has finished a unit. Its coins and the report for its parents go out at once, so that
// nothing depends on the page that shows next, nor on how it is closed.
#pragma once
#include "app/report/ReportPanel.h"

namespace app {

struct UnitEnd {
  static int TakeCoins(int unit);  // what its last end has won, for the first page that asks; then 0
  // The learning report, or for those who have not paid an invitation to it.
  static std::pair<UIPanelType, Args> PageForParents(const ReportPanel::Param& report);
  static void OpenLatestReport();  // of the last unit that the child has played
};

}  // namespace app

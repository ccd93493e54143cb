// A sheet at the foot of the screen, which scripts fill.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class ActionSheetPanel : public BasePanel {
 public:
  static int GetMonthDay(int month, int year);  // how many days it has; -1: there is no such month

  void start() override;
  void OnBackHandler() override { OnCloseButtonClick(); }
};

}  // namespace app

// Tells that a page is offline, and closes itself and, if asked, that page after five seconds.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QBPopOfflineVideoPanel : public BasePanel {
 public:
  struct Param {
    bool isClosePrePanel = false;
    UIPanelType sourcePanel = UIPanelType::Null;
  };
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { Close(); }

 private:
  Routine CountDown();
  void Close();
  Routine counting;
  Param param;
};

}  // namespace app

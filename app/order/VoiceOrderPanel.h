// Voice platforms sell memberships at cashiers of their own. Meanwhile the app shows a page that waits, and that nobody
// gets stuck on.
#pragma once
#include "app/order/ClosablePanel.h"

namespace app {

class VoiceOrderPanel : public ClosablePanel {
 public:
  Ref<Node> loadingImg;
  FIELDS(ClosablePanel, loadingImg)

  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;

 protected:
  virtual void TimeIsUp() = 0;
  Routine DelayClose();
  Routine countdown;
};

struct OrderAligenieParam {
  Handler<std::string> complete;  // the page was left
};

}  // namespace app

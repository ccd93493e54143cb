// A page of which one tab shows at a time. A tab's button has a child "selected".
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class TabbedPanel : public BasePanel {
 public:
  void OnResume() override;  // the tab that shows hears of it
  void OnBackHandler() override { OnCloseButtonClick(); }

 protected:
  void ChangePanel(Ref<Node> panel, Ref<Node> btn);

 private:
  Ref<Node> curPanel, curBtn;
};

}  // namespace app

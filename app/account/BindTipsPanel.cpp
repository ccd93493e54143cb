// Asks parents to bind an account before a child's progress could get lost. BindTips, BindPhoneTips and ForceBind
// differ only in their scenes.
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class BindTipsPanel : public BasePanel {
 public:
  Ref<Node> yesBtn, noBtn;
  FIELDS(BasePanel, yesBtn, noBtn)

  void start() override {
    UIEventManager::AddOnClickHandler(noBtn, {this, &BindTipsPanel::OnBackHandler});
    UIEventManager::AddOnClickHandler(yesBtn, [this] {
      OnBackHandler();
      PanelMgr::OpenLogin();
    });
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(yesBtn);
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
};
FOR_PARENTS(BindTipsPanel)

}  // namespace app

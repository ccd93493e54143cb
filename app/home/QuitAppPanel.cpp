// The map's back key asks before it ends the app.
#include "app/core/GameRoot.h"
#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class QuitAppPanel : public BasePanel {
 public:
  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(node("btn_cancel"), {this, &QuitAppPanel::OnBackHandler});
    UIEventManager::AddOnClickHandler(node("btn_confirm"), Handler<>([] { GameApplication::Quit(); }));
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(node("btn_cancel"));  // a press of OK by chance goes on playing
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(UIPanelType::QuitApp, true); }
};
COMPONENT(QuitAppPanel)

}  // namespace app

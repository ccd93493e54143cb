// The map's back key asks before it ends the app.
#include "app/core/GameRoot.h"
#include "app/ui/QuitPanel.h"
#include "app/ui/UIManager.h"
#include "engine/clock.h"

namespace app {

class QuitAppPanel : public QuitPanel {
  static constexpr double untilBackKey = 1;  // seconds: one that is pressed twice by mistake must not close it again
  double openedAt = 0;

 public:
  void OnEnter(const Args& args) override {
    QuitPanel::OnEnter(args);
    openedAt = Time::realNow;
  }
  void OnBackHandler() override {
    if (Time::realNow - openedAt > untilBackKey) QuitPanel::OnBackHandler();
  }

 protected:
  void OnBtnCancelClick() override { UIManager::Instance()->PopPanel(UIPanelType::QuitApp, true); }
  void OnBtnConfirmClick() override { GameApplication::Quit(); }
};
COMPONENT(QuitAppPanel)

}  // namespace app

// The map's back key asks before it ends the app.
#include "app/core/GameRoot.h"
#include "app/ui/QuitPanel.h"
#include "app/ui/UIManager.h"

namespace app {

class QuitAppPanel : public QuitPanel {
  void OnBtnCancelClick() override { UIManager::Instance()->PopPanel(UIPanelType::QuitApp, true); }
  void OnBtnConfirmClick() override { GameApplication::Quit(); }
};
COMPONENT(QuitAppPanel)

}  // namespace app

// A level that opens after those before it: leads the child back to them.
#include "app/data/DataMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

struct TakeInDayTaskPanel : BasePanel {
  Ref<Node> btn;
  FIELDS(BasePanel, btn)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn, {this, &TakeInDayTaskPanel::GoBack});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = btn;
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void GoBack() {
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
    UIManager::Instance()->PopPanel(true);  // this one
    UIManager::Instance()->PopPanel(true);  // the one on which the level was chosen
  }
};
COMPONENT(TakeInDayTaskPanel)

}  // namespace app

// Opened on the map by a child that wants to go on before it has done today's task: leads it there.
#include "app/content/DayTaskPanel.h"
#include "app/core/SoundMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

struct DayTaskPopPanel : BasePanel {
  Ref<Node> btnStart, maskBtn;
  FIELDS(BasePanel, btnStart, maskBtn)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btnStart, {this, &DayTaskPopPanel::StartTask});
    UIEventManager::AddOnClickHandler(maskBtn, {this, &DayTaskPopPanel::OnBackHandler});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    node().alpha = 1;
    Input::focus = btnStart;
    accessLog("20180920_todaytask_button");
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayClip("DayTaskPopText");
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void StartTask() { DayTaskPanel::OpenToday(true); }
};
COMPONENT(DayTaskPopPanel)

}  // namespace app

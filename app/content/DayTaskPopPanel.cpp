// Opened on the map by a child that wants to go on before it has done today's task: leads it there.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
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
    SoundMgr::Instance()->StopAllClipExcludeHit();
    SoundMgr::Instance()->PlayClip("DayTaskPopText");
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void StartTask() {
    if (QB::Auth->GetAuthInfo(ID::usrId).isOrdered()) {
      const int unit = QB::Stage->GetCurrentTaskUnit();
      if (QB::Stage->NeedsStars(unit)) UIManager::Instance()->PushPanel(UIPanelType::StarsTips, true, {unit});
      else Open(unit, false);
      return;
    }
    const Ref<DayTaskPopPanel> self = this;
    QB::Stage->GetCurrentTaskUnitFree(
        ID::usrId, QB::Account->GetUserInfo().ageGroup(), [=](int unit, bool allFinished) {
          if (!self || !self->inThisPanel) return;
          if (allFinished) PanelMgr::OpenOrderPanel(LogPnlName::order_source_dayTask, "order_DayTask", false, {});
          else self->Open(unit, true);
        });
  }
  void Open(int unit, bool isFree) {
    UIManager::Instance()->PushPanelAsync(UIPanelType::DayTask, true, {DayTaskPanel::Param::Create(unit, isFree)});
  }
};
COMPONENT(DayTaskPopPanel)

}  // namespace app

// Today's units are done: the child may play the last one again, and its parents read how it went or buy more.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/StageManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

// Payment decides which of the order and report buttons shows, while isFree decides where the unit
// comes from. Again and Report then hand on m_taskUnit and isFree together, so both have to be set
// from the same membership.
struct HWDayTaskFinishPanel : BasePanel {
  Ref<Node> btn_again, btn_order, btn_report, closeBtn;
  Ref<Text> tipText;
  FIELDS(BasePanel, btn_again, btn_order, btn_report, closeBtn, tipText)
  int m_taskUnit = 1;
  bool isFree = false;

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn_again, {this, &HWDayTaskFinishPanel::Again});
    UIEventManager::AddOnClickHandler(btn_order, {this, &HWDayTaskFinishPanel::Order});
    UIEventManager::AddOnClickHandler(btn_report, {this, &HWDayTaskFinishPanel::Report});
    UIEventManager::AddOnClickHandler(closeBtn, {this, &HWDayTaskFinishPanel::OnBackHandler});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    node().alpha = 1;
    const QEMBOAuthInfo& member = membership();
    // The text and the buttons follow isPayOrder(), but the unit below follows isOrdered(). These
    // are two separate questions, so one must not stand in for the other.
    const bool hasPaid = member.isPayOrder();
    tipText->text = hasPaid ? "今日课程已学完。" : "今日课程已学完，\n订购后开放全部课程。";
    btn_order->setActive(!hasPaid);
    btn_report->setActive(hasPaid);
    // This button shows in both cases, so the focus never lands on a hidden one.
    Input::focus = btn_again;

    isFree = !member.isOrdered();
    m_taskUnit = QB::Account->GetUserInfo().currentUnit();
    if (!isFree) return;
    // The unit known so far serves until the list arrives, so that a quick press on a button
    // already has one.
    m_taskUnit = QB::Stage->GetCurrentFreeUnit();
    const Ref<HWDayTaskFinishPanel> self = this;
    QB::Stage->GetFreeUnitList(ID::usrId, QB::Account->GetUserInfo().ageGroup(), [=](const auto&) {
      // The panel may be gone when the list comes, hence the check of self.
      if (self) self->m_taskUnit = QB::Stage->GetCurrentFreeUnit();
    });
  }
  void OnResume() override {
    BasePanel::OnResume();
    // An active order button means that the panel was entered unpaid. Without this test it would
    // also close for someone who had paid before and merely returns from another panel.
    if (userIsMember() && btn_order->active()) OnBackHandler();  // just bought
  }
  void OnBackHandler() override { UIManager::Instance()->PopPanel(true); }

  void Again() {
    // Set before the push, so that the task panel finds the mode already in place when it opens.
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTaskRestart;
    UIManager::Instance()->PushPanelAsync(UIPanelType::DayTask, true,
                                          {DayTaskPanel::Param::Create(m_taskUnit, isFree)});
  }
  void Order() { PanelMgr::OpenOrderPanel(LogPnlName::order_source_dayTask, "order_DayTask", false, {}); }
  void Report() { PanelMgr::OpenUnitReport(m_taskUnit, isFree); }
};
COMPONENT(HWDayTaskFinishPanel)

}  // namespace app

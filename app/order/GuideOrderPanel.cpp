/*
 * Invites the family to order at the end of a unit and offers a preview of the report. Both
 * buttons open another panel on top, so the outcome is checked when this one resumes: OnResume
 * either moves on to the full report or brings the effect back. The param given on entry supplies
 * the unit for both reports.
 */
#include "app/order/GuideOrderPanel.h"

#include "app/account/AuthManager.h"
#include "app/core/SoundMgr.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "engine/anim.h"
#include "engine/tween.h"

namespace app {

void GuideOrderPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(orderBtn, {this, &GuideOrderPanel::Order});
  UIEventManager::AddOnClickHandler(previewBtn, {this, &GuideOrderPanel::Preview});
}

void GuideOrderPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  if (!QB::Config->IsShowOrderPopPreviewBtn()) {
    previewBtn->setActive(false);
    // With no preview beside it, the order button takes the middle.
    orderBtn->position.x = 0;
  }
  Appear();
}

Routine GuideOrderPanel::Appear() {
  content->scale = {};
  orderBtn->alpha = previewBtn->alpha = 0;
  co_await seconds(0.1);
  winSpine->anim().playThenLoop("hop", "breathe");
  SoundMgr::Instance()->PlayClip("GuideOrderInvite");
  co_await tween(content, 0.3).scaleTo(1).ease(Ease::Linear);
  // Neither fade is awaited, so both buttons appear together and orderBtn gets the focus as they
  // start.
  for (const Ref<Node> button : {orderBtn, previewBtn}) tween(button, 0.2).fadeTo(1);
  Input::focus = orderBtn;
}

void GuideOrderPanel::OnPause() {
  ClosablePanel::OnPause();
  effect->setActive(false);
}

void GuideOrderPanel::OnResume() {
  ClosablePanel::OnResume();
  // Resuming does not mean that an order was paid: the parent may have come back from the preview
  // or left the order page. The invitation then simply goes on.
  if (!membership().isPayOrder()) return effect->setActive(true);
  ReportPanel::Param report = ReportPanel::Param::Create(param.unit, param.isFree);  // where its scores are kept
  report.isUnitEnd = param.isUnitEnd;
  UIManager::Instance()->PushPanel(UIPanelType::Report, true, {report});
}

void GuideOrderPanel::Order() {
  QB::Trail->ClickBtn(ID::usrId, "QB_ReportOrder_button", LogPnlName::QB_FreeUserReportPop_column);
  PanelMgr::OpenOrderPanel(LogPnlName::QB_orderReport_column, "order_UnitReport", false, {});
}

void GuideOrderPanel::Preview() {
  QB::Trail->ClickBtn(ID::usrId, "QB_ReportFreeShow_button", LogPnlName::QB_FreeUserReportPop_column);
  // Whether this report is the free one depends on membership now, not on the isFree that the
  // panel was given.
  auto report = FreeReportPanel::Param::Create(param.unit, !userIsMember());
  report.isUnitEnd = param.isUnitEnd;
  PanelMgr::Open(UIPanelType::FreeReport, {report});
}

FOR_PARENTS(GuideOrderPanel)

}  // namespace app

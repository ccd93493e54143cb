#include "app/gameshell/QuitGamePanel.h"

#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/data/DataMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/tween.h"

namespace app {

void QuitGamePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(btn_cancel, {this, &QuitGamePanel::OnBtnCancelClick});
  UIEventManager::AddOnClickHandler(btn_confirm, {this, &QuitGamePanel::OnBtnConfirmClick});
}
void QuitGamePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  accessLog("QB_tanchuang_column");
  if (const Param* given = args.get<Param>()) param = *given;
  sheet->scale = {0.6f, 0.6f, 1};
  tween(sheet, 0.2).scaleTo(1).ease(Ease::OutBack).unscaled();  // the game below stands still
  UIEventManager::SetAsDefault(btn_cancel);                     // a press of OK by chance goes on playing
}
void QuitGamePanel::OnBtnCancelClick() {
  param.cancleAction();
  UIManager::Instance()->PopPanel(UIPanelType::QuitGame, true);
}
void QuitGamePanel::OnBtnConfirmClick() {
  const Handler<> confirm = param.confirmAction;
  UIManager::Instance()->PopPanel(UIPanelType::QuitGame, true);
  Time::scale = 1;
  if (confirm) confirm();
  else LeaveGame();
}
void QuitGamePanel::LeaveGame() {
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;  // the panel below may set another
  UIManager::Instance()->PopGame();
  UIManager::Instance()->PopPanel(true);  // the host
  if (mode == GamePlayModeEnum::Review) PanelMgr::EnterReviewPanel(DataMgr::Instance()->reviewUnit);
  if (mode == GamePlayModeEnum::DayTaskClg) DayTaskPanel::Open(GradeDataMgr::Instance()->ChallengeClgUnit());
}

COMPONENT(QuitGamePanel)

}  // namespace app

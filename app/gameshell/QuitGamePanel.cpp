/*
 * Asks whether to leave the game and carries out the answer. OnEnter takes the host's handlers
 * from the arguments; a press then closes the panel and runs the matching one, or LeaveGame if the
 * host gave none for leaving.
 */
#include "app/gameshell/QuitGamePanel.h"

#include "app/content/DayTaskPanel.h"
#include "app/content/GradeDataMgr.h"
#include "app/data/DataMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

void QuitGamePanel::OnEnter(const Args& args) {
  QuitPanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  if (!param.loss.empty()) setText(node("msg"), param.loss);
  PopIn(*sheet);
}
void QuitGamePanel::OnBtnCancelClick() {
  param.cancleAction();
  UIManager::Instance()->PopPanel(UIPanelType::QuitGame, true);
}
void QuitGamePanel::OnBtnConfirmClick() {
  // Copied before the panel is popped, since the panel and its param may be gone afterwards.
  const Handler<> confirm = param.confirmAction;
  UIManager::Instance()->PopPanel(UIPanelType::QuitGame, true);
  // Set before either way out, so that what follows does not inherit a halted or slowed clock.
  Time::scale = 1;
  if (confirm) confirm();
  else LeaveGame();
}
void QuitGamePanel::LeaveGame() {
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;  // the panel below may set another
  Log::Debug("QuitGamePanelDEBUG-" + nameOf(mode));
  DataMgr::Instance()->ShowMapLoding(false);
  UIManager::Instance()->PopGame();
  if (UIManager::Instance()->IsOnTop(UIPanelType::LoadingGame)) UIManager::Instance()->PopPanel(true);
  // Read from the mode kept above; modes other than these two open no panel here.
  if (mode == GamePlayModeEnum::Review) PanelMgr::EnterReviewPanel(DataMgr::Instance()->reviewUnit);
  if (mode == GamePlayModeEnum::DayTaskClg) DayTaskPanel::Open(GradeDataMgr::Instance()->ChallengeClgUnit());
}

COMPONENT(QuitGamePanel)

}  // namespace app

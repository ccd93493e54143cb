/*
 * Asks whether to leave a running battle; on a yes it books the battle as left, unloads the game
 * and goes back by way of leaveBattle. Both buttons share the press latch, so the first click that
 * is accepted decides.
 */
#include "app/pk/QuitPKGamePanel.h"

#include <utility>

#include "app/account/AccountManager.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkMatch.h"
#include "app/pk/PkRules.h"
#include "app/ui/UIManager.h"

namespace app {

void QuitPKGamePanel::OnEnter(const Args& args) {
  QuitPanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  isEnable = true;
  if (QB::Account->GetUserInfo().brainScore > 0) msg->text = "现在离开算输，会扣启明值哦！";
  PopIn(*sheet);
}

void QuitPKGamePanel::OnBtnCancelClick() {
  if (!isEnable || std::exchange(press, true)) return;
  UIManager::Instance()->PopPanel(UIPanelType::QuitPKGame, true);
  Log::Info("QuitPKGamePanel-OnBtnCancelClick");
}

void QuitPKGamePanel::OnBtnConfirmClick() {
  PkMatch& match = *PkMatch::Instance();
  // Stands before the latch is taken, because OnBtnCancelClick takes it itself and would return at
  // once if it were already set.
  if (match.isPKOver) return OnBtnCancelClick();  // it has its result already
  if (!isEnable || std::exchange(press, true)) return;
  Log::Info("QuitPKGamePanel-OnBtnConfirmClick");
  Time::scale = 1;
  match.SetPkOver();
  PkRules::Book(PkRules::End::Left);
  match.UnloadGame("下次再来比吧！");
  SoundMgr::Instance()->StopAllClip();
  sheet->setActive(false);
  QuitGame();
}

Routine QuitPKGamePanel::QuitGame() {
  Log::Info("QuitPKGamePanel-QuitGame");
  // The panel is popped only once inThisPanel holds, and leaveBattle follows the pop.
  co_await nextFrame();
  while (!inThisPanel) co_await nextFrame();
  Log::Info("QuitPKGamePanel-PkHome");
  UIManager::Instance()->PopPanel(UIPanelType::QuitPKGame, true);
  leaveBattle(param.integral);
}

COMPONENT(QuitPKGamePanel)

}  // namespace app

#include "app/pk/QuitPKGamePanel.h"

#include <utility>

#include "app/account/AccountManager.h"
#include "app/content/EntranceManager.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/gameshell/GameMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkMatch.h"
#include "app/pk/PkRules.h"
#include "app/ui/UIManager.h"

namespace app {

static constexpr double longestBooking = 3;  // seconds; after that the child leaves, and the booking goes on alone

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
  if (match.isPKOver) return OnBtnCancelClick();  // it has its result already
  if (!isEnable || std::exchange(press, true)) return;
  Log::Info("QuitPKGamePanel-OnBtnConfirmClick");
  Time::scale = 1;
  match.SetPkOver();
  match.UnloadGame("下次再来比吧！");
  SoundMgr::Instance()->StopAllClip();
  sheet->setActive(false);
  QuitGame();
}

static void leaveBattle(int integral) {
  const UIPanelType back = QB::PK->GetBackPanel();
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else if (back == UIPanelType::PKHome) GameMgr::PushPkHome({PKHomePanel::Param::Create(integral)}, true);
  else UIManager::Instance()->PushPanel(back, true);
}

Routine QuitPKGamePanel::QuitGame() {
  Log::Info("QuitPKGamePanel-QuitGame");
  const auto isBooked = std::make_shared<bool>(false);
  const Handler<int> booked = [isBooked](int) { *isBooked = true; };
  PkRules::Book(PkRules::End::Left, booked);
  const double giveUp = Time::realNow + longestBooking;
  while (!inThisPanel || (!*isBooked && Time::realNow < giveUp)) co_await nextFrame();
  Log::Info("QuitPKGamePanel-PkHome");
  UIManager::Instance()->PopPanel(UIPanelType::QuitPKGame, true);
  leaveBattle(param.integral);
}

COMPONENT(QuitPKGamePanel)

}  // namespace app

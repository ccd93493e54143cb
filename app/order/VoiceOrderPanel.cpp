/*
 * Sells through two voice platforms whose payment runs outside the app. The base panel counts
 * down: 6 seconds until the close button, 4 more until TimeIsUp, whose meaning each subclass
 * decides. The Zuvire page keeps its state and callback static, so a result that arrives after the
 * page has gone is still handled. The AliGenie page gets no result and takes the returning focus
 * as the end of the cashier. Both have the entitlement read anew before they go on from a payment.
 */
#include "app/order/VoiceOrderPanel.h"

#include "app/account/AuthManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/SDKManager.h"
#include "app/content/EntranceManager.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/LogPnlName.h"
#include "app/ui/ForParents.h"
#include "engine/tween.h"

namespace app {

void VoiceOrderPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  WebMgr::AddAccessLog(LogPnlName::briskorder_column);
  SoundMgr::Instance()->StopAllClip();
  // Kept in a member so that a subclass can stop it, as the AliGenie page does while its cashier
  // is in front.
  countdown = DelayClose();
}
void VoiceOrderPanel::OnResume() {
  ClosablePanel::OnResume();
  DataMgr::isOrderPnl = false;
  SoundMgr::Instance()->StopAllClip();
}
void VoiceOrderPanel::OnExit() {
  ClosablePanel::OnExit();
  Hide();
  DataMgr::isOrderPnl = false;
  SoundMgr::Instance()->StopAllClip();
}
// The back key follows the close button: without effect for the first 6 seconds and during a
// payment. Close is virtual, so the subclass's own rules apply.
void VoiceOrderPanel::OnBackHandler() {
  if (closeBtn->active() && !PlatformCallBack::IsPaying()) Close();
}

Routine VoiceOrderPanel::DelayClose() {
  constexpr float degreesPerSecond = -358;
  constexpr double untilButton = 6;
  constexpr double untilEnd = 4;
  tween(loadingImg, 1).turnBy({0, 0, degreesPerSecond}).ease(Ease::Linear).repeat();
  co_await realSeconds(untilButton);
  closeBtn->setActive(true);
  loadingImg->setActive(false);
  co_await realSeconds(untilEnd);
  TimeIsUp();
}

// ---- ZuviRE: the host starts the payment and tells its end ----

class OrderZuvirePanel : public VoiceOrderPanel {
 public:
  void start() override { ZuvirePay(); }
  // In a game, the first close without a result does not close: it marks the result as taken and
  // lets the entitlement decide. The next close passes through. Outside a game isGetResult is not
  // touched, because && stops at StartedInGame.
  void Close() override {
    if (StartedInGame() && !std::exchange(isGetResult, true)) return EntranceJudgeOrder();
    if (!isPaid) LogFailure();
    VoiceOrderPanel::Close();
  }

 private:
  static bool StartedInGame() { return QB::Entrance->GetEntranceInfo().type == EntranceType::Game; }
  static void LogSuccess() { WebMgr::AddOrderSuccessLog(DataMgr::Instance()->Player.zuvirePayType); }
  static void LogFailure() {
    WebMgr::AddOrderFailedLog(DataMgr::Instance()->Player.zuvirePayType, LogPnlName::targetTypeColumn);
  }

  // Calls the base Close by name, so a page that merely ran out of time logs no failure. In a game
  // the page stays until there is an answer or the parent closes it.
  void TimeIsUp() override {
    if (!StartedInGame()) VoiceOrderPanel::Close();
  }

  // A parent may take longer than this page stays, so the result does not need it.
  void ZuvirePay() {
    // These are static and still hold the outcome of the previous page.
    isGetResult = isPaid = false;
    // Captures nothing, so it does not depend on the panel. It empties the slot first, so one
    // payment is answered once.
    PlatformCallBack::ThirdPayCallback = [](const std::string& res) {
      PlatformCallBack::ThirdPayCallback = {};
      PayComplete(res);
    };
    PlatformCallBack::ZuvirePay();
  }

  static void PayComplete(const std::string& res) {
    // Tells whether Close has already sent a game to EntranceJudgeOrder. If so, a paid answer that
    // comes later only refreshes the entitlement and the map, and the game is not opened from here
    // a second time.
    const bool wasJudged = std::exchange(isGetResult, true);
    isPaid = Pay::SaysPaid(res, "code");
    Log::Info((isPaid ? "pay success " : "pay failed ") + res);
    if (!isPaid) return LogFailure();
    if (StartedInGame() && !wasJudged) return EntranceJudgeOrder();
    // The map resumes only after the entitlement has been read, so it can show what was just
    // bought.
    OrderDataMgr::Instance()->Authen([](bool) {
      LogSuccess();
      ResumeMapPrimary();
    });
  }

  // Here the entitlement has the last word: isPaid is overwritten with userIsMember, whatever the
  // host said. A member goes on to the unit and level first asked for; anyone else leaves the
  // entrance.
  static void EntranceJudgeOrder() {
    OrderDataMgr::Instance()->Authen([](bool) {
      isPaid = userIsMember();
      if (!isPaid) {
        LogFailure();
        return QB::Entrance->ExitEntrancePanel();
      }
      LogSuccess();
      const EntranceInfo& entrance = QB::Entrance->GetEntranceInfo();
      // `true` removes the order page as the loading panel comes, so the way back from the game
      // does not lead to it.
      UIManager::Instance()->PushPanel(UIPanelType::LoadingGame, true,
                                       {LoadingGamePanel::Param::Create(entrance.unit, entrance.level, false)});
      QB::Entrance->AddPlayTimes(EntranceTimesType::Default);
    });
  }

  static void ResumeMapPrimary() {  // a map that is covered resumes by itself when it shows again
    const Ref<BasePanel> map = UIManager::Instance()->GetPanel(UIPanelType::MapPrimary);
    if (map && map->inThisPanel) map->OnResume();
  }

  static inline bool isGetResult = false, isPaid = false;
};
FOR_PARENTS(OrderZuvirePanel)

// ---- AliGenie: its cashier comes in front of the app, and all the app learns is that it is back ----

class OrderAligeniePanel : public VoiceOrderPanel {
 public:
  // The listener is added before the cashier is called, or the loss of focus that stops the
  // countdown could be missed. `destroyed` removes the same pair.
  void start() override {
    PlatformCallBack::OnApplicationFocus.add({this, &OrderAligeniePanel::OnApplicationFocus});
    QB::SDK->PullAligenCasher();
  }
  void destroyed() override {
    PlatformCallBack::OnApplicationFocus.remove({this, &OrderAligeniePanel::OnApplicationFocus});
  }
  void OnEnter(const Args& args) override {
    if (const auto* given = args.get<OrderAligenieParam>()) m_param = *given;
    VoiceOrderPanel::OnEnter(args);
  }
  // The opener hears of the exit with an empty text; it has to look at the entitlement to learn
  // whether anything was bought.
  void OnExit() override {
    VoiceOrderPanel::OnExit();
    m_param.complete({});
  }
  void Close() override { ExitOrderPanel(); }

 private:
  void TimeIsUp() override { ExitOrderPanel(); }

  // Losing the focus stops the countdown, so the page waits as long as the cashier is open. Its
  // return leads out once the entitlement has been read, whether or not something was paid.
  void OnApplicationFocus(bool hasFocus) {
    Log::Debug(std::string("OnApplicationFocus ") + (hasFocus ? "True" : "False"));
    if (hasFocus) OrderDataMgr::Instance()->Authen(whileAlive(this, [this](bool) { ExitOrderPanel(); }));
    else countdown.stop();
  }

  // The close button, the timer and the returning focus all end here, and isExit lets only the
  // first one through. If the close button was tapped while the entitlement was being read, the
  // late answer finds it true and does nothing.
  void ExitOrderPanel() {
    if (std::exchange(isExit, true)) return;
    if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
    else VoiceOrderPanel::Close();
  }

  OrderAligenieParam m_param;
  bool isExit = false;
};
FOR_PARENTS(OrderAligeniePanel)

}  // namespace app

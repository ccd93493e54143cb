/*
 * Reads the balance of points and takes one purchase from the offer to its outcome. Buy stores the
 * offer and asks for the balance, Decide stops or goes on to Ask or Spend, and End reports. These
 * steps share offer, complete and isUnderWay, which is why a second purchase is turned away while
 * one runs.
 */
#include "app/account/IntegralData.h"

#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/PointsPayment.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Coins.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIManager.h"

namespace app {

void IntegralData::IntegralGet(Handler<int> callBack) {
  UF_CoinGetRequest request;
  request.userId = ID::usrId;
  request.type = goldType;
  WebMgr::CoinGet(request, [=](const UF_CoinGetResponse& reply) {
    if (reply.code) Log::Error(std::string(TAG) + "积分获取失败");
    callBack(reply.code ? -1 : reply.data.count);
  });
}

void PointsPurchase::Buy(const Offer& wanted, Handler<Outcome> then) {
  if (std::exchange(isUnderWay, true)) return then(Stopped);  // whoever waits for the outcome must not wait for ever
  offer = wanted;
  complete = std::move(then);
  IntegralData::Instance()->IntegralGet([](int balance) { Instance()->Decide(balance); });
}

void PointsPurchase::Decide(int balance) {
  const PointsPayment payment{ID::usrId, offer.price, offer.description};
  // Example: the price is 30 and the balance 5. A payment that has a name goes on all the same,
  // while any other is sent to earn points.
  const bool isInDoubt = balance >= 0 && !payment.Name().empty();  // it may have emptied the purse already
  if (balance >= offer.price || isInDoubt) return offer.question.empty() ? Spend() : Ask();
  if (balance >= 0) Log::Debug("积分不足，去分享");
  UIManager& ui = *UIManager::Instance();
  if (balance < 0) PopWindowPanel::Regret("获取积分失败,请重试");
  else if (ui.Has(UIPanelType::PopIntegralShopShare)) ui.PushPanelAsync(UIPanelType::PopIntegralShopShare);
  else PanelMgr::OpenPopUp("积分不足");
  End(Stopped);
}

// The window may be taken away without an answer, so no purchase counts as under way while it asks.
void PointsPurchase::Ask() {
  // Takes its own copy of complete, since another Buy may replace the member before the window is
  // answered.
  const Handler<bool> answered = [then = complete](bool isPaid) { then(isPaid ? Paid : Refused); };
  const PointsQuestion question{offer.question, answered, offer.price, offer.description, offer.isSpent};
  if (!offer.questionLog.empty()) WebMgr::AddAccessLog(offer.questionLog);
  UIManager::Instance()->PushPanelAsync(UIPanelType::PopIntegralShopCostIntegral, false, {question});
  isUnderWay = false;
}

void PointsPurchase::Spend() {
  if (!offer.isSpent) return End(Paid);
  // Noted before the request goes out, so the note is there even if no answer comes.
  PointsPayment{ID::usrId, offer.price, offer.description}.Note();
  QB::Account->UseUserIntegal(ID::usrId, offer.price, offer.description,
                              [](bool isPaid) { Instance()->End(isPaid ? Paid : Refused); });
}

void PointsPurchase::End(Outcome outcome) {
  // The flag and the handler are cleared before the call, so the handler may start the next
  // purchase at once.
  isUnderWay = false;
  std::exchange(complete, {})(outcome);
}

void PointsPurchase::TellRefusal() {
  Log::Debug("消耗积分失败");
  PopWindowPanel::Regret("消耗积分失败,请重试");
}

}  // namespace app

#include "app/account/DoubtfulPayment.h"

#include <optional>

#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformCallBack.h"
#include "app/data/WhileAlive.h"
#include "app/net/Endpoint.h"
#include "app/net/records/Orders.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "service/ReplyCode.h"

namespace app {

Routine DoubtfulPayment::Follow(std::string orderId, const char* path) {
  constexpr double period = 3;  // seconds
  const Endpoint<GetOrderStateRequest, GetOrderStateResponse> askForState{Server::Order, path};
  const auto reply = std::make_shared<std::optional<GetOrderStateResponse>>();
  ++unanswered;
  do {
    reply->reset();
    co_await realSeconds(period);
    askForState.Quietly({{}, orderId}, [reply](const GetOrderStateResponse& state) { *reply = state; });
    while (!*reply) co_await nextFrame();
  } while ((*reply)->code == WebConnector::Failed || (*reply)->code == ReplyCode::serviceFailed);
  --unanswered;
  Tell((*reply)->status == "paid");
}

void DoubtfulPayment::TellOf(const std::string& failure) {
  if (Instance()->unanswered) PanelMgr::OpenPopUp(word);
  else if (!PlatformCallBack::wasCancelled)
    PopWindowPanel::Regret(failure + (PlatformCallBack::isUncharged ? "\n没有扣款，可以再试一次" : ""));
}

void DoubtfulPayment::Tell(bool isPaid) {
  if (!isPaid) return PlatformCallBack::Toast("刚才的付款没有成功，没有扣款");
  OrderDataMgr::Instance()->Authen(whileAlive(this, [this](bool) {
    PlatformCallBack::Toast("刚才的付款已经成功");
    TurnedOutPaid();
  }));
}

}  // namespace app

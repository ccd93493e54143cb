// What an order page on the web may ask of the app. A page's word grants nothing: only the order system's does.
#include "app/account/AuthManager.h"
#include "app/account/H5Hub.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/OrderSource.h"
#include "app/account/WebPanel.h"
#include "app/core/Announce.h"
#include "app/data/CacheManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/order/OrderManager.h"
#include "app/ui/PanelMgr.h"

namespace app {

constexpr const char* cameFromLottery = "LotteryOpenWeb";

static void getOrderInfo(const Value&, H5Hub::Answer answer) {
  OrderSourceLog& source = *OrderSourceLog::Instance();
  Value info = Value::map();
  info.add("orderUrl", H5PayHelp::h5OrderMain());
  info.add("orderType", OrderDataMgr::Instance()->GetOrderType());
  info.add("sourceCode", source.GetOrderSourceCode());
  info.add("sourceType", source.GetOrderSourceType());
  info.add("videoCode", source.GetOrderVideoCode());
  info.add("entry", OrderEntry::Instance()->GetOrderEntry());
  answer(info);
}

static void openOrder(const Value& data, H5Hub::Answer) {
  PanelMgr::OpenOrderPanel(data["sourceCode"].text(), data["videoCode"].text(), false, {});
}

static void leaveAfterOrder() {
  H5Hub::ClosePages();
  if (QB::Cache->GetBool(cameFromLottery, false)) {
    QB::Cache->SetBool(cameFromLottery, false);
    PanelMgr::Open(UIPanelType::Lottery);
  } else if (DataMgr::Instance()->isGuestModule && QB::Config->IsForceBindShow()) {
    PanelMgr::Open(UIPanelType::ForceBind);  // what was paid for should not depend on this one device
  }
}

// {"skuCode", "orderType"}; for a package of videos also {"rightCode", "rightType", "rightSubtype"}
static void payThroughHost(const Value& data, H5Hub::Answer answer) {
  QEMBOProductConfig product;
  product.skuCode = data["skuCode"].text();
  product.orderType = data["orderType"].text();  // for the log
  const auto ended = [answer](bool isPaid, const std::string& message) {
    Value result = Value::map();
    result.add("isPaid", isPaid);
    result.add("message", message);
    answer(result);
    if (isPaid) OrderDataMgr::Instance()->Authen([](bool) { leaveAfterOrder(); });
  };
  OrderSourceLog& source = *OrderSourceLog::Instance();
  if (data["rightCode"])
    QB::Order->PayVedio(ID::usrId, product, data["rightCode"].text(), data["rightType"].text(),
                        data["rightSubtype"].text(), source.GetOrderVideoCode(), ended);
  else QB::Order->Pay(ID::usrId, product, {source.GetOrderSourceCode(), {}, source.GetOrderVideoCode()}, ended);
}

static void orderMade(const Value&, H5Hub::Answer answer) {  // the page has taken the payment itself
  OrderDataMgr::Instance()->Authen([answer](bool) {
    const bool isKnown = membership().isPayOrder();
    answer(isKnown);
    if (isKnown) leaveAfterOrder();
  });
}

ANNOUNCE(orderMessages) {
  H5Hub::On("getOrderInfo", getOrderInfo);
  H5Hub::On("openOrder", openOrder);
  H5Hub::On("pay", payThroughHost);
  H5Hub::On("orderMade", orderMade);
}

}  // namespace app

// The order page's direct ways to the pay channels, and its layout by a column that carries prices of its own.
#include "app/account/DoubtfulPayment.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/OrderSource.h"
#include "app/account/PayOtt.h"
#include "app/account/PlatformCallBack.h"
#include "app/baselib/Digest.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/WebMgr.h"
#include "app/order/OrderChannelPanel.h"
#include "app/order/OrderPanel.h"
#include "app/ui/PanelMgr.h"

namespace app {

// The pay point is trimmed before hashing, so " 289 " and "289" give the same sign, although the
// record carries the text untrimmed. The order of the parts belongs to the sign, and changing it
// changes the result.
std::string OrderPanel::CreateSign(const std::string& ds, const std::string& userid) {
  return MD5::encode(userid + Pay::secretKey() + std::string(trimmed(ds)) + Pay::secretKey());
}

// Joined by hand, because the pay point stands in it as the column wrote it.
std::string OrderPanel::ChannelPayRecord(const GoodsData& goods, const std::string& payChannelType) {
  // While the record is empty the first key opens the brace, and later keys start with a comma:
  // {"channelId":… and then ,"continueType":…. The closing brace is added at the end.
  std::string record;
  const auto addBare = [&](const std::string& key, const std::string& json) {
    record += (record.empty() ? "{\"" : ",\"") + key + "\":" + json;
  };
  const auto add = [&](const std::string& key, const Value& value) { addBare(key, toJson(value)); };
  add("channelId", GlobalConfig::Instance()->channelStr());
  add("continueType", "stop");
  add("orderType", goods.orderType);
  add("payChannelType", payChannelType);
  add("productId", goods.productId);
  add("sign", CreateSign(goods.dsCode, ID::usrId));
  add("userId", ID::usrId);
  // Written without quotes and exactly as it came, spaces included. Text that is not a number
  // would break the JSON, so the key is left out, for an empty pay point too.
  if (jsonOf(goods.dsCode).isNumber()) addBare("ds", goods.dsCode);
  add("orderCount", 1);
  add("renewal", true);
  add("pageName", OrderSourceLog::Instance()->GetOrderSourceCode());
  add("pageType", OrderSourceLog::Instance()->GetOrderSourceType());
  add("entry", OrderEntry::Instance()->GetOrderEntry());
  // Sent as the text "true" or "false", unlike renewal, which is a JSON boolean.
  add("test", GlobalConfig::Instance()->isTest() ? "true" : "false");
  return record + "}";
}

void payComplete(const GoodsData& data, const std::string& res, Handler<std::string> callBack) {
  // Only a reply that SaysPaid accepts leads to callBack, which gets an empty string; any other
  // reply ends in the log and the word to the parent.
  if (Pay::SaysPaid(res, "responseCode")) {
    WebMgr::AddOrderSuccessLog(data.orderType);
    Log::Info("pay success " + res);
    callBack("");
  } else {
    Log::Info("pay failed " + res);
    WebMgr::AddOrderFailedLog(data.orderType, LogPnlName::targetTypeColumn);
    DoubtfulPayment::TellOf("下单异常");
  }
  Log::Info("payComplete --->>>" + toJson(jsonOf(res)["responseCode"]));
}

// Puts the page into the paying state and sets the answer's handler, so it must run before the
// channel is started. goods is copied into the handler, because the list it came from may be
// rebuilt before the reply.
void OrderPanel::AwaitChannel(const GoodsData& goods) {
  ShowCover(true);
  PlatformCallBack::ThirdPayCallback = whileAlive(this, [=, this](const std::string& reply) {
    // Once a result is in, a late sign-in must not start another payment.
    PlatformCallBack::XiaoMiLoginCallback = {};
    ShowCover(false);
    payComplete(goods, reply, [this](std::string) {
      // In the editor the page is refreshed without asking for the membership again.
      if (QB::Sys->IsEditor()) return RefreshPage();
      OrderDataMgr::Instance()->Authen(whileAlive(this, [this](bool) { RefreshPage(); }));
    });
  });
}

// Sells the product of the place pressed last, through the channel chosen on another panel. A
// channel without a type, or a payment already running, ends it silently; a place without a
// product is told to the parent.
void OrderPanel::selectChannelComplete(int channel) {
  const GoodsData* goods = GetGoodsData();
  if (!goods) return PanelMgr::OpenPopUp("参数异常");
  const std::string payChannelType = PayChannel::typeOf(channel);
  if (payChannelType.empty() || IsBuying()) return;
  const std::string record = ChannelPayRecord(*goods, payChannelType);
  AwaitChannel(*goods);
  if (channel == PayChannel::XiaoMi) return PlatformCallBack::XiaoMiPay(ID::usrId, record);
  // Set for WeChat and Alipay alike; Xiaomi has already returned.
  PlatformCallBack::SetWXAppId(GlobalConfig::Instance()->wx.appId);
  if (channel == PayChannel::WeChat) PlatformCallBack::WXPay(ID::usrId, record);
  else PlatformCallBack::AliPay(ID::usrId, record);
}

// Differs from the choice of Xiaomi above in that the payment waits for the sign-in.
void OrderPanel::XiaoMiPay() {
  const GoodsData* goods = GetGoodsData();
  if (!goods) return PanelMgr::OpenPopUp("参数异常");
  if (IsBuying()) return;
  const std::string record = ChannelPayRecord(*goods, PayDefine::XIAOMIPAY);
  AwaitChannel(*goods);
  // Set after AwaitChannel, when the cover is already up. A uid of 0 or less means no sign-in: the
  // cover comes down and no order is logged. The record is copied, as it is built before the wait.
  PlatformCallBack::XiaoMiLoginCallback = whileAlive(this, [=, this](const XiaoMiResponse& user) {
    if (user.uid > 0) PlatformCallBack::XiaoMiPay(ID::usrId, record);
    else ShowCover(false);
  });
  PlatformCallBack::XiaoMiLogin(true);
}

// ---- a page out of a column ----

void OrderPanel::ReadColumn(const std::string& pageCode, Handler<const UnitColumnGroup&> take, Handler<> complete) {
  Log::Info("请求统一平台运营接口" + pageCode);
  const auto read = [=, this](const UnitColumnResponse& reply) {
    Log::Info("响应统一平台运营接口" + pageCode);
    const UnitColumnGroup* forPhones = nullptr;
    // There is no break, so the last group with this name wins. The pointer leads into reply and
    // is used only inside this handler.
    for (const UnitColumnGroup& group : reply.data.groups)
      if (group.name.find("移动端") != std::string::npos) forPhones = &group;
    if (forPhones) {
      take(*forPhones);
      ShowBackground(jsonOf(forPhones->imageUrl)["img0"].text());
    }
    // Called even when no group fits, so the caller can go on; goodsList then keeps what it had.
    complete();
  };
  WebMgr::UnitColumnGet({{}, GlobalConfig::Instance()->appCode(), pageCode}, whileAlive(this, read));
}

// For a paying user the key with "Payed" is read, so "price" becomes "pricePayed"; the plain key
// must exist as well, or the value stays empty. sku and productConfig are not filled, so such a
// product is sold through the channels and not through BuyByAndroid.
static GoodsData goodsOf(const UnitColumnMaterials& material) {
  const Value extra = jsonOf(material.extra);
  const auto forThisUser = [&](const std::string& key) {
    return extra[key] ? extra[OrderDataMgr::Instance()->OrderedYQM() ? key + "Payed" : key].text() : "";
  };
  return {forThisUser("price"), forThisUser("dsCode"), extra["orderType"].text(), extra["productId"].text()};
}

// Replaces the products only, and leaves it to complete to show them, for example with
// QueryAuthList.
void OrderPanel::InitPage(const std::string& pageCode, Handler<> complete) {
  const auto take = [this](const UnitColumnGroup& group) {
    goodsList.clear();
    for (const UnitColumnMaterials& material : group.materials) goodsList.push_back(goodsOf(material));
  };
  ReadColumn(pageCode, take, complete);
}
void OrderPanel::InitBg(const std::string& pageCode, Handler<> complete) { ReadColumn(pageCode, {}, complete); }

}  // namespace app

/*
 * Finds out who is playing, asks for the user's orders and opens the order page. GetUserId runs a
 * chain of requests, device, user, then bound accounts, and calls back only at its end, with the
 * results in ID, Preferences and DataMgr. AuthAction leads into OrderDataMgr::Authen and answers
 * the handler registered beforehand. The remaining methods open the order page and take in the
 * outcome of a payment.
 */
#include "app/account/PayOtt.h"

#include "app/account/AuthManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PayRecords.h"
#include "app/account/WebPanel.h"
#include "app/core/Log.h"
#include "app/data/ConfigManager.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/lists.h"

namespace app {

void PayOtt::GetUserId(Handler<const std::string&> callback) {
  OrderDataMgr::Instance()->ClearOrder();  // it may be another user from here on
  DataMgr::Instance()->playerContactInfo.reset();
  // The request for the user passes ID::deviceCode on, so this answer has to be there before that
  // call.
  QB::Account->GetDeviceId([](const std::string& id) { ID::deviceCode = id; });
  // Whoever played here last goes on when the answer is lost.
  if (ID::usrId.empty()) ID::usrId = Preferences::text("LastUser");
  QB::Account->GetUserId(ID::deviceCode, [=](const std::string& id) {
    // Sets the current user and the stored "LastUser" in one go. An empty answer changes neither.
    if (!id.empty()) Preferences::set("LastUser", ID::usrId = id);
    // The caller hears of the user only after the bound accounts are in DataMgr, so it can read
    // them straight away.
    QB::Account->GetBindList(ID::usrId, [=](const QEMBOBindInfo& bound) {
      ParseUserBindInfo(bound);
      callback(ID::usrId);
    });
  });
}

void PayOtt::ParseUserBindInfo(const QEMBOBindInfo& bound) {
  DataMgr& data = *DataMgr::Instance();
  // This is the starting value; bound platforms below override it.
  data.SetBindType(Preferences::integer("isGuest") ? BindType::Guest : BindType::None);
  data.isGuestModule = !bound.IsBindThird();
  // Each row ties a platform to references into DataMgr, so the loop writes straight into the
  // shared data. A new platform needs only a new row.
  const struct {
    BindType type;
    bool& isBound;
    std::string& id;
  } platforms[] = {{BindType::WX, data.isBindWeChat, data.Player.wechatId},
                   {BindType::Apple, data.isBindApple, data.Player.appleId},
                   {BindType::XiaoMi, data.isBindXiaomi, data.Player.xiaomiId},
                   {BindType::Vivo, data.isBindVivo, data.Player.vivoId},
                   {BindType::Phone, data.isBindPhone, data.Player.phoneId},
                   {BindType::Zuvire, data.isBindZuvire, data.Player.zuvireId},
                   {BindType::Aligenie, data.isBindAligenie, data.Player.aligenieId},
                   {BindType::HuaWei, data.isBindHuaWei, data.Player.huaWeiId},
                   {BindType::LenovoZF, data.isBindLenovo, data.Player.lenovoId}};
  // SetBindType is called in table order, so with WX and Phone both bound the last call is for
  // Phone. Reordering the rows changes that.
  for (const auto& platform : platforms) {
    // Written for unbound platforms too: the empty id replaces whatever a former user left there.
    platform.id = bound.GetThirdIdByType(platform.type);
    platform.isBound = !platform.id.empty();
    if (platform.isBound) data.SetBindType(platform.type);
  }
}

void PayOtt::AuthAction() {
  // The handler is moved out before the request, so it is used for one answer only and a new one
  // can be registered meanwhile. It has to be registered again before each AuthAction.
  const Handler<int, bool> answer = std::exchange(authCallback, {});
  // Authen's own answer is ignored: it is true for any order, even a single pack, while the
  // handler wants to know about membership.
  OrderDataMgr::Instance()->Authen([=](bool) { answer(1, userIsMember()); });
}

// Opens either the app's own order panel or the web page. If the web page has no address, nothing
// opens and only the log tells.
void PayOtt::PayAction() {
  if (!QB::Config->IsH5PayShow()) return UIManager::Instance()->PushPanel(UIPanelType::Order);
  const std::string page = H5PayHelp::h5OrderMain();
  if (page.empty()) return Log::Info("wangye is null");
  openH5Order(page);
}
void PayOtt::PushPayPanel(const Args& fromWhere) {
  Log::Info("PushPayPanel");
  // The trail hears of the source before the page opens. Without a text among the arguments it is
  // skipped, and the page opens all the same.
  if (const std::string* source = fromWhere.get<std::string>()) QB::Trail->CreateOrder(ID::usrId, *source, "");
  PayAction();
}
void PayOtt::PayExit(bool isSuccess, const std::string& response) {
  // The order page counts as left after success and failure alike.
  DataMgr::isOrderPnl = false;
  if (isSuccess) return UIManager::Instance()->PushPanel(UIPanelType::OrderFinish);
  WebMgr::AddOrderFailedLog("free", LogPnlName::targetTypeColumn);
  Log::Info("pay failed " + response);
}

// Only the four packs have an index of their own. The membership and the whole set fall under
// anyOther, just like an unknown product.
int PayOtt::ProductIndex(const std::string& productId) {
  constexpr int anyOther = 7;
  static const std::map<std::string, int> packs{{OrderDataMgr::PRODUCT_BAS, 1},
                                                {OrderDataMgr::PRODUCT_INC, 2},
                                                {OrderDataMgr::PRODUCT_ADV, 3},
                                                {OrderDataMgr::PRODUCT_DIS, 5}};
  return packs.contains(productId) ? packs.at(productId) : anyOther;
}
void PayOtt::PayCallBack(const std::string& json) {
  Log::Info("PayOtt - PayCallBack: " + json);
  PayCallBackData reply;
  // A reply that can't be read leaves payProductId as the last good reply set it.
  if (!fromJson(reply, json)) return Log::Warn("the pay service's reply is no record");
  payProductId = reply.productId;
  Log::Info("PayOtt - PayCallBack - productId:" + payProductId +
            ", productIndex:" + std::to_string(ProductIndex(payProductId)));
}
void PayOtt::AddOrderType(int productIndex) {
  // Keeps each index once, in the order of first adding.
  if (!isAmong(orderTypeList, productIndex)) orderTypeList.push_back(productIndex);
}

}  // namespace app

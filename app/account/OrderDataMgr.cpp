/*
 * Keeps the signed-in user's orders in one list and works out from it which stages and units are
 * open and which label goes into AppConfig::orderStatus. Authen asks the auth service first and
 * goes on to LoadOrders, which replaces the list with the server's answer. Questions about lessons
 * are worked out afresh from the list at each call, so only the label has to be refreshed when the
 * list changes. At the login stage a start step fills the list, directly or through the pay
 * service.
 */
#include "app/account/OrderDataMgr.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/StartStep.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/GradeTool.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "engine/lists.h"

namespace app {

using enum StageTypeEnum;
// Units up to 12 belong to Primary, 13 to 24 to Medium, and higher ones to Advance.
constexpr int lastPrimaryUnit = 12;
constexpr int lastMediumUnit = 24;

// Only the product counts here, not the order type: a "3year" membership opens all three stages
// although GetOrderType has no label for it. An unknown product opens nothing.
std::vector<StageTypeEnum> QEMBOOrder::GetOpenStage() const {
  if (productId == OrderDataMgr::PRODUCT || productId == OrderDataMgr::PRODUCT_ALL) return {Primary, Medium, Advance};
  if (productId == OrderDataMgr::PRODUCT_BAS) return {Primary};
  if (productId == OrderDataMgr::PRODUCT_INC) return {Medium};
  if (productId == OrderDataMgr::PRODUCT_ADV) return {Advance};
  if (productId == OrderDataMgr::PRODUCT_DIS) return {Primary, Medium};
  return {};
}

// ---- what is held ----

void OrderDataMgr::Authen(Handler<bool> complete) {
  // A user the auth service doesn't know gets false, and the list stays as it was.
  QB::Auth->Auth(ID::usrId, [complete](bool isKnown) {
    if (isKnown) Instance()->LoadOrders(complete);
    else complete(false);
  });
}

void OrderDataMgr::LoadOrders(Handler<bool> complete) {
  AuthenListRequest request;
  request.userId = ID::usrId;
  request.productCode = PRODUCT;
  // The user is noted when the request leaves and compared when the reply comes, so a late reply
  // for someone who has since signed out can't fill the next user's list. Such a reply, like a
  // failed one, leaves the held orders alone and reports false.
  WebMgr::AuthenList(request, [complete, user = ID::usrId](const AuthenListResponse& reply) {
    if (reply.code || user != ID::usrId) return complete(false);
    Instance()->ClearOrder();  // one of them may have ended
    for (const FeepointList& order : reply.feepointList)
      Instance()->AddOrderProduct({order.code, order.orderType, order.orderDate});
    // AddOrderProduct has already set the label for each order, but an empty reply never gets
    // there. Without this line ClearOrder's "free" would remain where GetOrderType finds a
    // membership without orders.
    AppConfig::orderStatus = Instance()->GetOrderType();  // a voice platform's member holds no order of ours
    complete(!reply.feepointList.empty());
  });
}

void OrderDataMgr::ClearOrder() {
  order_list.clear();
  AppConfig::orderStatus = "free";
}

void OrderDataMgr::AddOrderProduct(const QEMBOOrder& order) {
  // Equality looks at product and type and ignores the date, so the same order with another date
  // is dropped and the first one stays.
  if (isAmong(order_list, order)) return Log::Debug("已经有相同订单，不能重复下订单");
  order_list.push_back(order);
  AppConfig::orderStatus = GetOrderType();
}

// Adds the order to the local list only, without a date. The next successful LoadOrders replaces
// it with what the server knows.
void OrderDataMgr::BuyMonthOrder() {
  Log::Info("购买包月");
  AddOrderProduct({PRODUCT, order_type_month});
}

// Matches the product under whatever order type it was bought.
bool OrderDataMgr::IsContainProduct(const std::string& productId) const {
  const bool isHeld = std::ranges::count(order_list, productId, &QEMBOOrder::productId) > 0;
  Log::Verbose("判断产品【" + productId + (isHeld ? "】已经购买" : "】没有购买"));
  return isHeld;
}
// The order built for the comparison has no date, which equality doesn't look at. An empty product
// or type is never found.
bool OrderDataMgr::IsContainProductOrderType(const std::string& productId, const std::string& orderType) const {
  Log::Verbose("判断产品【" + productId + "】【" + orderType + "】是否购买");
  return isAmong(order_list, QEMBOOrder{productId, orderType});
}

// The order is a ranking: GetOrderType returns the first type held, so a user with both "month"
// and "year" is labelled "year". "3year" isn't listed and therefore counts neither here nor in
// OrderedYQM.
static constexpr const char* memberships[] = {OrderDataMgr::order_type_month_auto, OrderDataMgr::order_type_year,
                                              OrderDataMgr::order_type_month, OrderDataMgr::order_type_quarter};

bool OrderDataMgr::OrderedYQM() const {
  return std::ranges::any_of(memberships,
                             [this](const char* type) { return IsContainProductOrderType(PRODUCT, type); });
}

// The first match wins: the channel's own membership, then a membership order, then the whole set,
// then the single packs. A user who holds "qembo" by year and "qembo-bas" is "year", not
// "ordered1".
std::string OrderDataMgr::GetOrderType() const {
  if (isChannel(ChannelEnum::zuvire_mobile) && membership().iszuvireVip()) {
    Log::Info("当前识别为小度会员");
    return order_type_month;
  }
  for (const char* type : memberships)
    if (IsContainProductOrderType(PRODUCT, type)) return type;
  if (IsContainProduct(PRODUCT_ALL)) return "orderedX";
  const std::string packs = PacksLabel();
  return packs.empty() ? "free" : "ordered" + packs;
}

std::string OrderDataMgr::PacksLabel() const {
  std::string label;
  if (IsContainProduct(PRODUCT_BAS)) label += '1';
  if (IsContainProduct(PRODUCT_INC)) label += '2';
  // This pack stands for 1 and 2 together, so only the digits still lacking are added. They are
  // appended, not sorted: "qembo-inc" with "qembo-dis" gives "2" and then "21".
  if (IsContainProduct(PRODUCT_DIS))
    for (const char pack : {'1', '2'})
      if (label.find(pack) == label.npos) label += pack;
  if (IsContainProduct(PRODUCT_ADV)) label += '3';
  return label;
}

// ---- what it opens ----

bool OrderDataMgr::IsOpenLesson(StageTypeEnum stage) const {
  // One order that contains the stage is enough, so packs add up: "qembo-bas" with "qembo-adv"
  // opens Primary and Advance but leaves Medium shut.
  return std::ranges::any_of(order_list, [=](const QEMBOOrder& order) { return isAmong(order.GetOpenStage(), stage); });
}
bool OrderDataMgr::IsOpenAllLesson() const {
  return IsOpenLesson(Primary) && IsOpenLesson(Medium) && IsOpenLesson(Advance);
}
bool OrderDataMgr::IsOpenUnit(int gameUnit) const {
  if (gameUnit <= lastPrimaryUnit) return IsOpenLesson(Primary);
  return IsOpenLesson(gameUnit <= lastMediumUnit ? Medium : Advance);
}
// Goes by the highest open stage and doesn't look for gaps below it. With nothing open it still
// answers for unit 1.
int OrderDataMgr::GetOpenMaxGrade() const {
  int lastUnit = 1;
  if (IsOpenLesson(Advance)) lastUnit = GradeTool::maxOpenUnit() - 1;
  else if (IsOpenLesson(Medium)) lastUnit = lastMediumUnit;
  else if (IsOpenLesson(Primary)) lastUnit = lastPrimaryUnit;
  return GradeTool::ToGradeFromUnitAndLevel(lastUnit, GradeTool::levels);
}

// ---- the pay service ----

void OrderDataMgr::PayAuth(int orderIndex, bool isSuccess) {
  LoginModule::Instance()->paySdk->AuthCallBackEnd(orderIndex, isSuccess);
}
void OrderDataMgr::PayOrder(int orderIndex, bool isSuccess, const std::string& responseContent) {
  LoginModule::Instance()->paySdk->PayCallBackEnd(orderIndex, isSuccess, responseContent);
}

// Both ways call done whatever the outcome, so a failed order request doesn't hold up the start.
// The callback has to be registered before AuthAction, which takes it out of the service at once.
static const StartStep heldOrders("held orders", StartStep::Login, [](Handler<> done) {
  if (!GlobalConfig::Instance()->gameNormal.isPaySDK)
    return OrderDataMgr::Instance()->LoadOrders([=](bool) { done(); });
  PayOtt& service = *LoginModule::Instance()->paySdk;
  service.RegisterAuthCallback([=](int, bool) { done(); });
  service.AuthAction();
});

}  // namespace app

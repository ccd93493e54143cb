// A purchase: the host is asked to pay, its reply is logged, and the entitlement is read anew.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Logs.h"
#include "app/order/OrderManager.h"

namespace app {

// `data` is JSON inside JSON, so it is parsed in a second step. If that fails, whatever the parse
// left in `read` is dropped for a default object, and Purchase then logs the default
// responseContent as the reason.
QEMBOPayResponseData QEMBOPayResponse::payData() const {
  QEMBOPayResponseData read;
  return fromJson(read, data) ? read : QEMBOPayResponseData();
}

// The name travels in pageType to the host and, through logOf, to both logs. A value without a
// case of its own counts as "column".
std::string OrderManager::GetSourceTypeName(QEMBOOrderSourceType sourceType) {
  switch (sourceType) {
    case QEMBOOrderSourceType::Game: return "game";
    case QEMBOOrderSourceType::Album: return "album";
    case QEMBOOrderSourceType::Series: return "series";
    case QEMBOOrderSourceType::Activity: return "activity";
    case QEMBOOrderSourceType::PopBox: return "popBox";
    default: return "column";
  }
}

// Gathers what the host needs for one payment from the product, the build and the user's current
// entitlement. The user id fills clientId as well, and PayVedio later replaces the "{}" in extra.
QEMBOPayParam OrderManager::CreatePayParam(const std::string& userId, const Product& config,
                                           const QEMBOOrderSourceInfo& sourceInfo, const std::string& ticket) {
  const GlobalConfig& build = *GlobalConfig::Instance();
  QEMBOPayParam param;
  param.token = WebConnector::UnSafeToken();
  param.channelCode = build.channelStr();
  param.productCode = config.productId;
  param.userId = param.clientId = userId;
  param.skuCode = config.skuCode;
  param.appCode = build.appCode();
  param.ds = config.dsCode();
  param.test = build.isTest();
  param.baseApiUrl = PathUtility::urlGamePrefix;
  param.bossApi = PathUtility::bossUrlPrefix;
  param.pageName = sourceInfo.sourcePageCode;
  param.pageType = GetSourceTypeName(sourceInfo.sourceType);
  param.extra = "{}";
  // Read before paying, so it tells the host what the user holds now and not what this purchase
  // will bring.
  param.vip = QB::Auth->GetAuthInfo(userId).isOrdered();
  param.appVersion = param.epgVersion = param.apkVersion = build.VersionCode();
  // The two ticket fields go together: with "" both stay empty, while a ticket "t1" gives
  // deductionType "coupon" and userGiftId "t1".
  param.deductionType = ticket.empty() ? "" : "coupon";
  param.userGiftId = ticket;
  param.groupName = "order";
  param.videoCode = sourceInfo.videoCode;
  return param;
}

// ---- logs ----

template <class Log> static Log logOf(const QEMBOPayParam& param, const std::string& type, const std::string& video) {
  // Works for each log type that has these field names; the two callers add only what differs.
  // Values come from param where it has them, so the log names the same page and user as the
  // request did.
  Log log;
  log.userId = param.userId;
  log.entry = "portal";
  log.areaCode = QB::Account->GetUserInfo().cityCode;
  log.platform = AppConfig::platform();
  log.apkVersion = param.apkVersion;
  log.orderType = type;
  log.sourceCode = log.contentCode = param.pageName;
  log.sourceType = log.contentType = param.pageType;
  log.videoCode = video;
  log.ip = WebTool::Ip;
  return log;
}
static void PaySuccessLog(const QEMBOPayParam& param, const std::string& orderType, const std::string& videoCode) {
  auto log = logOf<OrderSuccessLogRequest>(param, orderType, videoCode);
  log.role = "guest";
  log.payType = AppConfig::orderStatus;
  OrderWebMgr::AddOrderSuccessLog.Quietly(log);
}
// `reason` is the host's own responseContent, not the message shown to the user.
static void PayFailLog(const QEMBOPayParam& param, const std::string& orderType, const std::string& videoCode,
                       const std::string& reason) {
  auto log = logOf<OrderFailedLogRequest>(param, orderType, videoCode);
  log.failReason = reason;
  OrderWebMgr::AddOrderFailedLog.Quietly(log);
}

// ---- paying ----

// `grant` makes the purchase count at once when the order system does not know of it yet.
void OrderManager::Purchase(const QEMBOPayParam& param, const std::string& orderType, const std::string& videoCode,
                            Handler<> grant, Paid complete) {
  // Refusals are answered on the spot and leave isPaying alone, so a second call during a payment
  // cannot unlock the first one.
  if (isPaying || param.skuCode.empty() || !QB::Sys->IsAndroid()) return complete(false, "支付异常");
  isPaying = true;
  // Runs when the host replies, long after the arguments have gone out of scope, hence the
  // captures by value.
  const auto answered = [=, this](const std::string& text) {
    QEMBOPayResponse reply;
    // Both tests must hold: the text has to parse as a reply, and its "code" has to say that it
    // was paid.
    const bool isPaid = fromJson(reply, text) && app::Pay::SaysPaid(text, "code");
    std::string message;
    if (isPaid) {
      message = "支付成功";
      PaySuccessLog(param, orderType, videoCode);
    } else if (!text.empty()) {
      // An empty text gets neither this message nor a log: complete then receives false and "".
      message = "支付失败";
      PayFailLog(param, orderType, videoCode, reply.payData().responseContent);
    }
    // The flag is lowered only once the entitlement has been read, so no new purchase starts on an
    // old one. The grant comes before complete, which can therefore already count on the
    // membership.
    const auto refreshed = [=, this](bool) {
      isPaying = false;
      // AddVipType takes no user id. If another user has signed in since the request, the grant is
      // skipped and only complete is called.
      if (isPaid && param.userId == ID::userId) grant();
      complete(isPaid, message);
    };
    QB::Auth->Auth(ID::userId, whileAlive(this, refreshed));
  };
  PlatformCallBack::MallPay(toJson(param), whileAlive(this, answered));
}

// Without a ticket: "" makes CreatePayParam leave the coupon fields empty.
void OrderManager::Pay(const std::string& userId, const Product& config, const QEMBOOrderSourceInfo& sourceInfo,
                       Paid complete) {
  Pay(userId, config, "", sourceInfo, complete);
}

// Season and Year map to themselves, and each other order type falls to Month, the shortest of the
// three.
static QEMBOVipType membershipOf(QEMBOOrderType type) {
  if (type == QEMBOOrderType::Season) return QEMBOVipType::Season;
  return type == QEMBOOrderType::Year ? QEMBOVipType::Year : QEMBOVipType::Month;
}

void OrderManager::Pay(const std::string& userId, const Product& config, const std::string& tikect,
                       const QEMBOOrderSourceInfo& sourceInfo, Paid complete) {
  // Runs after the entitlement was read anew, so userIsMember tells whether the order system
  // already knows of the purchase; if it does, nothing is added. A product without productId is no
  // membership and grants none. The two values are copied because config may be gone by then.
  const auto grant = [type = config.type, isMembership = !config.productId.empty()] {
    if (isMembership && !userIsMember()) QB::Auth->AddVipType(membershipOf(type));
  };
  Purchase(CreatePayParam(userId, config, sourceInfo, tikect), config.orderType, sourceInfo.videoCode, grant, complete);
}

// Sells a package of videos. For pkgCode "p1" the page name becomes "QB_order_p1_column", and the
// package and its price go to the host in extra. contentCode is used for the logs only.
void OrderManager::PayVedio(const std::string& userId, const Product& config, const std::string& pkgCode,
                            const std::string& pkgType, const std::string& pkgSubType, const std::string& contentCode,
                            Paid complete) {
  QEMBOPayParam param = CreatePayParam(userId, config, {"QB_order_" + pkgCode + "_column"}, "");
  param.extra = toJson(QEMBOPayParamExtra{{}, config.price(), pkgCode, pkgType, pkgSubType});
  // Only a yearly product adds a membership at once. For other types this does nothing, and the
  // purchase shows through the entitlement that was just read.
  const auto grant = [type = config.type] {
    if (type == QEMBOOrderType::Year) QB::Auth->AddVipType(QEMBOVipType::Year);
  };
  Purchase(param, config.orderType, contentCode, grant, complete);
}

}  // namespace app

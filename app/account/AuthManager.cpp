#include "app/account/AuthManager.h"

#include <algorithm>
#include <memory>

#include "app/account/AccountManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/PlatformVip.h"
#include "app/core/Announce.h"
#include "app/core/EditorGameData.h"
#include "app/core/GlobalConfig.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Orders.h"
#include "engine/files.h"
#include "engine/lists.h"
#include "service/ReplyCode.h"

namespace app {

APP_PART(AuthManager)

std::string codeOf(QEMBOProductId product) {
  return product == QEMBOProductId::VIP           ? OrderDataMgr::PRODUCT
         : product == QEMBOProductId::ExtraCourse ? "extra_course"
                                                  : "";
}
std::string codeOf(QEMBOVipType type) {
  using enum QEMBOVipType;
  switch (type) {
    case None: return "free";
    case Experience: return "experience";
    case LessonLow: return OrderDataMgr::PRODUCT_BAS;
    case LessonMid: return OrderDataMgr::PRODUCT_INC;
    case LessonHigh: return OrderDataMgr::PRODUCT_ADV;
    case LessonAll: return OrderDataMgr::PRODUCT_ALL;
    case Month: return "month";
    case AutoMonth: return "month_auto";
    case Season: return "quarter";
    case Year: return "year";
    case ThreeYear: return "3year";
    case Pro: return "pro";
    case ProUp: return "pro_up";
    default: return nameOf(type);
  }
}

// ---- the record ----

bool QEMBOAuthInfo::Holds(QEMBOVipType type) const { return isAmong(vipTypes, type); }
QEMBOVipType QEMBOAuthInfo::MaxOrderType() const {
  return vipTypes.empty() ? QEMBOVipType::None : *std::max_element(vipTypes.begin(), vipTypes.end());
}
std::string QEMBOAuthInfo::OrderType() const { return codeOf(isWhite ? QEMBOVipType::Year : MaxOrderType()); }
std::string QEMBOAuthInfo::GetUnlockType() const {
  return iszuvireVip() || isAligenieVip() ? "thirdparty" : isOrdered() ? "vip" : "free";
}
std::string QEMBOAuthInfo::GetUserVipType() const {
  const bool outside = iszuvireVip() || isAligenieVip();
  const bool own = std::any_of(vipTypes.begin(), vipTypes.end(), [](QEMBOVipType type) {
    return type != QEMBOVipType::ZuvireVip && type != QEMBOVipType::AligenieVip;
  });
  return outside && own ? "unionvip" : outside ? "thirdparty" : own ? "vip" : "unpurchased";
}

// ---- asking for it ----

namespace {

struct MaybeText : UF_BaseResponse {  // endpoints that answer with a text, a date or a record of both
  Value data;
  FIELDS(UF_BaseResponse, data)
  DateTime Expires() const {
    DateTime time;
    const std::string& text = data.kind() == Value::Map ? data["expireTime"].text() : data.text();
    if (code || !DateTime::Parse(text, time)) return {};
    return time;
  }
};
struct WhiteRequest : UF_BaseRequest {
  std::string code, groupCode;
  FIELDS(UF_BaseRequest, code, groupCode)
};
struct RightRequest : UF_BaseRequest {
  std::string rightCode, rightType, rightSubtype;
  FIELDS(UF_BaseRequest, rightCode, rightType, rightSubtype)
};

constexpr Endpoint<UF_BaseRequest, MaybeText> experience{Server::Api, UriName::experienceVipInfo};
constexpr Endpoint<UF_BaseRequest, MaybeText> giftPack{Server::Api, UriName::uf_packageExpiredTime};
constexpr Endpoint<WhiteRequest, MaybeText> whiteList{Server::Api, UriName::uf_CheckWhiteList};

// The memberships that an order gives; a package of videos gives none.
std::vector<QEMBOVipType> typesOf(const FeepointList& order) {
  using enum QEMBOVipType;
  if (order.code == codeOf(QEMBOProductId::ExtraCourse)) return {};
  if (order.code == OrderDataMgr::PRODUCT_DIS) return {LessonLow, LessonMid};
  for (const QEMBOVipType lesson : {LessonLow, LessonMid, LessonHigh, LessonAll})
    if (order.code == codeOf(lesson)) return {lesson};
  // A code that holds another one comes before it.
  for (const QEMBOVipType term : {ProUp, Pro, AutoMonth, Month, Season, ThreeYear, Year})
    if (order.orderType.find(codeOf(term)) != std::string::npos) return {term};
  return {Other};
}

bool hasFailed(const UF_BaseResponse& reply) {
  return reply.code == WebConnector::Failed || reply.code == ReplyCode::serviceFailed;
}

// What the servers last said of a user. It holds while they cannot be asked, but not beyond its end.
struct LastKnown : Record {
  std::vector<QEMBOVipType> vipTypes;
  int64_t expires = 0;  // 0: no end is known
  FIELDS(Record, vipTypes, expires)

  static std::string KeyOf(const std::string& userId) { return "Membership" + userId; }
  static void Keep(const std::string& userId, const QEMBOAuthInfo& info) {
    const bool hasEnd = info.expiredDate > DateTime::Now() || !info.isOrdered();
    Preferences::set(KeyOf(userId), toJson(LastKnown{{}, info.vipTypes, hasEnd ? info.expiredDate.seconds : 0}));
  }
  static LastKnown Of(const std::string& userId) {
    LastKnown known;
    if (!fromJson(known, Preferences::text(KeyOf(userId)))) return {};
    if (known.HasEnded()) known.vipTypes.clear();
    return known;
  }
  bool HasEnded() const { return expires && expires <= DateTime::Now().seconds; }
};

WhiteRequest whiteRequest(const std::string& userId, const std::string& groupName) {
  WhiteRequest request;
  request.code = userId;
  request.groupCode = groupName;
  return request;
}
bool isListed(const MaybeText& reply) { return !reply.code && (reply.data.truth() || reply.data["exist"].truth()); }

// What the servers say of a user's memberships, from questions that are asked side by side.
class MembershipEnquiry : public std::enable_shared_from_this<MembershipEnquiry> {
 public:
  using Told = Handler<const QEMBOAuthInfo& /*as far as it is known*/, bool /*that is all*/>;
  MembershipEnquiry(const std::string& user, bool quiet, Told each) : userId(user), isQuiet(quiet), told(each) {}

  void Begin() {
    AskForOrders();
    AskForTrial();
    AskForGiftPack();
    AskForRenewal();
    AskForWhiteList();
    AskPlatform();
  }

 private:
  void AskForOrders() {
    AuthenListRequest request;
    request.userId = userId;
    request.productCode = codeOf(QEMBOProductId::VIP);
    Ask(WebMgr::AuthenList, request, [this](const AuthenListResponse& reply) {
      isWhole &= !hasFailed(reply);
      for (const FeepointList& order : reply.feepointList) {
        DateTime until;
        DateTime::Parse(order.expiredDate, until);
        for (const QEMBOVipType type : typesOf(order)) Hold(type, until);
      }
    });
  }
  void AskForTrial() {
    Ask(experience, User(), [this](const MaybeText& reply) {
      isWhole &= !hasFailed(reply);
      if (const DateTime until = reply.Expires(); until > DateTime::Now()) Hold(QEMBOVipType::Experience, until);
    });
  }
  void AskForGiftPack() {
    Ask(giftPack, User(), [this](const MaybeText& reply) { info.isGiftPack |= reply.Expires() > DateTime::Now(); });
  }
  void AskForRenewal() {
    AutoMonthRequest request;
    request.userId = userId;
    request.productId = codeOf(QEMBOProductId::VIP);
    Ask(WebMgr::CheckAutoMonth, request,
        [this](const AutoMonthResponse& reply) { info.isAutoMonth = !reply.code && reply.isSigned; });
  }
  void AskForWhiteList() {
    Ask(whiteList, whiteRequest(userId, "qembo_vip"), [this](const MaybeText& reply) {
      isWhole &= !hasFailed(reply);
      info.isWhite = isListed(reply);
      info.isGiftPack |= info.isWhite;
      if (info.isWhite) Hold(QEMBOVipType::WhiteListVip, {});
    });
  }
  void AskPlatform() {
    PlatformVip::Ask(userId, [self = shared_from_this()](const PlatformVip& vip) {
      self->isWhole &= vip.isAnswered;
      self->info.isZuvireChildDevelopVip = vip.isChildVip;
      if (vip.type != QEMBOVipType::None) self->Hold(vip.type, vip.until);
      self->Answered();
    });
  }

  UF_BaseRequest User() const {
    UF_BaseRequest request;
    request.userId = userId;
    return request;
  }
  template <class Request, class Reply, class Take>
  void Ask(const Endpoint<Request, Reply>& endpoint, const Request& request, Take take) {
    const Handler<const Reply&> answered = [self = shared_from_this(), take](const Reply& reply) {
      take(reply);
      self->Answered();
    };
    if (isQuiet) endpoint.Quietly(request, answered);
    else endpoint(request, answered);
  }
  void Answered() {
    const bool isAll = --unanswered == 0;
    if (isAll) AddLastKnown();
    told(info, isAll);
  }
  void AddLastKnown() {
    if (!isWhole)
      for (const QEMBOVipType type : known.vipTypes) Hold(type, {known.expires});
    // The service's clock decides, and may be ahead of this device's.
    if (!info.isOrdered() && known.expires) info.expiredDate = std::min(DateTime{known.expires}, DateTime::Now());
  }
  void Hold(QEMBOVipType type, DateTime until) {
    if (!info.Holds(type)) info.vipTypes.push_back(type);
    info.expiredDate = std::max(info.expiredDate, until);
  }

  const std::string userId;
  const bool isQuiet;  // without the no-network panel
  const Told told;
  const LastKnown known = LastKnown::Of(userId);
  QEMBOAuthInfo info;
  int unanswered = 6;
  bool isWhole = true;  // every question about a membership was answered
};

}  // namespace

void AuthManager::Auth(const std::string& userId, Handler<bool> complete) { Ask(userId, Manner::Patient, complete); }

// An app that sleeps on a tablet is not started anew when a membership ends.
void AuthManager::OnUpdate(float, float) {
  if (authorised.empty() || authorised != ID::usrId || DateTime::Now().Date() == askedOn) return;
  Ask(authorised, Manner::Quiet, {});
}

void AuthManager::Ask(const std::string& userId, Manner manner, Handler<bool> complete) {
  askedOn = DateTime::Now().Date();
  // A member is one as soon as the first membership is known: a late answer to another question takes nothing away.
  const auto told = [=, self = Ref(this), isNew = authorised != userId](const QEMBOAuthInfo& found, bool isAll) {
    if (isAll || (isNew && found.isOrdered())) self->Take(userId, found);
    if (isAll) complete(true);
  };
  std::make_shared<MembershipEnquiry>(userId, manner == Manner::Quiet, told)->Begin();
}

void AuthManager::Take(const std::string& userId, const QEMBOAuthInfo& found) {
  if (userId != ID::usrId) return;  // somebody else has signed in meanwhile
  const bool wasOrdered = authInfo.isOrdered();
  const Signal<bool> listeners = authInfo.OnOrderValueChanged;
  authInfo = found;
  authInfo.OnOrderValueChanged = listeners;
  authorised = userId;
  LastKnown::Keep(userId, found);
  if (const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::OrderType))
    authInfo.vipTypes.assign(test->orderType > 0, QEMBOVipType(test->orderType));
  if (authInfo.isOrdered() != wasOrdered) listeners(authInfo.isOrdered());
}

QEMBOAuthInfo& AuthManager::GetAuthInfo(const std::string& userId) {
  if (userId == authorised) return authInfo;
  return nobody = QEMBOAuthInfo();
}
QEMBOAuthInfo& membership() { return QB::Auth->GetAuthInfo(ID::usrId); }

bool AuthManager::EqualAuth(QEMBOVipType vipType) { return GetAuthInfo(ID::usrId).MaxOrderType() == vipType; }
void AuthManager::AddVipType(QEMBOVipType vipType) {
  QEMBOAuthInfo more = authInfo;
  if (!more.Holds(vipType)) more.vipTypes.push_back(vipType);
  Take(authorised, more);
}

void AuthManager::CheckWhite(const std::string& userId, const std::string& groupName, Handler<bool> complete) {
  whiteList(whiteRequest(userId, groupName), [=](const MaybeText& reply) { complete(isListed(reply)); });
}
void AuthManager::AuthVedio(const std::string& userId, const std::string& pkgCode, const std::string& pkgType,
                            const std::string& subType, Handler<bool> complete) {
  RightRequest request;
  request.userId = userId;
  request.rightCode = pkgCode;
  request.rightType = pkgType;
  request.rightSubtype = subType;
  WebConnector::HttpSendServer<MaybeText>(addressOf(Server::Api, UriName::uf_vedioUnExpiredTime), request,
                                          [=](const MaybeText& reply) { complete(!reply.code && bool(reply.data)); });
}

ANNOUNCE(hooks) {
  ConfigManager::isMember = [](const std::string& userId) { return QB::Auth->GetAuthInfo(userId).isOrdered(); };
  ConfigManager::checkWhite = [](const std::string& userId, const std::string& group, Handler<bool> complete) {
    QB::Auth->CheckWhite(userId, group, complete);
  };
}

}  // namespace app

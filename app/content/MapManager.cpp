/*
 * Fetches and keeps what the lesson map shows besides the lessons: its buttons, the pendant and
 * the gifts about to expire. Initialize runs at login, asks for pendant and gifts and hooks up two
 * signals: a changed order fetches the pendant again, a closed web page the gifts. The buttons are
 * fetched when GetMapConfig first needs them. Replies come later, so their handlers hold a Ref and
 * give up when the manager is gone.
 */
#include "app/content/MapManager.h"

#include <algorithm>
#include <cmath>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/account/StartStep.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Gifts.h"
#include "engine/lists.h"

namespace app {

APP_PART(MapManager)

static const StartStep gifts("地图", StartStep::Login, [](Handler<> done) {
  QB::Map->Initialize(ID::usrId, {});
  done();  // the map shows them when they are there
});

void MapManager::Initialize(const std::string& userId, Handler<> complete) {
  Signal<bool>& changed = QB::Auth->GetAuthInfo(userId).OnOrderValueChanged;
  const Handler<bool> reload = {this, &MapManager::OnOrderInfoChanged};
  // Removed before it is added, so that a second Initialize for the same user does not make one
  // change ask twice. The page signal below is handled alike.
  changed.remove(reload);
  changed.add(reload);
  const Handler<> askAgain = {this, &MapManager::OnPageClosed};
  PlatformCallBack::WebViewClosed.remove(askAgain);
  PlatformCallBack::WebViewClosed.add(askAgain);
  GetGuaJian(userId);
  // Only the gift list reports to complete; the pendant arrives on its own.
  GetExchangeGiftList(userId, complete);
}
void MapManager::OnOrderInfoChanged(bool) {
  Log::Info(std::string("订购状态发生了变化 当前是否为VIP : ") + (userIsMember() ? "True" : "False"));
  GetGuaJian(ID::usrId);
}
void MapManager::OnPageClosed() { GetExchangeGiftList(ID::usrId, {}); }  // a gift may have been used there

// Whole days, rounded down: 36 hours left give 1, and an hour past the end gives -1. The cast to
// double matters, since whole-number division would make that last case 0.
int MapManager::RemainingDays() {
  constexpr double day = 86400;  // seconds
  return int(std::floor(double(membership().expiredDate.seconds - DateTime::Now().seconds) / day));
}

// ---- buttons ----

// What the column calls them, in the order of their type.
static constexpr const char* buttonNames =
    ", btn_set, btn_home, btn_shop, btn_lottery, btn_order, btn_task, btn_rank, btn_train, btn_activity, "
    "btn_challenge, btn_extraLesson, btn_indie, btn_course, btn_daydayup";

bool QEMBOMapConfig::Shows(QEMBOMapBtnType button) const { return isAmong(showBtns, button); }
void MapManager::GetMapConfig(const std::string& userId, Handler<const QEMBOMapConfig&> complete) {
  const Ref<MapManager> self = this;
  const Handler<> answer = [=] {
    // The button is erased from a copy. Erased from mapConfig, it would stay hidden from a later
    // user who is not a member.
    QEMBOMapConfig config = self->mapConfig;
    // There the platform sells the membership, so a member needs no such button.
    const bool sellsItself = isChannel(ChannelEnum::zuvire_mobile) || isChannel(ChannelEnum::test_mobile);
    if (sellsItself && QB::Auth->GetAuthInfo(userId).isOrdered()) std::erase(config.showBtns, QEMBOMapBtnType::Order);
    complete(config);
  };
  // A filled list is never fetched again. An empty one, as after a failed request, is asked for at
  // the next call.
  if (!mapConfig.showBtns.empty()) return answer();
  WebMgr::GetPageDetails(detailsRequest(userId, "QB_map_btn_column"), [=](const PageDetailsResponse& reply) {
    // This has to come before answer(), which uses self without a check.
    if (!self) return;
    if (reply.code) return answer();  // another request may have had more luck
    // Two calls can both be waiting for a reply, and without this the second would append its
    // buttons to those of the first.
    self->mapConfig.showBtns.clear();
    // An unknown name gives a negative index, which max turns into 0, the place of the empty name
    // at the head of buttonNames.
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply.data))
      self->mapConfig.showBtns.push_back(QEMBOMapBtnType(std::max(indexOf(buttonNames, material.text), 0)));
    answer();
  });
}

// ---- the pendant ----

static int versionNumber() {  // 2.3.0: 20300
  // Parts that the text lacks stay 0, so "2.3" also gives 20300.
  int part[3] = {};
  std::sscanf(GlobalConfig::Instance()->VersionCode().c_str(), "%d.%d.%d", part, part + 1, part + 2);
  // The last two parts get two digits each, so versions sort rightly only while both stay below
  // 100: 2.10.1 gives 21001.
  return part[0] * 10000 + part[1] * 100 + part[2];
}
void MapManager::GetGuaJian(const std::string& userId) {
  const QEMBOAuthInfo& member = QB::Auth->GetAuthInfo(userId);
  PendantRequest request;
  request.userId = userId;
  request.popupType = "pendant";
  request.orderType = member.isOrdered() ? "order" : "free";
  request.loginCount = QB::Account->GetUserInfo().loginCount;
  // Without an end date the seconds are 0, and RemainingDays() would give a large negative number.
  request.period = member.expiredDate.seconds ? RemainingDays() : 0;
  request.renew = member.isAutoMonth;
  request.versionCode = std::to_string(versionNumber());
  const Ref<MapManager> self = this;
  GuaJianWebMgr::GetPendantData(request, [=](const PendantResponse& reply) {
    if (!self) return;
    // A failed request empties the pendant, so that one fetched for an earlier state or user does
    // not linger.
    self->mapGuaJian = reply.code ? QEMBOMapGuaJian() : QEMBOMapGuaJian{reply.data.id, reply.data.pagePath, true};
    if (reply.code) return;
    PendantLogRequest seen;
    seen.userId = userId;
    seen.strategyId = reply.data.id;
    GuaJianWebMgr::UpdatePendantRecord(
        seen, [](const PendantLogResponse& reply) { Log::Info(reply.code ? "更新挂件记录失败" : "更新挂件记录成功"); });
  });
}

// ---- gifts that expire ----

void MapManager::GetExchangeGiftList(const std::string& userId, Handler<> complete) {
  GetTypeExchangeGiftListRequest request;
  request.userId = userId;
  request.categoryCode = "cash,ProVip";
  request.status = "waiting";
  const Ref<MapManager> self = this;
  GiftWebMgr::GetGiftGetTypeExchangeGiftList(request, [=](const GetTypeExchangeGiftListResponse& reply) {
    if (!self) return;
    // Both lists are emptied even when the request failed, so old gifts do not survive it.
    self->cashGift.clear();
    self->proVipGift.clear();
    for (const ExchangeGiftListResponseData& row : reply.data) {
      DateTime expires;
      // After an error every row is skipped, as is a row whose date cannot be read.
      if (reply.code || !DateTime::Parse(row.expireTime, expires)) continue;
      // Measured when the list arrives, with fractions: 5400 seconds are 1.5 hours.
      const double hours = double(expires.seconds - DateTime::Now().seconds) / 3600;
      if (hours <= 0) continue;
      if (row.gift.categoryCode == "cash") self->cashGift.push_back({row.gift.name, row.expireTime, hours});
      if (row.gift.categoryCode == "ProVip") self->proVipGift.push_back({row.gift.name, row.expireTime, hours});
    }
    complete();
  });
}
QEMBOExchangeGift MapManager::GetCurQEMBOExchangeGift(QEMBOGiftType type) const {
  QEMBOExchangeGift gift;
  if (type != QEMBOGiftType::Null) gift.giftInfo = type == QEMBOGiftType::Cash ? cashGift : proVipGift;
  const auto first =
      std::min_element(gift.giftInfo.begin(), gift.giftInfo.end(),
                       [](const auto& one, const auto& other) { return one.totalHours < other.totalHours; });
  // Type Null or an empty list ends here, with the present moment as the expiry.
  if (first == gift.giftInfo.end()) {
    gift.ExpireTime = DateTime::Now().Text();
    return gift;
  }
  gift.ExpireTime = first->ExpireTime;
  // With 30 hours left a cash gift counts down, but a ProVip gift does not yet.
  gift.isShowCuntDown = first->totalHours < (type == QEMBOGiftType::Cash ? 72 : 24);
  return gift;
}

}  // namespace app

/*
 * Turns the operators' column into the settings of the pop-up and decides whether it may come.
 * RequestData leads through TakeColumn to TakeMaterial, which sends two further requests, for the
 * web activity and for the list of chosen users; their answers reach the singleton later.
 * GetPopupEnable joins these settings with the count and time kept in Preferences, which
 * SetTimeStamp writes at a showing. Until a material has arrived orderType is empty, so nothing
 * pops up.
 */
#include "app/activity/HomePopPanelConfig.h"

#include "app/account/AuthManager.h"
#include "app/activity/UnifiedDataDecodeHelper.h"
#include "app/core/Announce.h"
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Activities.h"
#include "app/net/records/Columns.h"
#include "engine/files.h"

namespace app {
using Decode = UnifiedDataDecodeHelper;

// How the names of this column's groups speak of a channel: "huawei_mobile" is "mobile_huawei".
static std::string Description(ChannelEnum channel) {
  const std::string name = nameOf(channel);
  // The default takes the part before the first underscore, so "xiaomi_mobile" gives
  // "mobile_xiaomi". The cases above it have group names that do not follow this rule.
  switch (channel) {
    case ChannelEnum::test_mobile:
    case ChannelEnum::mobile_qembo: return "mobile_common";
    case ChannelEnum::apple_mobile: return "mobile_iOS";
    case ChannelEnum::lenovozf_mobile: return name;
    default: return "mobile_" + name.substr(0, name.find('_'));
  }
}

// ---- the column ----

void HomePopPanelConfig::RequestData() {
  WebMgr::UnitColumnGet.Quietly(WebMgr::ColumnRequest("QB_sytc_column"), [](const UnitColumnResponse& reply) {
    if (!reply.code) Instance()->TakeColumn(reply.data);
  });
}
ANNOUNCE(anew) {
  // A request made without a network brings no column, so it is sent again when the connection
  // returns.
  WebConnector::NetworkIsBack.add([] { HomePopPanelConfig::Instance()->RequestData(); });
}

void HomePopPanelConfig::TakeColumn(const UnitColumnData& column) {
  online = column.onlineDate;
  offline = column.offlineDate;
  // The channel's own group is looked for in the whole column first, and the common one is the
  // fallback.
  for (const ChannelEnum channel : {GlobalConfig::Instance()->channel(), ChannelEnum::mobile_qembo})
    for (const UnitColumnGroup& group : column.groups) {
      if (!StringHelper::Contains(group.name, Description(channel))) continue;
      if (!group.materials.empty()) TakeMaterial(group.materials.front());
      // The first match ends the search even if it has no material, so an empty group for a
      // channel keeps the common campaign away from it.
      return;
    }
}

void HomePopPanelConfig::TakeMaterial(const UnitColumnMaterials& material) {
  bgImgUrlName = Decode::GetExtraMap(material.imageUrl).Get("img0");
  caption = material.name;
  // "Go@QB_ZMTH_column@未订购" gives the button text, the link and the kind of player, and leaves url
  // empty. Empty pieces are skipped, so a blank in the middle would move the later ones forward.
  const TextSplitChar text = Decode::GetTextSplitChar(material.text, '@');
  btnText = text.Get(0, "确定");
  link = text.Get(1, "QB_briskorder_column");
  // The default names both kinds of player, so OrderPermission then lets either through.
  orderType = text.Get(2, "已订购，未订购");
  url = text.Get(3);

  const UnifiedExtraMap extra = Decode::GetExtraMap(material.extra);
  activityCode = extra.Get("activityCode");
  materialCode = extra.Get("materialCode");
  actionCode = extra.Get("actionCode");
  if (!readNumber(extra.Get("count", "3"), countMax) || !readNumber(extra.Get("interval", "60"), interval) ||
      !readNumber(extra.Get("showTime", "10"), showTime))
    Log::Error("弹窗Extra信息配置出错！");
  RequestActivityBaseInfo(activityCode);

  const std::string whiteGroup = extra.Get("whiteGroup");
  // No list means that everyone may see it. With a list the answer is no until the server has
  // confirmed the user.
  isWhite = whiteGroup.empty();
  if (!isWhite) QB::Auth->CheckWhite(ID::usrId, whiteGroup, [](bool isListed) { Instance()->isWhite = isListed; });
}

// ---- the web activity behind it ----

void HomePopPanelConfig::RequestActivityBaseInfo(const std::string& code) {
  // Replaced at once, so an earlier campaign's activity can't stay enabled while the answer is
  // awaited, and PopupActivity() has an object to refer to.
  popupActivity = std::make_unique<NullActivity>();
  if (code.empty()) return;
  UF_ActivityPageRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.activityCode = code;
  WebMgr::ActivityGet.Quietly(request, [](const UF_ActivityPageResponse0& reply) {
    if (!reply.code && reply.hasData) Instance()->TakeActivity(reply.data);
  });
}

void HomePopPanelConfig::TakeActivity(const ActivityDO& activity) {
  activityOnline = DateTimeTool::Between(activity.beginDate, activity.endDate);
  activityPath = activity.activityPath;
  if (!GetWebActivityEnable()) return;
  if (materialCode.empty()) popupActivity = std::make_unique<CommonActivity>(activityCode);
  else popupActivity = std::make_unique<PacketActivity>(activityCode);
  popupActivity->RequestActivity([pictures = Decode::GetExtraMap(activity.imageUrl)] {
    HomePopPanelConfig& config = *Instance();
    // The activity's picture replaces the column's if the activity is enabled; without an img0 the
    // column's stays.
    if (config.popupActivity->Enable()) config.bgImgUrlName = pictures.Get("img0", config.bgImgUrlName);
  });
}

bool HomePopPanelConfig::GetWebActivityEnable() const {
  return !activityCode.empty() && !actionCode.empty() && activityOnline &&
         StringHelper::Lower(activityPath).starts_with("http");
}

// ---- how often ----

static constexpr const char *dayKey = "PopUITimeStampDate", *countKey = "PopUIShowCount", *timeKey = "PopUITimeStamp";

static std::string today() { return DateTime::Now().Text("%Y-%m-%d"); }
// A missing number reads as 0.
static int64_t keptNumber(const char* key) {
  int64_t number = 0;
  readNumber(Preferences::text(key, "0"), number);
  return number;
}

bool HomePopPanelConfig::GetPopupEnable(bool isOrderPlayer) const {
  return !orderType.empty() && DateTimeTool::BetweenDateTime(online, offline) && EnableConfig() && isWhite &&
         OrderPermission(isOrderPlayer);
}

bool HomePopPanelConfig::OrderPermission(bool isOrderPlayer) const {
  return StringHelper::Contains(orderType, isOrderPlayer ? "已订购" : "未订购");
}

// On a new day it also clears the old count and time, although it is const. With no day stored,
// today is assumed and both numbers read as 0.
bool HomePopPanelConfig::EnableConfig() const {
  if (Preferences::text(dayKey, today()) != today()) {
    Preferences::remove(countKey);
    Preferences::remove(timeKey);
    return true;
  }
  const int64_t count = keptNumber(countKey);
  Log::Debug("今天弹出次数" + std::to_string(count) + ", CountMax:" + std::to_string(countMax));
  // With an interval of 60, more than 3600 seconds must have passed since the last showing.
  return count < countMax && DateTimeTool::GetTimeStamp() - keptNumber(timeKey) > int64_t(interval) * 60;
}

// Adds to the stored count whatever its day, so on a new day EnableConfig has to run first to
// clear it.
void HomePopPanelConfig::SetTimeStamp() const {
  Preferences::set(countKey, std::to_string(keptNumber(countKey) + 1));
  Preferences::set(dayKey, today());
  Preferences::set(timeKey, std::to_string(DateTimeTool::GetTimeStamp()));
}

}  // namespace app

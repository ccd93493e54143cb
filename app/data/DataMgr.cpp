/*
 * Keeps the signed-in child's record and the run's shared state, and asks the server for what
 * changes them. Methods that send a request pass on a lambda for the reply, which changes Player
 * or another member only when the reply's code is 0. Small values such as the free battle and
 * today's count of units go through setCache and getCache, under keys that begin with the user's
 * id so that children do not share them.
 */
#include "app/data/DataMgr.h"

#include <algorithm>

#include "app/core/Announce.h"
#include "app/core/AppPart.h"
#include "app/core/DateTime.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Numbers.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/records/Caches.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Props.h"
#include "app/net/records/SignIns.h"
#include "app/net/records/Users.h"
#include "app/ui/InputMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

APP_PART(DataMgr)

ANNOUNCE(hooks) {
  // Instance() is tested first, so the answer is simply false while there is no DataMgr.
  SoundMgr::isPk = [] { return DataMgr::Instance() && DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::Pk; };
}

void DataMgr::start() {
  InputMgr::enableHomeKey = ChannelConfigJsonMgr::Instance()->IsHomeKey(GlobalConfig::Instance()->channel());
}

// ---- the child ----

void DataMgr::GetBirthday(int& year, int& month, int& day) const {
  year = 2018;
  month = day = 1;
  // A birthday without exactly three parts, such as an empty one, keeps the 2018-1-1 set above.
  // Three parts of which one is no number throw instead, so callers must be ready for that.
  const std::vector<std::string> parts = StringHelper::Split(Player.birthday, '-');
  if (parts.size() != 3) return;
  if (!readNumber(parts[0], year) || !readNumber(parts[1], month) || !readNumber(parts[2], day))
    throw std::invalid_argument("the birthday \"" + Player.birthday + "\" is not written as 2016-05-09");
}

StageTypeEnum DataMgr::StageType() { return Player.stageType = DataTool::GetLocalStageType(); }

std::string DataMgr::GetSpineIdBySkinId(const std::string& skinId) {
  const std::string prop = "QB_prop_skin";
  const size_t at = skinId.find(prop);
  // No prefix means the plain look A. "QB_prop_skin2" leaves "2" and gives C, while a number other
  // than 1 to 3 gives an empty string.
  if (at == skinId.npos) return "A";
  const std::string number = skinId.substr(at + prop.size());
  return number == "1" ? "B" : number == "2" ? "C" : number == "3" ? "D" : "";
}

void DataMgr::SaveData() { Files::write(PathUtility::mPlayerDataJson(), toJson(Player)); }

void DataMgr::Buy(const std::string& code, std::vector<std::string> Info::*store, Handler<bool> callBack) {
  const std::vector<std::string>& owned = Player.*store;
  if (std::find(owned.begin(), owned.end(), code) != owned.end()) {
    callBack(false);
    UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {"您已经购买，不能重复购买哦！", "SoundGoodBuy"});
    return;
  }
  UF_PropAddRequest request;
  request.userId = ID::usrId;
  request.propCode = code;
  request.propNumber = 1;
  request.orderType = AppConfig::orderStatus;
  request.role = AppConfig::role;
  request.propType = AppConfig::propTypeStore;
  // `store` picks the list in Player, headStore or skinStore. The code joins it only once the
  // server has accepted, so a refused purchase can be tried again.
  const auto take = [=, this](const PropAddResponse& reply) {
    if (!reply.code) (Player.*store).push_back(code);
    callBack(!reply.code);
  };
  WebMgr::PropAdd(request, whileAlive(this, take));
}
void DataMgr::AddHeadImgItem(const std::string& code, Handler<bool> callBack) { Buy(code, &Info::headStore, callBack); }
void DataMgr::AddSkinItem(const std::string& index, Handler<const std::string&, bool> callBack) {
  Buy(index, &Info::skinStore, [=](bool isAdded) { callBack(index, isAdded); });
}

// ---- the run ----

void DataMgr::RegisterSetGameModeEvent(const Handler<bool>& action) {
  // Removing first keeps a handler that registers twice from being called twice.
  SetGameModeEvent.remove(action);
  SetGameModeEvent.add(action);
}

ScoresStatis DataMgr::GetUnitScore(ScoreTypeEnum scoreType) const {
  const auto score = UnitScoreDic.find(scoreType);
  return score == UnitScoreDic.end() ? ScoresStatis() : score->second;
}

// ---- switches ----

void DataMgr::SetChannelConfigData(const PageDetailsResponse& res) {
  // Cleared before the check, so a failed or empty reply leaves the switches empty rather than as
  // they were.
  configData = {};
  if (res.code || res.data.groups.empty()) return;
  const auto valueOf = [&](const char* name) {  // nothing for this version: off
    for (const PageDetailResponseGroup& group : res.data.groups)
      if (group.description == name) return DataTool::GetExtraValueOfCurrentVersion(group.extra);
    return std::string();
  };
  configData.popupDisplay = valueOf("popupDisplay");
  configData.orderButton = valueOf("orderButton");
}

bool DataMgr::GetDownLoadState() {
  // Anywhere but on iOS this is true at once. On iOS it stays false until SetDownLoadState has
  // stored "enable".
  return !QB::Sys || !QB::Sys->IsIOS() || Preferences::text("download_state", "unable") == "enable";
}
void DataMgr::SetDownLoadState() { Preferences::set("download_state", "enable"); }

// ---- the server ----

void DataMgr::GetUnitUnlockStarsConfig() {
  GetUnitUnlockStarsConfigRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.pcode = "level_difficulty";
  const auto take = [this](const GetUnitUnlockStarsConfigResponse& reply) {
    if (!reply.code) UnitUnlockStarsList = reply.data;
  };
  WebMgr::GetUnitUnlockStarsConfig(request, whileAlive(this, take));
}

void DataMgr::SignDate(Handler<> callBack) {
  UF_SignInRequest request;
  request.userId = ID::usrId;
  request.code = GlobalConfig::Instance()->signCode;
  const auto take = [=, this](const UF_SignInResponse& reply) {
    // A refusal ends here without calling back, so callers must not wait for an answer in that
    // case.
    if (reply.code) return;
    Player.isSign = true;
    callBack();
  };
  WebMgr::SignInSet(request, whileAlive(this, take));
}

void DataMgr::SetAccessDayTask(Handler<> callBack) {
  // Already done: the handler runs within this call, and no request is sent.
  if (Player.isFinishFirstLogin) return callBack();
  UF_UpdateDayTaskRequest request;
  request.userId = ID::usrId;
  request.type = "access";
  const auto take = [=, this](const UF_UpdateDayTaskResponse& reply) {
    if (reply.code) return;
    Player.isFinishFirstLogin = true;
    callBack();
  };
  WebMgr::UpdateDayTask(request, whileAlive(this, take));
}

void DataMgr::GetUserInfoExtra(const std::string& extraKey, Handler<bool, const std::string&> callBack) {
  UF_InfoGetRequest request;
  request.userId = ID::usrId;
  WebMgr::UsrInfoGet(request, [=](const UF_InfoGetResponse& reply) {
    // `extra` is itself JSON text. The bool is true only when the key holds a text; a missing key
    // or a number gives false.
    const Value value = jsonOf(reply.data.extra)[extraKey];
    callBack(value.kind() == Value::Text, value.text());
  });
}
void DataMgr::GetPointBalance(Handler<const std::string&> callBack) {
  GetUserInfoExtra("point_balance", [=](bool, const std::string& balance) { callBack(balance); });
}

static void setCache(const std::string& key, const std::string& value, int seconds, Handler<bool> done = {}) {
  SetCacheRequest request;
  request.userId = ID::usrId;
  request.key = key;
  request.value = value;
  request.duration = seconds;
  WebMgr::SetCache(request, [=](const SetCacheResponse& reply) { done(!reply.code); });
}
static void getCache(const std::string& key, Handler<const std::string&> done) {  // empty when there is none
  GetCacheRequest request;
  request.userId = ID::usrId;
  request.key = key;
  WebMgr::GetCache(request, [=](const GetCacheResponse& reply) { done(reply.code ? "" : reply.data); });
}

static std::string today() { return DateTime::Now().Text("%Y/%m/%d"); }
static std::string freeBattle() { return ID::usrId + "_QB_PKPlayTime"; }
// The entry holds the day itself and GetPlayOneFree compares it with today, so yesterday's entry
// reads as not played. So does a refused request, which getCache turns into an empty string.
void DataMgr::SetPlayOneFree() { setCache(freeBattle(), today(), 0); }
void DataMgr::GetPlayOneFree(Handler<bool> complete) {
  getCache(freeBattle(), [=](const std::string& day) { complete(day == today()); });
}

// The day is part of the key, so a new day finds no entry and counts from 0. The 86400 seconds
// given on writing are one day.
static std::string learnedToday() { return ID::usrId + "LearnUnitCountTodayKey" + DateTime::Now().Text("%Y%m%d"); }
void DataMgr::GetLearnUnitCountToday(Handler<int> callback) {
  getCache(learnedToday(), [=](const std::string& stored) { callback(numberOr(stored, 0)); });
}
void DataMgr::AddLearnUnitCountToday(Handler<bool, int> callback) {
  GetLearnUnitCountToday([=](int count) {
    // With "4" stored, "5" is written and the handler gets 5. It gets 5 even when the write was
    // refused, so isKept must be looked at.
    setCache(learnedToday(), std::to_string(count + 1), 86400, [=](bool isKept) { callback(isKept, count + 1); });
  });
}

static std::string learned() { return ID::usrId + "LearnUnitCountDayKey"; }
void SettingData::GetLearnUnitCountDay(Handler<const std::string&> callback) { getCache(learned(), callback); }
void SettingData::SetLearnUnitCountDay(int unit, Handler<bool> callback) {
  // 30 * 86400 seconds. This key carries no day, so the value lasts across days, unlike today's
  // count.
  constexpr int thirtyDays = 2592000;
  setCache(learned(), std::to_string(unit), thirtyDays, callback);
}

}  // namespace app

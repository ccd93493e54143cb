/*
 * Reads and writes the figures around battles, partly on the service and partly in the player's
 * record in memory. Requests answer through handlers, and a failed read becomes 0 or an empty
 * list, so callers need no error case of their own. Match results go through the Outbox, while
 * today's counters live in the service's cache under keys that carry the date. PkDataMgr changes
 * the shared DataMgr player, mostly after the service has accepted a change.
 */
#include "app/pk/PKManager.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/core/DateTime.h"
#include "app/core/EditorGameData.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/records/Caches.h"

namespace app {

APP_PART(PKManager)

std::string QEMBOPKGameInfo::Code() const {
  return std::to_string(unit) + "-" + std::to_string(level) + "-" + std::to_string(index);
}
// Parts after the third are ignored, so "3-2-1-9" reads as 3, 2, 1. On false the target may be
// half filled: "3-x-1" has already set unit to 3.
bool QEMBOPKGameInfo::Parse(std::string_view code, QEMBOPKGameInfo& to) {
  const std::vector<std::string> parts = StringHelper::Split(code, '-');
  int* const numbers[] = {&to.unit, &to.level, &to.index};
  for (size_t i = 0; i < std::size(numbers); ++i)
    if (i >= parts.size() || !readNumber(parts[i], *numbers[i])) return false;
  return true;
}

// ---- the streak ----

void PKManager::GetWinRepeated(const std::string& userId, Handler<int> complete) {
  UF_GetWinningStreakRequest request;
  request.userId = userId;
  // A failed request looks the same to the caller as a streak of 0.
  WebMgr::WinningStreakGet(request,
                           [=](const UF_GetWinningStreakResponse& reply) { complete(reply.code ? 0 : reply.data); });
}

// Shared by both ways of booking a match; complete learns whether the service accepted the report.
static void reportMatch(const std::string& userId, bool isWin, Handler<bool> complete) {
  UF_UpdateWinRequest request;
  request.userId = userId;
  request.winning = isWin;
  Outbox::Send(WebMgr::PkOver, request, [=](const UF_UpdateWinResponse& reply) { complete(!reply.code); });
}
// The account's count is updated without waiting for it, and complete follows the report even when
// that was refused. UpdatePKResult, by contrast, stays silent then.
void PKManager::UpdateWinRepeated(const std::string& userId, bool result, Handler<> complete) {
  QB::Account->UpdatePKCount(userId, result, {});
  reportMatch(userId, result, [=](bool) { complete(); });
}

// ---- the operators' lists, written by hand: "3-2-1,3-2-2, 5-1-3" ----

static std::vector<QEMBOPKGameInfo> gamesIn(const PageDetailResponseData& column, const char* listName) {
  std::vector<QEMBOPKGameInfo> games;
  for (const auto& material : QEMBOParseHelper::MaterialsOf(column)) {
    // The name only has to contain listName, and several materials that match are joined into one
    // list in their order.
    if (material.name.find(listName) == std::string::npos) continue;
    // Pieces that do not parse are dropped one by one: "3-2-1,x,5-1-3" gives two games. Duplicates
    // stay.
    for (const std::string& piece : StringHelper::Split(material.text, ','))
      if (QEMBOPKGameInfo game; QEMBOPKGameInfo::Parse(piece, game)) games.push_back(game);
  }
  return games;
}
// Both lists come from the same page of the service and differ only in the name of the material.
static void loadList(const std::string& userId, const char* listName, PKManager::Games complete) {
  WebMgr::GetPageDetails(detailsRequest(userId, "QB_pk_column"), [=](const PageDetailsResponse& reply) {
    complete(reply.code ? std::vector<QEMBOPKGameInfo>() : gamesIn(reply.data, listName));
  });
}

// One code fills the whole match: "3-2-1" becomes five rounds of that same game.
static std::vector<QEMBOPKGameInfo> testersList(const std::string& code) {
  constexpr size_t length = 5;
  QEMBOPKGameInfo game;
  if (!QEMBOPKGameInfo::Parse(code, game) || std::min({game.unit, game.level, game.index}) < 1) {
    Log::Error("PK配置错误,请重新配置");
    // Parse may have left some numbers behind, so all three go back to their defaults. "3-0-2"
    // therefore gives five rounds of 1-1-1.
    game = {};
  }
  return {length, game};
}

void PKManager::LoadPkRemoveGames(const std::string& userId, Games complete) {
  loadList(userId, "pk_remove", complete);
}
void PKManager::LoadDefPKList(const std::string& userId, Games complete) {
  const EditorUserInfo* tester = EditorGameData::Of(EditorFieldType::PKGame);
  // A tester's code wins over the operators' list and is answered at once, before this function
  // returns.
  if (tester && !tester->pkGame.empty()) complete(testersList(tester->pkGame));
  else loadList(userId, "pk_game_list", complete);
}

// ---- today ----

static std::string keyOfToday(const char* name) {
  // For user 42 the key is "42pk5count" followed by year, month and day. A new day means a new
  // key, so the counters start again without being reset.
  return ID::usrId + name + DateTimeTool::Instance()->dateTimeCache.Text("%Y%m%d");
}
static void readCached(const std::string& key, Handler<int> callBack) {
  GetCacheRequest request;
  request.key = key;
  WebMgr::GetCache(request, [=](const GetCacheResponse& reply) {
    // Stays 0 when the service answers with an error code.
    int value = 0;
    if (!reply.code) readNumber(reply.data, value);
    callBack(value);
  });
}
static void writeCached(const std::string& key, int value, Handler<int> callBack) {
  SetCacheRequest request;
  request.duration = PKDataCache::DURATION;
  request.key = key;
  request.value = std::to_string(value);
  // Hands back the value just written, so a caller of AddPKCountToday gets the new count; 0 means
  // that the write failed.
  WebMgr::SetCache(request, [=](const SetCacheResponse& reply) { callBack(reply.code ? 0 : value); });
}

std::string PKDataCache::GetPK5Key() const { return keyOfToday("pk5count"); }
std::string PKDataCache::GetPK5RewardKey() const { return keyOfToday("pk5reward"); }
void PKDataCache::GetPKCountToday(Handler<int> callBack) { readCached(GetPK5Key(), callBack); }
void PKDataCache::AddPKCountToday(Handler<int> callBack) {
  // The key is fixed before the count is read, so a reply that arrives after midnight is still
  // written to the day on which the call began.
  GetPKCountToday([=, key = GetPK5Key()](int count) { writeCached(key, count + 1, callBack); });
}
void PKDataCache::GetPKRewardToday(Handler<int> callBack) { readCached(GetPK5RewardKey(), callBack); }
void PKDataCache::SetPKRewardToday(int reward, Handler<int> callBack) {
  writeCached(GetPK5RewardKey(), reward, callBack);
}

// ---- the player's record ----

static Info& player() { return DataMgr::Instance()->Player; }

int PkDataMgr::GetBrainScore() const { return player().brainScore; }
// The score has a floor of 0: setting -3 stores 0.
void PkDataMgr::SetBrainScore(int value) { player().brainScore = std::max(value, 0); }
void PkDataMgr::UpdateBrain(int changeScore, Handler<> callBack) {
  QB::Account->UpdateUserBrain(ID::usrId, changeScore, [=](bool isKept) {
    if (isKept) callBack();
  });
}

// No panel asks for the network here, for a match that has ended is booked by it.
void PkDataMgr::GetWinningStreakWeb(Handler<> callBack) {
  WebMgr::WinningStreakGet.Quietly({}, [=](const UF_GetWinningStreakResponse& reply) {
    // Replaces whatever AddWinningStreakCache had added locally; after a failed request the streak
    // is 0.
    player().winningStreak = reply.code ? 0 : reply.data;
    Log::Info("后台获取连胜次数========================");
    callBack();
  });
}
int PkDataMgr::GetWinningStreakCache() const { return player().winningStreak; }
// Changes the number in memory alone and returns the new one; the service is not told.
int PkDataMgr::AddWinningStreakCache(int addValue) {
  Log::Info("缓存改变胜利次数========================");
  return player().winningStreak += addValue;
}
void PkDataMgr::ResetWinningStreak() { player().winningStreak = 0; }

int PkDataMgr::GetPKWinCount() const { return player().pkWinCount; }
void PkDataMgr::UpdatePKResult(bool isWin, Handler<> callBack) {
  // The local counts move only once the report is accepted, with isWin adding 1 or 0 to the wins.
  // The streak is then read from the service again, and callBack runs after that.
  reportMatch(ID::usrId, isWin, [=](bool isKept) {
    if (!isKept) return;
    player().pkWinCount += isWin;
    ++player().pkCount;
    Instance()->GetWinningStreakWeb(callBack);
  });
}

}  // namespace app

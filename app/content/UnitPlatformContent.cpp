/*
 * Tells how often a unit or game may still be played free today, and reads the settings of the
 * story mode. The server's answers give the allowed number and stay in AskedContents while the
 * program runs; what is left of it today is in the Preferences. The content therefore has to be
 * requested before a remaining count means anything. Requests for games and stories start at
 * login, those for units run one after another through InitUnitInfo.
 */
#include "app/content/UnitPlatformContent.h"

#include "app/account/StartStep.h"
#include "app/content/StageManager.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Contents.h"
#include "engine/files.h"

namespace app {

// The date is part of the key, so a new day finds no stored count and begins with the full number.
std::string LimitedExemption::ToKey(const std::string& code) { return DateTime::Now().Text("%Y-%m-%d_") + code; }
// The first call of the day stores defaultCount and later ones ignore it: once 3 is stored, a
// default of 5 takes effect the next day.
int LimitedExemption::GetRemainCount(const std::string& code, int defaultCount) {
  if (!Preferences::has(ToKey(code))) Preferences::set(ToKey(code), defaultCount);
  return Preferences::integer(ToKey(code));
}
// Stops at 0. It does not know the allowed number, so GetRemainCount has to have stored the day's
// count before, as left() sees to.
int LimitedExemption::MinusRemainCount(const std::string& code) {
  const int remaining = std::max(Preferences::integer(ToKey(code)) - 1, 0);
  Preferences::set(ToKey(code), remaining);
  return remaining;
}

// What the server has told of units and games.
struct AskedContents : Singleton<AskedContents> {
  struct UnitContent {
    bool online = false;
    int allowed = 0;
  };
  std::map<int, UnitContent> unitContentDic;
  std::map<std::string, int> gameContentDic;
};
static std::string gameCode(int grade) { return GradeTool::ToGameCode(std::to_string(grade)); }

static int left(const std::string& code, int allowed, int endless, bool useOne) {
  // Unlimited content returns before anything is stored or counted. Otherwise, with 3 allowed and
  // nothing stored yet, looking gives 3 and using one gives 2, the count after this use.
  if (allowed == StageManager::unlimited) return endless;
  const int count = LimitedExemption::GetRemainCount(code, allowed);
  return useOne ? LimitedExemption::MinusRemainCount(code) : count;
}
static int leftOfUnit(int unit, bool useOne) {
  const auto& asked = AskedContents::Instance()->unitContentDic;
  const auto content = asked.find(unit);
  // A unit that was not asked for gives 0 here, before left() could store that 0 as the count of
  // the day.
  if (content == asked.end()) return 0;
  return left("unit" + std::to_string(unit), content->second.allowed, UnitPlatformUnitContent::FREE_MAX, useOne);
}
static int leftOfGame(int grade, bool useOne) {
  const auto& asked = AskedContents::Instance()->gameContentDic;
  const std::string code = gameCode(grade);
  return left(code, asked.contains(code) ? asked.at(code) : 0, UnitPlatformGameContent::FREE_MAX, useOne);
}
int UnitPlatformUnitContent::GetUnitRemainFreeLimtedCount(int unit) { return leftOfUnit(unit, false); }
int UnitPlatformUnitContent::UseUnitRemainFreeLimtedCount(int unit) {
  Log::Info("UnitPlatformUnitContentDEBUG-UseUnitRemainFreeLimtedCount(unit:" + std::to_string(unit) + ")");
  return leftOfUnit(unit, true);
}
int UnitPlatformGameContent::GetGameRemainFreeLimtedCount(int grade) { return leftOfGame(grade, false); }
int UnitPlatformGameContent::UseGameRemainFreeLimtedCount(int grade) {
  Log::Info("UnitPlatformGameContentDEBUG-UseGameRemainFreeLimtedCount(grade:" + std::to_string(grade) + ")");
  return leftOfGame(grade, true);
}

// ---- separate requests ----

static int allowedOfUnit(const UnitData& unit, const std::string& column) {
  int count = 0;
  const Value extra = jsonOf(unit.extra);
  if (const Value& given = extra["freeCount"][1]; given && !readNumber(asText(given), count))
    Log::Error("UnitPlatformUnitContentDEBUG-UnitCode:" + column + "-配置限免次数转化失败");
  // A unit without charge is unlimited whatever freeCount says; a charged one without a freeCount
  // gets 0.
  return unit.charge ? count : StageManager::unlimited;
}

void UnitPlatformUnitContent::GetUnitContent(int unit, Handler<int> complete) {
  // A unit already asked for is answered at once, without a request.
  if (AskedContents::Instance()->unitContentDic.contains(unit)) return complete(leftOfUnit(unit, false));
  GetUnitPlatformGameContentRequest request;
  request.code = "QB_mobileUnit" + std::to_string(unit) + "_column";
  request.showExtra = true;
  WebMgr::GetUnitPlatformUnitContent(request, [=](const GetUnitPlatformUnitContentResponse& reply) {
    // operator[] makes the entry on failure too, with online false and 0 allowed, so the unit then
    // counts as asked.
    AskedContents::UnitContent& content = AskedContents::Instance()->unitContentDic[unit];
    if (!reply.code) content = {true, allowedOfUnit(reply.data, request.code)};
    complete(leftOfUnit(unit, false));
  });
}
void UnitPlatformUnitContent::InitUnitInfo(int unit) {
  // The next unit is requested when the one before has been answered, whether or not it succeeded.
  // MaxOpenUnit itself is not asked for: starting at 1 with a maximum of 4 requests units 1, 2 and
  // 3.
  if (unit < QB::Stage->MaxOpenUnit()) GetUnitContent(unit, [unit](int) { InitUnitInfo(unit + 1); });
}
bool UnitPlatformUnitContent::GetUnitContentOnline(int unit) {
  const auto& asked = AskedContents::Instance()->unitContentDic;
  return asked.contains(unit) && asked.at(unit).online;
}

// The batch and the single request carry the same facts under different keys, so the caller names
// them. A count that is no number becomes 0.
static void takeGame(const ContentData& game, const char* freeKey, const char* countKey) {
  const Value extra = jsonOf(game.extra);
  const bool isFree = StringHelper::Lower(extra[freeKey].text()) == "y";
  AskedContents::Instance()->gameContentDic[game.code] =
      isFree ? StageManager::unlimited : numberOr(asText(extra[countKey]), 0);
}

void UnitPlatformGameContent::RequestAllGameContent(Handler<> complete) {
  constexpr int lastGrade = 150;
  GetUnitPlatformGameContentRequest request;
  request.code = gameCode(1);
  for (int grade = 2; grade <= lastGrade; ++grade) request.code += "," + gameCode(grade);
  WebMgr::GetUnitPlatformGameContentBatch(request, [=](const GetUnitPlatformGameContentBatchResponse& reply) {
    for (const ContentData& game : reply.data) {
      // A failed reply takes over no row, and a row without a code ends the list; complete is
      // called all the same.
      if (reply.code || game.code.empty()) break;
      takeGame(game, "is_mobile_free", "mobile_free_count");
    }
    complete();
  });
}
void UnitPlatformGameContent::Request(int grade, Handler<> complete) {
  GetUnitPlatformGameContentRequest request;
  request.code = gameCode(grade);
  WebMgr::GetUnitPlatformGameContent(request, [=](const GetUnitPlatformGameContentResponse& reply) {
    if (!reply.code) takeGame(reply.data, "is_free", "position");
    complete();
  });
}

static const StartStep games("每天免费的游戏", StartStep::Login, [](Handler<> done) {
  UnitPlatformGameContent::RequestAllGameContent();
  done();  // nobody waits for it
});

// ---- stories ----

static const StartStep stories("故事模式", StartStep::Login,
                               [](Handler<> done) { UnitStoryMgrConfig::Instance()->Init(done); });

// complete is called in all cases, since the login step waits for it. After an error or an empty
// column the settings keep the values they had.
void UnitStoryMgrConfig::Init(Handler<> complete) {
  WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_storymode_column"), [=](const UnitColumnResponse& reply) {
    if (reply.code) Log::Error("访问QB_storymode_column出错");
    else if (!reply.data.groups.empty() && !reply.data.groups[0].materials.empty()) {
      UnitStoryMgrConfig& config = *Instance();
      const Value extra = jsonOf(reply.data.groups[0].materials[0].extra);
      // Without this check a missing field would read as false and overwrite the present value.
      if (extra["story"]) config._isStory = StringHelper::Lower(extra["story"].text()) == "true";
      readNumber(asText(extra["storyStartUnit"]), config._startUnit);
      readNumber(asText(extra["unlockUnitCount"]), config._unlockUnitCount);
    }
    complete();
  });
}

}  // namespace app

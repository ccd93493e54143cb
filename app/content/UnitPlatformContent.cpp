#include "app/content/UnitPlatformContent.h"

#include "app/account/StartStep.h"
#include "app/content/StageManager.h"
#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"
#include "engine/files.h"

namespace app {

std::string LimitedExemption::ToKey(const std::string& code) { return DateTime::Now().Text("%Y%m%d_") + code; }
int LimitedExemption::GetRemainCount(const std::string& code, int defaultCount) {
  if (!Preferences::has(ToKey(code))) Preferences::set(ToKey(code), defaultCount);
  return Preferences::integer(ToKey(code));
}
int LimitedExemption::MinusRemainCount(const std::string& code) {
  const int left = std::max(Preferences::integer(ToKey(code)) - 1, 0);
  Preferences::set(ToKey(code), left);
  return left;
}

static int left(const std::string& code, int allowed, int endless, bool useOne) {
  if (allowed == StageManager::unlimited) return endless;
  const int count = LimitedExemption::GetRemainCount(code, allowed);
  return useOne ? LimitedExemption::MinusRemainCount(code) : count;
}
static int leftOfUnit(int unit, bool useOne) {
  const int allowed = QB::Stage->GetUnitConfigFreeCount(unit);
  return left("unit" + std::to_string(unit), allowed, UnitPlatformUnitContent::FREE_MAX, useOne);
}
static int leftOfGame(int grade, bool useOne) {
  const int allowed = QB::Stage->GetStageConfigFreeCount(grade);
  return left(GradeTool::ToGameCode(std::to_string(grade)), allowed, UnitPlatformGameContent::FREE_MAX, useOne);
}
int UnitPlatformUnitContent::GetUnitRemainFreeLimtedCount(int unit) { return leftOfUnit(unit, false); }
int UnitPlatformUnitContent::UseUnitRemainFreeLimtedCount(int unit) { return leftOfUnit(unit, true); }
int UnitPlatformGameContent::GetGameRemainFreeLimtedCount(int grade) { return leftOfGame(grade, false); }
int UnitPlatformGameContent::UseGameRemainFreeLimtedCount(int grade) { return leftOfGame(grade, true); }

static const StartStep stories("故事模式", StartStep::Login,
                               [](Handler<> done) { UnitStoryMgrConfig::Instance()->Init(done); });

void UnitStoryMgrConfig::Init(Handler<> complete) {
  UnitColumnRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.code = "QB_storymode_column";
  WebMgr::UnitColumnGet(request, [=](const UnitColumnResponse& reply) {
    if (reply.code) Log::Error("访问QB_storymode_column出错");
    else if (!reply.data.groups.empty() && !reply.data.groups[0].materials.empty()) {
      UnitStoryMgrConfig& config = *Instance();
      const Value extra = JsonOf(reply.data.groups[0].materials[0].extra);
      if (extra["story"]) config._isStory = StringHelper::Lower(extra["story"].text()) == "true";
      readNumber(extra["storyStartUnit"].text(), config._startUnit);
      readNumber(extra["unlockUnitCount"].text(), config._unlockUnitCount);
    }
    complete();
  });
}

}  // namespace app

#include "app/gameshell/LessonPrizes.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/data/BuiltinTables.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/GradeTool.h"
#include "app/net/Outbox.h"
#include "engine/lists.h"

namespace app {

static constexpr int firstGift = 51;

static bool isReplay() {
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;
  return mode == GamePlayModeEnum::Review || mode == GamePlayModeEnum::Home;
}

int LessonPrizes::OfLevel(int unit, int level) {
  const Info& player = DataMgr::Instance()->Player;
  const int id = LevelPrizeJsonMgr::Instance()->GetPrizeId(GradeTool::ToGameGrade(unit, level));
  return isReplay() || isAmong(player.medalList, id) || isAmong(player.achievementList, id) ? none : id;
}
int LessonPrizes::OfUnit(int unit) {
  const std::vector<std::string> codes = UnitTaskJsonMgr::Instance()->GetUnitPrize(unit);
  if (isReplay() || codes.empty()) return none;
  const int id = std::atoi(codes.back().c_str());
  const bool isGift = id >= firstGift && PrizeJsonMgr::Instance()->GetTypeById(codes.back()) == "gift";
  return isGift && !isAmong(DataMgr::Instance()->Player.giftList, id) ? id : none;
}

// The player's lists get the prize when it is shown; the service keeps each id once.
static void send(int prize) {
  if (prize == LessonPrizes::none) return;
  const std::string id = std::to_string(prize);
  const std::string type = PrizeJsonMgr::Instance()->GetTypeById(id);
  UF_UpdateAchievementRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = ID::usrId;
  request.lessonLevel = AppConfig::lessonLevel;
  if (type == "medal") request.medalId = id;
  else if (type == "achievement") request.achieveId = id;
  else if (type == "gift") request.giftId = id;
  else return;
  Outbox::Send(WebMgr::UpdateAchievement, request);
}

void LessonPrizes::Earn(int unit, int level, int score) {
  QB::Account->AddUserCoins(ID::usrId, Coins(score), "通关奖励", {});
  send(OfLevel(unit, level));
  if (Curriculum::IsLast(unit, level)) send(OfUnit(unit));
}

}  // namespace app

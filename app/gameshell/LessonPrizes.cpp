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

bool LessonPrizes::IsReplay() {
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;
  return mode == GamePlayModeEnum::Review || mode == GamePlayModeEnum::Home;
}

int LessonPrizes::OfLevel(int unit, int level) {
  const Info& player = DataMgr::Instance()->Player;
  const int id = LevelPrizeJsonMgr::Instance()->GetPrizeId(GradeTool::ToGameGrade(unit, level));
  return IsReplay() || isAmong(player.medalList, id) || isAmong(player.achievementList, id) ? none : id;
}
int LessonPrizes::OfUnit(int unit) {
  const std::vector<std::string> codes = UnitTaskJsonMgr::Instance()->GetUnitPrize(unit);
  if (IsReplay() || codes.empty()) return none;
  const int id = std::atoi(codes.back().c_str());
  const bool isGift = id >= firstGift && PrizeJsonMgr::Instance()->GetTypeById(codes.back()) == "gift";
  return isGift && !isAmong(DataMgr::Instance()->Player.giftList, id) ? id : none;
}

static std::string listOf(const std::vector<int>& owned, int added) {
  std::string ids;
  for (const int id : owned) ids += std::to_string(id) + ",";
  return ids + std::to_string(added);
}
// A service may keep the list as it comes, so the prize brings along those that the child has. The player's own lists
// get it when it is shown.
static void send(int prize) {
  if (prize == LessonPrizes::none) return;
  const Info& player = DataMgr::Instance()->Player;
  const std::string type = PrizeJsonMgr::Instance()->GetTypeById(std::to_string(prize));
  UF_UpdateAchievementRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = ID::usrId;
  request.lessonLevel = AppConfig::lessonLevel;
  if (type == "medal") request.medalId = listOf(player.medalList, prize);
  else if (type == "achievement") request.achieveId = listOf(player.achievementList, prize);
  else if (type == "gift") request.giftId = listOf(player.giftList, prize);
  else return;
  Outbox::Send(WebMgr::UpdateAchievement, request);
}

void LessonPrizes::Earn(int unit, int level, int score) {
  QB::Account->AddUserCoins(ID::usrId, Coins(score), "通关奖励", {});
  send(OfLevel(unit, level));
  if (Curriculum::IsLast(unit, level)) send(OfUnit(unit));
}

}  // namespace app

// What follows a lesson's game: all that it has earned is kept and sent, and only then is its score shown. Without a
// network the child sees the result all the same; what it has earned waits in the outbox.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/data/CacheManager.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/GameRooms.h"
#include "app/gameshell/LessonPrizes.h"
#include "app/gameshell/WinPanel.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Users.h"
#include "app/ui/UIManager.h"

namespace app {

static constexpr int levelS = 5;  // the best of the score levels

// ---- how far the child has come ----

static void countProgress(int unit, int level, bool isFree) {
  StageManager& stage = *QB::Stage;
  const bool isMember = userIsMember(), isLast = Curriculum::IsLast(unit, level);
  if (isFree && !isMember && isLast) stage.UpdateUnLockTodayFree(ID::usrId, unit);
  if (isFree || !isMember) return;
  QB::Account->UpdateUserGrade(ID::usrId, Curriculum::GradeReached(unit, level), {});
  if (isLast) stage.UpdateUnLockToday(ID::usrId, unit);
}

static void countReview() {
  constexpr int mostCounted = 3;  // a day
  QB::Stage->GetTodayReviewUnitTimes(ID::usrId, [userId = ID::usrId](int times) {
    if (times < mostCounted) QB::Stage->UpdateTodayReviewUnitTimes(userId, times + 1, {});
  });
}

// The day's task is done when this was its unit.
static bool endsDayTask(int unit) {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  if (userIsMember()) return user.grade / GradeTool::levels == unit;
  const bool hasFinishedOne = user.freeGrade() >= GradeTool::levels;
  return !QB::Entrance->IsEntrance() && hasFinishedOne && QB::Stage->GetCurrentFreeUnit() == unit;
}

static void endUnit(int unit, bool isFree) {
  if (endsDayTask(unit)) GameRooms::dayTaskIsDone();
  if (DataMgr::Instance()->GamePlayMode != GamePlayModeEnum::DayTask) countReview();
  GameRooms::unitIsOver(unit, isFree);
}

static bool renewStars(UF_UpdateMainDataRequest& letter, const UF_InfoGetResponse& has) {
  return numberOr(letter.extraVale, 0) > numberOr(jsonOf(has.data.extra)[letter.extraKey].text(), 0);
}
static const Outbox::Renewal stars(WebMgr::UpdateMainData, WebMgr::UsrInfoGet, renewStars);

static void tellStars() {
  UF_UpdateMainDataRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = ID::usrId;
  request.extraKey = "starCount";
  request.extraVale = std::to_string(QB::Stage->GetAllStars());
  Outbox::Send(WebMgr::UpdateMainData, request);
}

// ---- the end of a game ----

static bool wasOpenedAlone(const GameBasePanel& game) {  // from outside, for this one game
  const EntranceType entrance = QB::Entrance->GetEntranceInfo().type;
  return !game.isFreeLesson && entrance != EntranceType::Normal && entrance != EntranceType::Unit;
}

// All in one frame, so that no part of it arrives without the others.
static void lessonWon(GameBasePanel& game, const QEMBOStageScoreInfo& info) {
  if (wasOpenedAlone(game)) return;
  const int unit = game.gameUnit, level = game.gameLevel;
  const bool isFree = game.isFreeLesson;
  QB::Cache->CacheStageScore(ID::usrId, unit, level, info);
  if (isFree) QB::Stage->UpdateFreeStageScore(ID::usrId, info, {});
  else QB::Stage->UpdateStageScore(ID::usrId, info, {});
  LessonPrizes::Earn(unit, level, info.score);
  if (!game.onlyScore) countProgress(unit, level, isFree);
  if (info.scoreLevel() == levelS) QB::Stage->UpdateTodaySScoreCount(1, {});
  if (Curriculum::IsLast(unit, level) && !LessonPrizes::IsReplay()) endUnit(unit, isFree);
  tellStars();
}

static void lessonOver(GameBasePanel& game, const QEMBOStageScoreInfo& info) {
  UIManager& ui = *UIManager::Instance();
  const int unit = game.gameUnit, level = game.gameLevel;
  if (wasOpenedAlone(game))
    return ui.PushPanel(UIPanelType::WinSingleGame, false,
                        {WinSingleGamePanel::Param::Create(unit, level, info.score)});
  ui.PushPanel(UIPanelType::Win, false, {WinPanel::Param{unit, level, game.isFreeLesson, info.score, game.onlyScore}});
}

ANNOUNCE(hooks) {
  GameBasePanel::lessonWon = lessonWon;
  GameBasePanel::lessonOver = lessonOver;
}

}  // namespace app

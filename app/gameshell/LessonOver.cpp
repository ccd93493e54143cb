// What follows a lesson's game: its score is kept, sent and shown. Without a network the child sees the result all the
// same; what it has earned waits in the outbox.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/EntranceManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/data/CacheManager.h"
#include "app/data/Curriculum.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/LessonPrizes.h"
#include "app/gameshell/WinPanel.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"

namespace app {

static constexpr double longestPost = 2;  // seconds that a child waits for the server

static void lessonOver(GameBasePanel& game, const QEMBOStageScoreInfo& info) {
  const int unit = game.gameUnit, level = game.gameLevel;
  const bool isFree = game.isFreeLesson, onlyScore = game.onlyScore;
  const EntranceType entrance = QB::Entrance->GetEntranceInfo().type;
  if (!isFree && entrance != EntranceType::Normal && entrance != EntranceType::Unit) {
    UIManager::Instance()->PushPanel(UIPanelType::WinSingleGame, false,
                                     {WinSingleGamePanel::Param::Create(unit, level, info.score)});
    return;
  }
  const auto isShown = std::make_shared<bool>(false);
  const Ref<GameBasePanel> from = game;
  const Handler<> showResult = [=] {
    if (!from || from->ended() || std::exchange(*isShown, true)) return;  // the child has left meanwhile
    UIManager::Instance()->PushPanel(UIPanelType::Win, false,
                                     {WinPanel::Param{unit, level, isFree, info.score, onlyScore}});
  };
  game.after(realSeconds(longestPost), showResult);

  QB::Cache->CacheStageScore(ID::usrId, unit, level, info);
  StageManager& stage = *QB::Stage;
  const Handler<bool> posted = [=](bool) { showResult(); };
  if (isFree) stage.UpdateFreeStageScore(ID::usrId, info, posted);
  else stage.UpdateStageScore(ID::usrId, info, posted);
  LessonPrizes::Earn(unit, level, info.score);
  if (onlyScore) return;

  const bool isMember = userIsMember(), isLast = Curriculum::IsLast(unit, level);
  if (isFree && !isMember && isLast) stage.UpdateUnLockTodayFree(ID::usrId, unit);
  if (isFree || !isMember) return;
  QB::Account->UpdateUserGrade(ID::usrId, Curriculum::GradeReached(unit, level), {});
  if (isLast) stage.UpdateUnLockToday(ID::usrId, unit);
}
ANNOUNCE(hooks) { GameBasePanel::lessonOver = lessonOver; }

}  // namespace app

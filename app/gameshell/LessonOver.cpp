// What follows a lesson's game: the score is kept, sent and shown. Without a network the child sees the result all the
// same, and the score is sent after a later game.
#include "app/core/GameEntry.h"
#include "app/data/CacheManager.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/GameRooms.h"
#include "app/gameshell/GameTool.h"
#include "app/gameshell/WinPanel.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

static constexpr double longestPost = 5;  // seconds that a child waits for the server

// ---- scores that the server has not got yet, on the device ----

struct UnsentScore : Record {
  std::string user;
  bool isFree = false;
  QEMBOStageScoreInfo info;
  FIELDS(Record, user, isFree, info)
};
static const char* const unsentKey = "key_UnsentScores";

static std::vector<UnsentScore> unsent() {
  std::vector<UnsentScore> all;
  const std::string text = Preferences::text(unsentKey);
  if (!text.empty() && !fromJson(all, text)) Log::Error("the list of unsent scores is damaged; it begins anew");
  return all;
}
static void keepUnsent(const std::vector<UnsentScore>& all) { Preferences::set(unsentKey, toJson(all)); }

static void post(const UnsentScore& score, Handler<bool> done) {
  GameRooms::postScore(score.info, score.isFree, [=](bool arrived) {
    if (!arrived) {
      std::vector<UnsentScore> all = unsent();
      all.push_back(score);
      keepUnsent(all);
    }
    done(arrived);
  });
}
static void postUnsent() {
  std::vector<UnsentScore> all = unsent(), mine;
  for (const UnsentScore& score : all)
    if (score.user == GameRooms::userId()) mine.push_back(score);
  if (mine.empty()) return;
  std::erase_if(all, [](const UnsentScore& score) { return score.user == GameRooms::userId(); });
  keepUnsent(all);
  for (const UnsentScore& score : mine) post(score, {});
}

// ---- the end of a lesson's game ----

static void lessonOver(GameBasePanel& game, const QEMBOStageScoreInfo& info) {
  const int unit = game.gameUnit, level = game.gameLevel;
  const bool isFree = game.isFreeLesson, onlyScore = game.onlyScore;
  if (!isFree && GameRooms::entrance() == GameRooms::Game) {
    UIManager::Instance()->PushPanel(UIPanelType::WinSingleGame, false,
                                     {WinSingleGamePanel::Param::Create(unit, level, info.score)});
    return;
  }
  auto shown = std::make_shared<bool>(false);
  const Ref<GameBasePanel> from = game;
  const Handler<> showResult = [=] {
    if (std::exchange(*shown, true) || !from) return;  // left meanwhile
    UIManager::Instance()->PushPanel(UIPanelType::Win, false,
                                     {WinPanel::Param{unit, level, isFree, info.score, onlyScore}});
  };
  GameEntry::Cache->CacheStageScore(GameRooms::userId(), unit, level, info);
  post({{}, GameRooms::userId(), isFree, info}, [=](bool arrived) {
    showResult();
    if (arrived) postUnsent();
  });
  GameTool::Instance()->DelaySeconds(longestPost, showResult);

  if (onlyScore) return;
  const bool isLast = level == GradeTool::levels;
  if (isFree) {
    if (isLast && !GameRooms::isMember()) GameRooms::unlockToday(unit, true);
  } else if (GameRooms::isMember()) {
    GameRooms::raiseGrade(GradeTool::ToGradeFromUnitAndLevel(unit, level));
    if (isLast) GameRooms::unlockToday(unit, false);
  }
}
static const bool told = (GameBasePanel::lessonOver = lessonOver, true);

}  // namespace app

#include "app/report/ScoreDataMgr.h"

#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/data/GameTables.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"

namespace app {

// ---- the score of a game ----

float ScoreDataMgr::CalculateRate(int currect, int error) {
  return currect + error < 1 ? 0 : float(currect) / float(currect + error);
}
float ScoreDataMgr::GetScoreTimeWeight(int time, int stratege) {
  const auto limits = ScoreTimeWeightJsonMgr::Instance()->GetRanges(stratege);
  const auto weights = ScoreTimeWeightJsonMgr::Instance()->GetWeights(stratege);
  for (size_t i = 0; i < limits.size(); ++i)
    if (time <= limits[i]) return weights[i];
  return 0;
}
// Right answers earn up to 80 points. A member earns the rest by being quick; so does a child without any right answer,
// who would otherwise stand there with nothing.
int ScoreDataMgr::CalculateScore(float rate, int time, int unit, int level) {
  rate = std::clamp(rate, 0.f, 1.f);
  float value = rate * 80;
  if (rate == 0 || GameEntry::Auth->GetAuthInfo(ID::usrId).isOrdered())
    value += GetScoreTimeWeight(time, GameScoreTypeJsonMgr::Instance()->GetScoreStrategy(unit, level)) * 20;
  return std::clamp(int(value), 0, 100);
}

// ---- the child's scores ----

static std::vector<ScoresStatis> levelsOf(int unit) {
  const std::vector<ScoresStatis>& all = DataMgr::Instance()->Player.scoresStatisList;
  const size_t first = size_t(GradeTool::ToGradeFromUnitAndLevel(unit, 1)) - 1;
  if (first + GradeTool::levels > all.size()) return {};
  return {all.begin() + long(first), all.begin() + long(first) + GradeTool::levels};
}
static std::vector<ScoresStatis> reported(int unit) {
  if (DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::DayTask) return levelsOf(unit);
  std::vector<ScoresStatis> scores;
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability)
    scores.push_back(DataMgr::Instance()->GetUnitScore(ScoreTypeEnum(ability)));
  return scores;
}
static int sum(const std::vector<ScoresStatis>& scores, int ScoresStatis::*what) {
  int all = 0;
  for (const ScoresStatis& score : scores) all += score.*what;
  return all;
}
static int countTop(const std::vector<ScoresStatis>& scores) {
  return int(std::count_if(scores.begin(), scores.end(), [](const ScoresStatis& one) { return one.score > 94; }));
}

int ScoreDataMgr::GetScoreUnitAvg(int unit) { return sum(levelsOf(unit), &ScoresStatis::score) / GradeTool::levels; }
int ScoreDataMgr::LearnTime(int unit) { return sum(levelsOf(unit), &ScoresStatis::time); }
float ScoreDataMgr::currectRate(int unit) {
  return CalculateRate(sum(levelsOf(unit), &ScoresStatis::currectCount),
                       sum(levelsOf(unit), &ScoresStatis::errorCount));
}
int ScoreDataMgr::GetConfigStars(int unit) { return StageManager::GetConfigStars(unit); }
bool ScoreDataMgr::IsExistSLvByUnit(int unit) { return countTop(reported(unit)) > 0; }
bool ScoreDataMgr::IsAllSlvByUnit(int unit) { return countTop(reported(unit)) == GradeTool::levels; }
int ScoreDataMgr::LearnTimeReport(int unit) { return sum(reported(unit), &ScoresStatis::time); }

static ScoresStatis statisOf(const QEMBOStageScoreInfo& info) {
  return {{}, info.scoreType, info.unit, info.stage, info.time, info.correctCount, info.errorCount, info.score};
}
void ScoreDataMgr::Keep(const QEMBOStageScoreInfo& info) {
  const size_t grade = size_t(GradeTool::ToGradeFromUnitAndLevel(info.unit, info.stage));
  std::vector<ScoresStatis>& all = DataMgr::Instance()->Player.scoresStatisList;
  if (DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::DayTask && grade <= all.size())
    all[grade - 1] = statisOf(info);
  DataMgr::Instance()->AddUnitScoreDic(info.scoreType, statisOf(info));
}

static const bool told = [] {
  GameRooms::calculateScore = ScoreDataMgr::CalculateScore;
  GameRooms::unitAverage = ScoreDataMgr::GetScoreUnitAvg;
  StageManager::ScoreUpdated = ScoreDataMgr::Keep;
  return true;
}();

}  // namespace app

/*
 * Turns right answers, errors and time into scores and sums them up by level, unit, ability or
 * whole course. One source is the player's list of level scores, the other the scores by ability
 * of the unit being reported; the last section chooses between them by play mode. Some figures use
 * the stored score and others compute it anew under the present membership, so the two can differ
 * for the same level. The hooks at the end connect the scoring to the game rooms and let
 * StageManager hand over each new score through Keep.
 */
#include "app/report/ScoreDataMgr.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/data/Curriculum.h"
#include "app/data/GameTables.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"

namespace app {

// ---- the score of a game ----

float ScoreDataMgr::CalculateRate(int currect, int error) {
  // Without an answer the rate is 0, which avoids dividing by zero.
  return currect + error < 1 ? 0 : float(currect) / float(currect + error);
}
float ScoreDataMgr::GetScoreTimeWeight(int time, int stratege) {
  const auto limits = ScoreTimeWeightJsonMgr::Instance()->GetRanges(stratege);
  const auto weights = ScoreTimeWeightJsonMgr::Instance()->GetWeights(stratege);
  // The first limit that is not exceeded decides, so the limits must rise, and each needs a weight
  // at the same place. Slower than the last limit earns 0.
  for (size_t i = 0; i < limits.size(); ++i)
    if (time <= limits[i]) return weights[i];
  return 0;
}
// Right answers earn up to 80 points. A member earns the rest by being quick; so does a child without any right answer,
// who would otherwise stand there with nothing.
int ScoreDataMgr::CalculateScore(float rate, int time, int unit, int level) {
  rate = std::clamp(rate, 0.f, 1.f);
  float value = rate * 80;
  // With 3 of 4 right a guest gets 60; a member with a weight of 0.5 gets 10 more, 70. The
  // fraction is cut off below, so 2 of 3 right gives 53.
  if (rate == 0 || userIsMember())
    value += GetScoreTimeWeight(time, GameScoreTypeJsonMgr::Instance()->GetScoreStrategy(unit, level)) * 20;
  return std::clamp(int(value), 0, 100);
}

// ---- the child's scores ----

using Scores = std::vector<ScoresStatis>;

static Scores placesOf(int unit) {  // five, with a game or without
  const Scores& all = DataMgr::Instance()->Player.scoresStatisList;
  const size_t first = size_t(GradeTool::ToGradeFromUnitAndLevel(unit, 1)) - 1;
  // A unit beyond the stored list yields five blank entries, so callers can index without
  // checking.
  if (first + GradeTool::levels > all.size()) return Scores(GradeTool::levels);
  return {all.begin() + long(first), all.begin() + long(first) + GradeTool::levels};
}
// Leaves out the places without a game, which would otherwise lower averages and keep a unit from
// ever being finished.
static Scores levelsOf(int unit) {
  const Scores places = placesOf(unit);
  Scores levels;
  for (const int level : Curriculum::Levels(unit)) levels.push_back(places[size_t(level - 1)]);
  return levels;
}
static Scores played() {
  Scores scores = DataMgr::Instance()->Player.scoresStatisList;
  // A time below 1 second marks a level that was not played.
  std::erase_if(scores, [](const ScoresStatis& one) { return one.time < 1; });
  return scores;
}
static Scores reported() {
  Scores scores;
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability)
    scores.push_back(DataMgr::Instance()->GetUnitScore(ScoreTypeEnum(ability)));
  return scores;
}

static int sum(const Scores& scores, int ScoresStatis::*what) {
  int all = 0;
  for (const ScoresStatis& score : scores) all += score.*what;
  return all;
}
static float rateOf(const Scores& scores) {
  // Pools the answers instead of averaging rates: 3 of 3 and 3 of 6 make 6 of 9, about 0.67, not
  // 0.75.
  return ScoreDataMgr::CalculateRate(sum(scores, &ScoresStatis::currectCount), sum(scores, &ScoresStatis::errorCount));
}
// Works from the stored counts and time, so the result follows the membership of this moment.
static int scoreNow(const ScoresStatis& of) {  // a level that was never played has none
  return of.time < 1 ? 0 : ScoreDataMgr::CalculateScore(rateOf({of}), of.time, of.unit, of.level);
}
static int averageOf(const Scores& scores, int ScoresStatis::*what) {
  // Whole numbers only: 85 and 90 average to 87.
  return scores.empty() ? 0 : sum(scores, what) / int(scores.size());
}
// Takes a copy, so the player's list keeps its stored scores.
static Scores asNow(Scores scores) {
  for (ScoresStatis& score : scores) score.score = scoreNow(score);
  return scores;
}

ScoresStatis ScoreDataMgr::Of(int unit, int level) {
  // The level is held between 1 and 5, so a 0 reads the first.
  return placesOf(unit)[size_t(std::clamp(level, 1, GradeTool::levels)) - 1];
}
int ScoreDataMgr::GetScoreUnitLevel(int unit, int level) { return scoreNow(Of(unit, level)); }
int ScoreDataMgr::GetScoreByUnitAndType(int unit, ScoreTypeEnum scoreType) {
  int score = 0;
  // If two played levels train the same ability, the later one counts. An ability that was not
  // played gives 0.
  for (const ScoresStatis& level : levelsOf(unit))
    if (level.scoreType == scoreType && level.time > 0) score = level.score;
  return score;
}
std::vector<int> ScoreDataMgr::GetScoreList(int unit) {
  std::vector<int> scores;
  for (int ability = 0; ability < countOf<ScoreTypeEnum>(); ++ability)
    scores.push_back(GetScoreByUnitAndType(unit, ScoreTypeEnum(ability)));
  return scores;
}
std::vector<int> ScoreDataMgr::GetScoreLevelList(int unit) {
  std::vector<int> levels = GetScoreList(unit);
  for (int& score : levels) score = ScoreTool::ToScoreLevelByScore(score);
  return levels;
}

int ScoreDataMgr::GetScoreUnitAvg(int unit) { return averageOf(levelsOf(unit), &ScoresStatis::score); }
// Computes the scores anew, unlike the average above, which takes them as stored.
int ScoreDataMgr::GetScoreUnit(int unit) { return sum(asNow(levelsOf(unit)), &ScoresStatis::score); }
int ScoreDataMgr::GetCurrectCountUnit(int unit) { return sum(levelsOf(unit), &ScoresStatis::currectCount); }
// A unit below 1 asks for the rate over everything played.
float ScoreDataMgr::currectRate(int unit) { return rateOf(unit < 1 ? played() : levelsOf(unit)); }
int ScoreDataMgr::LearnTime(int unit) { return sum(levelsOf(unit), &ScoresStatis::time); }
bool ScoreDataMgr::CheckFinishUnit(int unit) {
  const Scores levels = levelsOf(unit);
  // all_of is true for an empty list, so a unit without games has to be ruled out first.
  return !levels.empty() &&
         std::all_of(levels.begin(), levels.end(), [](const ScoresStatis& one) { return one.time > 0; });
}
int ScoreDataMgr::GetConfigStars(int unit) { return StageManager::GetConfigStars(unit); }

int ScoreDataMgr::GetScoreAvg() {
  Scores scores = asNow(played());
  // Levels that now score 0 are dropped and do not pull the average down.
  std::erase_if(scores, [](const ScoresStatis& one) { return one.score < 1; });
  return averageOf(scores, &ScoresStatis::score);
}
int ScoreDataMgr::GetScoreByType(ScoreTypeEnum scoreType) {
  Scores scores = played();
  std::erase_if(scores, [=](const ScoresStatis& one) { return one.scoreType != scoreType; });
  return averageOf(scores, &ScoresStatis::score);
}
float ScoreDataMgr::LearnTimePer() {
  constexpr int questions = 3;  // of a level
  const Scores scores = played();
  // Both sides are whole numbers, so the fraction is lost before the conversion: 100 seconds over
  // 2 levels give 100 / 6 = 16.
  return scores.empty() ? 0 : float(sum(scores, &ScoresStatis::time) / (questions * int(scores.size())));
}
int ScoreDataMgr::GetFinishUnit() {
  int finished = 0;
  for (int unit = 1; unit <= Info::MAX_UNIT; ++unit) finished += CheckFinishUnit(unit);
  return finished;
}

// ---- the unit that is being reported ----

static bool isDayTask() { return DataMgr::Instance()->GamePlayMode == GamePlayModeEnum::DayTask; }
// Counts scores from 95 up. In the task of the day they come from the player's list, computed
// anew; otherwise from the reported unit as stored, where the unit number plays no part.
static int countTop(int unit) {
  const Scores scores = isDayTask() ? asNow(levelsOf(unit)) : reported();
  return int(std::count_if(scores.begin(), scores.end(), [](const ScoresStatis& one) { return one.score > 94; }));
}
bool ScoreDataMgr::IsExistSLvByUnit(int unit) { return countTop(unit) > 0; }
bool ScoreDataMgr::IsAllSlvByUnit(int unit) {
  // The first condition keeps a unit without levels from passing as 0 == 0.
  return IsExistSLvByUnit(unit) && countTop(unit) == std::ssize(Curriculum::Levels(unit));
}
int ScoreDataMgr::LearnTimeReport(int unit) {
  return isDayTask() ? LearnTime(unit) : sum(reported(), &ScoresStatis::time);
}
int ScoreDataMgr::GetAllScoreUnit() { return sum(reported(), &ScoresStatis::score); }
int ScoreDataMgr::GetCurrectCountUnit() { return sum(reported(), &ScoresStatis::currectCount); }
float ScoreDataMgr::currectRateUnit() { return rateOf(reported()); }

void ScoreDataMgr::Keep(const QEMBOStageScoreInfo& info) {
  // Only the task of the day changes the player's list. A game played from the review page reaches
  // just the scores of the reported unit.
  if (isDayTask()) DataMgr::Instance()->Player.SetScore(ScoresStatis::Of(info));
  DataMgr::Instance()->AddUnitScoreDic(info.scoreType, ScoresStatis::Of(info));
}

// The game rooms and StageManager call these through hooks, so they need not know this class.
ANNOUNCE(hooks) {
  GameRooms::calculateScore = ScoreDataMgr::CalculateScore;
  GameRooms::dayTaskBegins = [] { QB::Stage->SetDayTaskStart(ID::usrId); };
  GameRooms::dayTaskIsDone = [] { QB::Stage->SetDayTaskFinish(ID::usrId); };
  StageManager::ScoreUpdated = ScoreDataMgr::Keep;
}

}  // namespace app

// How well the child did one level, and which ability the level trains.
#pragma once
#include "app/core/NamedEnum.h"
#include "engine/fields.h"
#include "service/Course.h"

namespace app {
using namespace eng;

NAMED_ENUM(ScoreTypeEnum, Logic, Memory, Observe, Judge, Math)
inline std::string Description(ScoreTypeEnum ability) { return nameAt("逻辑,记忆,观察,判断,数学", int(ability)); }

struct ScoreTool {
  enum Level { D = 1, C, B, A, S };
  static int ToScoreLevelByScore(int score) {
    return score > 94 ? 5 : score > 79 ? 4 : score > 59 ? 3 : score > 29 ? 2 : 1;
  }
  static int GetUnitStars(int score) { return score > 90 ? 3 : score > 69 ? 2 : score > 29 ? 1 : 0; }
};

struct QEMBOStageScoreInfo : Record {
  ScoreTypeEnum scoreType = {};
  int unit = 0, stage = 0, index = 0;
  bool isPass = false;
  int time = 0, correctCount = 0, errorCount = 0, score = 0, level = 0;
  FIELDS(Record, scoreType, unit, stage, index, isPass, time, correctCount, errorCount, score, level)
  int star() const { return ScoreTool::GetUnitStars(score); }
  int scoreLevel() const { return ScoreTool::ToScoreLevelByScore(score); }
};

struct QEMBOUnitScoreInfo {  // the sum of a unit, or of several
  int unit = 0, totalTime = 0, avgTime = 0, correctCount = 0, errorCount = 0;
  float correctPercent = 0;  // 0 to 1
  int totalScore = 0, avgScore = 0;
  int levels = levelsOfAUnit;                               // of the unit that have a game; at least 1
  int played = 0, levelsOfS = 0;                            // of these
  std::vector<std::pair<ScoreTypeEnum, int>> abilityScore;  // in the order in which they were first added

  void AddScore(ScoreTypeEnum type, int score) {  // the ability's last level counts
    for (auto& [ability, old] : abilityScore)
      if (ability == type) {
        old = score;
        return;
      }
    abilityScore.emplace_back(type, score);
  }
  void AddLevel(const QEMBOStageScoreInfo& level) {
    ++played;
    levelsOfS += level.scoreLevel() == ScoreTool::S;
    AddScore(level.scoreType, level.score);
    totalScore += level.score;
    totalTime += level.time;
    correctCount += level.correctCount;
    errorCount += level.errorCount;
    if (const int answers = correctCount + errorCount; answers > 0)
      correctPercent = float(correctCount) / float(answers);
  }
  std::vector<std::pair<ScoreTypeEnum, int>> abilityScoreLevel() const {
    auto levels = abilityScore;
    for (auto& [ability, score] : levels) score = ScoreTool::ToScoreLevelByScore(score);
    return levels;
  }
  int star() const { return ScoreTool::GetUnitStars(totalScore / levels); }  // a level not played counts as 0
  int scoreLevel() const { return ScoreTool::ToScoreLevelByScore(totalScore / levels); }
};

}  // namespace app

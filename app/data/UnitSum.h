// A unit's sum over the levels that were played.
#pragma once
#include <algorithm>

#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/data/QEMBOStageScoreInfo.h"

namespace app {

template <class ScoreOf>  // points to a level's score, or is null
QEMBOUnitScoreInfo sumOfUnit(int unit, const ScoreOf& scoreOf) {
  QEMBOUnitScoreInfo sum;
  sum.unit = unit;
  sum.levels = std::max(int(Curriculum::Levels(unit).size()), 1);
  for (int level = 1; level <= GradeTool::levels; ++level)
    if (const QEMBOStageScoreInfo* score = scoreOf(level)) sum.AddLevel(*score);
  sum.avgScore = sum.totalScore / std::max(sum.played, 1);
  sum.avgTime = sum.totalTime / std::max(sum.correctCount + sum.errorCount, 1);
  return sum;
}

}  // namespace app

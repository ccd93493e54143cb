// Turns right and wrong answers into a score, and answers what win pages and reports ask about the child's scores.
// ScoreTool, which makes levels and stars of a score, stands beside QEMBOStageScoreInfo.
#pragma once
#include "app/data/DataMgr.h"

namespace app {

struct ScoreDataMgr {
  static float CalculateRate(int currect, int error);
  static int CalculateScore(float rate, int time, int unit, int level);  // 0 to 100
  static float GetScoreTimeWeight(int time, int stratege);

  static int GetScoreUnitAvg(int unit);
  static int LearnTime(int unit);  // seconds
  static float currectRate(int unit);
  static int GetConfigStars(int unit);  // needed to open the unit; 0: none

  // In the day's task of the unit's levels, otherwise of the unit that is being reported.
  static bool IsExistSLvByUnit(int unit);
  static bool IsAllSlvByUnit(int unit);
  static int LearnTimeReport(int unit);

  static void Keep(const QEMBOStageScoreInfo& info);  // a level was played
};

}  // namespace app

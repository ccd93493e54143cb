// Turns right and wrong answers into a score, and answers what win pages and reports ask about the child's scores.
// ScoreTool, which makes levels and stars of a score, stands beside QEMBOStageScoreInfo.
//
// A level's stored score is the one its child saw. Its score now follows the membership, which makes quickness count.
#pragma once
#include "app/data/DataMgr.h"

namespace app {

struct ScoreDataMgr {
  static float CalculateRate(int currect, int error);
  static int CalculateScore(float rate, int time, int unit, int level);  // 0 to 100
  static float GetScoreTimeWeight(int time, int stratege);

  // ---- a level ----
  static int GetScoreUnitLevel(int unit, int level);                    // now; 0: not played
  static int GetScoreByUnitAndType(int unit, ScoreTypeEnum scoreType);  // the ability's last level
  static std::vector<int> GetScoreList(int unit);                       // so, of all abilities

  // ---- a unit ----
  static int GetScoreUnitAvg(int unit);  // stored
  static int GetUnitStars(int unit) { return ScoreTool::GetUnitStars(GetScoreUnitAvg(unit)); }
  static float currectRate(int unit);  // below 1: of all units
  static int LearnTime(int unit);      // seconds
  static bool CheckFinishUnit(int unit);
  static int GetConfigStars(int unit);  // needed to open the unit; 0: none

  // ---- the course ----
  static int GetScoreAvg();                            // of the levels played, as they count now
  static int GetScoreByType(ScoreTypeEnum scoreType);  // stored
  static float LearnTimePer();                         // seconds a question
  static int GetFinishUnit();

  // ---- the unit that is being reported; in the day's task the unit itself ----
  static bool IsExistSLvByUnit(int unit);
  static bool IsAllSlvByUnit(int unit);
  static int LearnTimeReport(int unit);
  static int GetAllScoreUnit();

  static void Keep(const QEMBOStageScoreInfo& info);  // a level was played

  // ---- for others: nothing in the app calls these ----
  static int GetUnitLevelSocre(int unit, int level) { return Of(unit, level).score; }  // stored
  static int GetCurrectCountUnitLevel(int unit, int level) { return Of(unit, level).currectCount; }
  static std::vector<int> GetScoreLevelList(int unit);
  static int GetScoreUnit(int unit);  // now, the sum
  static int GetCurrectCountUnit(int unit);
  static float LeanTimePerQuestion(int unit) { return float(LearnTimeReport(unit)) / 15; }
  static int GetCurrectCountUnit();
  static float currectRateUnit();

 private:
  static ScoresStatis Of(int unit, int level);
};

}  // namespace app

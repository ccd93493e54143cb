// Progress counted in levels: along the course, and in the runs in which a child plays units again.
#pragma once
#include "app/account/AccountManager.h"
#include "app/core/Singletons.h"
#include "app/data/GradeTool.h"

namespace app {

struct GradeDataMgr : Singleton<GradeDataMgr> {
  static constexpr int UNIT_MAX = Info::MAX_UNIT, GRADE_MAX = UNIT_MAX * GradeTool::levels;

  // ---- the course ----
  static int FilterGrade(int grade) { return std::clamp(grade, 0, GRADE_MAX); }
  static int Grade() { return FilterGrade(QB::Account->GetUserInfo().grade); }
  static int GetChallengeGrade() { return FilterGrade(Grade() + 1); }  // the next one
  static void AddGrade(Handler<> callBack);                            // only when the server has it, or at the end
  static int GetFinishUnit() { return Grade() / GradeTool::levels; }
  static bool CheckFinishLessonTask(int unit) { return Grade() > (unit < 13 ? 59 : unit < 25 ? 119 : 149); }

  // The first unit of the unit's age step; 0 for the first six units.
  static int GetUnitStepByUnit(int unit) { return unit < 7 ? 0 : std::min((unit - 1) / 6 * 6 + 1, 31); }
  static int GetStageIndexFormUnit(int unit) { return (unit - 1) / 12 + 1; }  // twelve units each
  static StageTypeEnum GetStageFormUnit(int unit) {
    return StageTypeEnum(std::clamp(GetStageIndexFormUnit(unit), 1, 3));
  }

  // ---- the free trial ----
  bool hasTrialed = false;    // it was begun
  int getReviewFreeUnit = 0;  // the unit of it that is played again
  void deletFreeTrialData() {
    hasTrialed = false;
    getReviewFreeUnit = 0;
  }

  // ---- a review ----
  int reviewGrade = 0;  // reached

  // ---- a challenge, which begins at a unit ----
  int clgGrade = 0;  // reached
  void SetClgUnit(int unit) { clgGrade = (std::max(unit, 1) - 1) * GradeTool::levels; }
  void AddClgGrade() { ++clgGrade; }
  int ClgUnit() const { return GradeTool::ToUnitByGrade(clgGrade); }
  int ChallengeClgGrade() const { return clgGrade + 1; }  // next
  int ChallengeClgUnit() const { return GradeTool::ToUnitByGrade(clgGrade + 1); }
  int ChallengeClgLevel() const { return GradeTool::ToLevelByGrade(clgGrade + 1); }
  bool CheckChallengeUnit(int unit) const { return ChallengeClgUnit() >= unit; }

  // ---- for others: nothing in the app calls these ----
  static int GradeChallenge() { return std::min(Grade() + 1, 180); }  // the next one, at most the last of unit 36
  static bool IsFinsihAllUnit() { return GetFinishUnit() >= UNIT_MAX; }
  static bool GetFinishAllOrdedLesson();  // all that the family has bought
  static bool IsHaveScore();              // some unit before the last open one was played to its end
  void AddReviewGrade() { ++reviewGrade; }
  int CurrentReviewLevel() const { return GradeTool::ToLevelByGrade(reviewGrade); }
  int ChallengeRevewiGrade() const { return reviewGrade + 1; }
  int ChallengeReviewLevel() const { return GradeTool::ToLevelByGrade(reviewGrade + 1); }
  int ClgLevel() const { return GradeTool::ToLevelByGrade(clgGrade); }
};

}  // namespace app

// Progress along the course, counted in levels, and the challenge run, in which a child plays units again for fun.
#pragma once
#include "app/account/AccountManager.h"
#include "app/core/Singletons.h"
#include "app/data/GradeTool.h"

namespace app {

struct GradeDataMgr : Singleton<GradeDataMgr> {
  static constexpr int UNIT_MAX = Info::MAX_UNIT, GRADE_MAX = UNIT_MAX * GradeTool::levels;
  int clgGrade = 0;  // reached in the challenge run

  static int Grade() { return std::clamp(GameEntry::Account->GetUserInfo().grade, 0, GRADE_MAX); }
  static int GetChallengeGrade() { return std::min(Grade() + 1, GRADE_MAX); }  // the next one of the course

  void SetClgUnit(int unit) { clgGrade = (std::max(unit, 1) - 1) * GradeTool::levels; }  // a run begins there
  int ChallengeClgGrade() const { return clgGrade + 1; }
  int ChallengeClgUnit() const { return GradeTool::ToUnitByGrade(clgGrade + 1); }

  // The first unit of the unit's age step; 0 for the first six units.
  static int GetUnitStepByUnit(int unit) { return unit < 7 ? 0 : std::min((unit - 1) / 6 * 6 + 1, 31); }
};

}  // namespace app

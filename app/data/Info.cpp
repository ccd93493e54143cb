/*
 * Maps age groups to the servers' codes and back, and builds and updates the list that holds one
 * result for each level of the course.
 */
#include "app/data/Info.h"

#include "app/data/GradeTool.h"

namespace app {

static constexpr const char* codes = "UnKnow,primary,middle,senior,aligenie_child";
std::string codeOf(QEMBOAgeGroup group) { return nameAt(codes, int(group)); }
QEMBOAgeGroup ageGroupOf(const std::string& code) { return QEMBOAgeGroup(std::max(indexOf(codes, code), 0)); }

ScoresStatis ScoresStatis::Of(const QEMBOStageScoreInfo& info) {
  return {{}, info.scoreType, info.unit, info.stage, info.time, info.correctCount, info.errorCount, info.score};
}
void Info::SetScore(const ScoresStatis& score) {
  const size_t grade = size_t(GradeTool::ToGradeFromUnitAndLevel(score.unit, score.level));
  // Grades count from 1 and the list from 0: grade 7 lands at index 6, and a grade past the end is
  // dropped.
  if (grade <= scoresStatisList.size()) scoresStatisList[grade - 1] = score;
}
std::vector<ScoresStatis> Info::NoScores() {
  using enum ScoreTypeEnum;
  constexpr ScoreTypeEnum abilities[] = {Judge, Logic, Math, Memory, Observe};  // of levels 1 to 5
  std::vector<ScoresStatis> scores(MAX_UNIT * GradeTool::levels);
  // Levels of one unit lie side by side, so the remainder picks the ability.
  for (size_t i = 0; i < scores.size(); ++i) scores[i].scoreType = abilities[i % GradeTool::levels];
  return scores;
}

}  // namespace app

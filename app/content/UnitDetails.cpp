/*
 * Puts together the card of a unit from several tables and from bundle names built out of its
 * number, and looks up the learning targets for parents. Scores and the mask, lock and free marks
 * stay at their defaults.
 */
#include "app/content/UnitDetails.h"

#include "app/core/StringHelper.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GameTables.h"

namespace app {

static std::string withLineBreaks(std::string text) {  // the tables write them as "\n"
  // Each pass takes out one backslash and adds none, so the loop ends.
  for (size_t at; (at = text.find("\\n")) != text.npos;) text.replace(at, 2, "\n");
  return text;
}

QEMBOUnitDetail GetUnitDetail(int unit) {
  const ReviewUnitJsonMgr& names = *ReviewUnitJsonMgr::Instance();
  const std::string number = std::to_string(unit);
  QEMBOUnitDetail detail;
  detail.unit = unit;
  detail.title = names.GetUnitName(unit);
  detail.introduce = withLineBreaks(names.GetUnitIntroduce(unit));
  detail.bgABName = "plot_scene" + number;
  detail.introduceVoiceABName = "unitIntroduce" + number;
  detail.prizeList = UnitTaskJsonMgr::Instance()->GetUnitPrize(unit);
  for (int level = 1; level <= GradeTool::levels; ++level) {
    QEMBOStageDetail& stage = detail.stages.emplace_back();
    stage.grade = GradeTool::ToGradeFromUnitAndLevel(unit, level);
    stage.stage = level;
    stage.scoreType = GameScoreTypeJsonMgr::Instance()->GetScoreType(unit, level);
    stage.name = names.GetLevelName(unit, level);
    stage.bgABName = "reviewlv" + number + "_" + std::to_string(level);
  }
  const std::string abilities = AbilityJsonMgr::Instance()->GetAbilityStr(unit);
  const size_t heading = abilities.find(';');
  // The text before the first ';' is left out; without a ';' there are no descriptions.
  if (heading != abilities.npos) detail.abilityDescs = StringHelper::Split(abilities.substr(heading), ';');
  return detail;
}

QEMBOStageDetail GetStageDetail(int unit, int stage) {
  // Level 1 has index 0; the check keeps 0 and levels past the last from reaching the index.
  if (stage < 1 || stage > GradeTool::levels) return {};
  return GetUnitDetail(unit).stages[size_t(stage) - 1];
}

struct UnitTargets : Record {
  std::string unit, targets;
  FIELDS(Record, unit, targets)
};
struct UnitTargetsJsonMgr : BaseJson<UnitTargetsJsonMgr, UnitTargets> {
  UnitTargetsJsonMgr() : BaseJson("UnitTargets") {}
};
std::string getUnitTargets(int unit) {  // the table has 36 units; those after them begin anew
  const std::vector<UnitTargets>& all = UnitTargetsJsonMgr::Instance()->JsonList();
  // With 36 rows, unit 37 gives (37 - 1) % 36 = 0, the first row. max turns 0 and negative units
  // into 1, and the empty check avoids a remainder by zero.
  return all.empty() ? "" : all[size_t(std::max(unit, 1) - 1) % all.size()].targets;
}

}  // namespace app

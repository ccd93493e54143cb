/*
 * Answers which units and levels can be played, working from a table that lists just the
 * exceptions. Everything rests on HasGame: Levels filters by it, and the steps to the next level
 * or unit build on Levels.
 */
#include "app/data/Curriculum.h"

#include "app/core/BaseJson.h"
#include "app/data/GradeTool.h"

namespace app {
namespace {

struct LevelRow : Record {
  int unit = 0, level = 0;
  FIELDS(Record, unit, level)
};
struct LevelsToCome : BaseJson<LevelsToCome, LevelRow> {
  LevelsToCome() : BaseJson("LevelsToCome") {}
};

}  // namespace

bool Curriculum::HasGame(int unit, int level) {
  const auto isIt = [=](const LevelRow& row) { return row.unit == unit && row.level == level; };
  return std::ranges::none_of(LevelsToCome::Instance()->JsonList(), isIt);
}

std::vector<int> Curriculum::Levels(int unit) {
  std::vector<int> levels;
  for (int level = 1; level <= GradeTool::levels; ++level)
    if (HasGame(unit, level)) levels.push_back(level);
  return levels;
}

int Curriculum::LevelAfter(int unit, int level) {
  for (const int other : Levels(unit))
    if (other > level) return other;
  return 0;
}

int Curriculum::UnitAfter(int unit) {
  // Ends because units beyond the finite table have all their levels.
  int next = unit + 1;
  while (Levels(next).empty()) ++next;
  return next;
}

int Curriculum::UnitsUpTo(int unit) {
  int count = 0;
  for (int one = UnitAfter(0); one <= unit; one = UnitAfter(one)) ++count;
  return count;
}

int Curriculum::GradeReached(int unit, int level) {
  // If only levels 2 and 4 have games, playing 4 counts as GradeTool::levels, while 2 stays 2.
  return GradeTool::ToGradeFromUnitAndLevel(unit, IsLast(unit, level) ? GradeTool::levels : level);
}

}  // namespace app

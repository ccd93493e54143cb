// Which levels of the course have a game. A few have none yet (`soon` in assets/tables/levels.lua): lists promise them,
// and whatever leads through the course or sums it up passes over them.
//
//   for (const int level : Curriculum::Levels(39)) ...      // 2 and 4
#pragma once
#include <vector>

namespace app {

struct Curriculum {
  static constexpr const char* promise = "即将开放，敬请期待";  // for whoever asks for such a level

  static bool HasGame(int unit, int level);    // also true beyond the course, as of a challenge
  static std::vector<int> Levels(int unit);    // those with a game
  static int LevelAfter(int unit, int level);  // the next with a game, after 0 the first; 0: there is none
  static bool IsLast(int unit, int level) { return LevelAfter(unit, level) == 0; }
  static int UnitAfter(int unit);                // the next with a game
  static int UnitsUpTo(int unit);                // how many of them have one
  static int GradeReached(int unit, int level);  // by playing it: a unit's last game finishes the unit
};

}  // namespace app

// In a battle a potion shows something, but in a few games.
#include <set>

#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/GameHost.h"

namespace app {

TEST(Potion, Helps) {
  const std::set<std::string> withoutHint{"T3L5", "T5L5", "T6L3"};
  constexpr double untilHelped = 45;  // seconds
  constexpr int lastUnit = 6;         // what every child comes by
  for (int grade = 1; grade <= lastUnit * GradeTool::levels; ++grade) {
    const int unit = GradeTool::ToUnitByGrade(grade), level = GradeTool::ToLevelByGrade(grade);
    if (!Curriculum::HasGame(unit, level) || !GameHost::Exists(unit, level)) continue;
    const std::string game = "T" + std::to_string(unit) + "L" + std::to_string(level);
    GamePlayer play(game, {.pkIndex = 1, .listens = true});
    PkQuestionMgr& battle = *PkQuestionMgr::Instance();  // of this game's world
    battle.isNeedTips = true;
    battle.hasHelped = false;
    play.until(untilHelped, [&] { return play.over() || battle.hasHelped; });
    EXPECT_EQ(battle.hasHelped, !withoutHint.contains(game)) << game;
  }
}

}  // namespace app

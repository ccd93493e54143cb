// Slow children climb the tower, too: its clock gives them the time that its floors take.
#include "app/data/GradeTool.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/LessonGame.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/value.h"

namespace app {

struct Climber {
  double pause;  // seconds before each touch
  int errsEach;  // of so many answers one
};

// Seconds from the first question to the end.
static double timeFor(const std::string& game, Climber climber) {
  GamePlayer play(game, {.listens = true});
  const auto& lesson = dynamic_cast<const LessonGame&>(*play.game);
  double began = 0;
  play.eachFrame = [&, usual = play.eachFrame] {
    if (usual) usual();
    if (!began && lesson.IsPlaying()) began = Time::now;
  };
  Child child(play);
  child.beforeInput = [&] { play.run(climber.pause); };
  child.errs = [&] {  // an answer may take several touches
    const int answers = lesson.currectCount + lesson.errorCount;
    return answers % climber.errsEach == climber.errsEach - 1;
  };
  child.deadline = Time::realNow + 900;
  while (!play.game->isOverGame && Time::realNow < child.deadline) child.turn();
  return Time::now - began;
}

TEST(TowerTime, LetsSlowChildrenClimbToo) {
  constexpr int floorsForAll = 10;
  std::string text;
  Files::read("assets/columns/tower.json", text);
  Value tower;
  parseJson(text, tower);
  const double limit = double(tower["costs"]["time_limit"].integer());
  int floor = 0;
  for (const auto& [none, code] : tower["games"].members()) {
    const int grade = GradeTool::ToGameGrade(code.text());
    const int unit = GradeTool::ToUnitByGrade(grade), level = GradeTool::ToLevelByGrade(grade);
    ++floor;
    if (!GameHost::Exists(unit, level)) continue;
    const std::string game = "T" + std::to_string(unit) + "L" + std::to_string(level);
    EXPECT_LT(timeFor(game, {3, 4}), limit) << "a usual child on floor " << floor;
    if (floor > floorsForAll) continue;
    EXPECT_LT(timeFor(game, {10, 3}), limit) << "a slow one on floor " << floor;
  }
}

}  // namespace app

/*
 * Plays the egg train from what its nodes show and checks its rules, its boards and the records it
 * sends. The player rebuilds a map from names and positions, plans a whole route on it, either to
 * win or to lose, and then presses one key per turn. The plan and the time of the next press stay
 * in the child's memory between turns, so each press must find the train at rest where the plan
 * expects it. Two tests work on the map alone; the others run the game through that player.
 */
#include <deque>

#include "app/games/units601-603/EggTrain.h"
#include "app/indie/IndiePlay_test.h"

namespace app {
namespace {

// The kind is the part of the name before the first underscore or bracket, or the whole name if it
// has neither.
EggKind kindOf(const Node& egg) { return parseEnum<EggKind>(egg.name().substr(0, egg.name().find_first_of("_("))); }

MapT603L4 boardSeen(const Child& child) {
  constexpr float cell = 100;
  const Vec corner = child.node("MapGrid").children().front()->position;
  MapT603L4 map;
  // The first cell must be the top left one of a centred board. A corner at (-350, 150) gives 7 +
  // 1 = 8 columns and 3 + 1 = 4 rows.
  map.grid = {int(std::lround(-2 * corner.x / cell)) + 1, int(std::lround(2 * corner.y / cell)) + 1, cell};
  map.eggs.resize(child.node("MapGrid").children().size());
  for (const Node* egg : child.node("Others").children())
    map.eggs[map.grid.IndexOf(map.grid.CellAt(egg->position))] = kindOf(*egg);
  for (const Node* car : child.node("CarGos").children()) map.carMapGridList.push_back(map.grid.CellAt(car->position));
  // The driver is in this group too and has to read as None, or it would count as cargo.
  for (const Node* egg : child.node("CarDragons").children())
    if (kindOf(*egg) != EggKind::None) map.cargo.push_back(kindOf(*egg));
  return map;
}

// A breadth-first search, so the first loss found has the fewest steps. Boards already won are not
// followed further, and the result is empty if no loss can be reached.
std::vector<Cell> quickestLoss(const MapT603L4& start) {
  std::set<std::pair<std::vector<Cell>, std::vector<EggKind>>> seen;
  for (std::deque<std::pair<MapT603L4, std::vector<Cell>>> open = {{start, {}}}; !open.empty(); open.pop_front()) {
    for (const Cell way : Cell::ways) {
      // A copy for each way, so that all four start from the same board.
      auto [map, steps] = open.front();
      if (!map.CanCarMove(map.carMapGridList.front() + way)) continue;
      map.UpdateMapCarMove(way);
      map.Hatch();
      steps.push_back(way);
      if (map.IsLost()) return steps;
      if (!map.IsAllDragonCatch() && seen.emplace(map.carMapGridList, map.eggs).second) open.emplace_back(map, steps);
    }
  }
  return {};
}

}  // namespace

PLAYER(T603L4) {
  auto& [plan, standsAt] = child.memory<std::pair<std::vector<Cell>, double>>();
  child.wait(standsAt - Time::now);
  if (child.node("CarGos").children().empty()) return;
  MapT603L4 map = boardSeen(child);
  // Made once and then used up step by step; a board without a solution leaves it empty and fails
  // the check below.
  if (plan.empty()) plan = child.rightly() ? map.Solve().value_or(plan) : quickestLoss(map);
  ASSERT_FALSE(plan.empty()) << "the board cannot be won";
  const Cell way = plan.front();
  child.steer(way == Cell::up ? Key::Up : way == Cell::down ? Key::Down : way == Cell::left ? Key::Left : Key::Right);
  plan.erase(plan.begin());
  map.UpdateMapCarMove(way);
  // A hatching move takes up to 0.4 + 1.3 + 0.3 + 0.4 = 2.4 seconds in the view, a plain one 0.4;
  // both waits lie a little above.
  standsAt = Time::now + (map.Hatch() ? 2.6 : 0.45);
}

namespace {

TEST(T603L4, EveryBoardKeepsToItsRowAndCanBeWon) {
  Random::seed(3);
  // Levels 1 to 10 one by one, then every fourth up to 70.
  for (int level = 1; level <= 71; level += level < 10 ? 1 : 4) {
    const LevelConfigT603L4 config = LevelConfigT603L4::GetCurLevelConfig(level);
    MapT603L4 map = MapT603L4::GenerateMap(level);
    const Cell head = map.carMapGridList.front();
    EXPECT_EQ(long(map.eggs.size()) - std::ranges::count(map.eggs, EggKind::None), config.dragonCount);
    for (int kind = 1; kind <= config.dragonTypeCount; ++kind) {
      const long count = std::ranges::count(map.eggs, EggKind(kind));
      // Only threes hatch, so any other count would leave eggs over.
      EXPECT_TRUE(count > 0 && count % 3 == 0) << level;
    }
    for (const Cell way : Cell::ways) EXPECT_EQ(map.eggs.at(map.grid.IndexOf(head + way)), EggKind::None);
    const std::vector<Cell> steps = *map.Solve();
    for (const Cell step : steps) {
      ASSERT_TRUE(!map.IsLost() && map.CanCarMove(map.carMapGridList.front() + step)) << level;
      map.UpdateMapCarMove(step);
      map.Hatch();
    }
    EXPECT_TRUE(map.IsAllDragonCatch());
  }
}

TEST(T603L4, AFullTrainLosesUnlessItsLastEggHatchesOrWins) {
  using enum EggKind;
  const auto afterLoading = [](EggKind egg, EggKind further) {
    // Four cars with two eggs aboard: the step right loads a third and fills the train. Only a
    // third JiLong hatches, and with no further egg a full train has won.
    MapT603L4 map = {
        {6, 1}, {None, None, None, None, egg, further}, {{3, 0}, {2, 0}, {1, 0}, {0, 0}}, {JiLong, JiLong}};
    map.UpdateMapCarMove(Cell::right);
    map.Hatch();
    return map;
  };
  EXPECT_TRUE(afterLoading(YiLong, JiLong).IsLost());
  EXPECT_FALSE(afterLoading(JiLong, YiLong).IsLost());
  EXPECT_FALSE(afterLoading(YiLong, None).IsLost());
}

TEST(T603L4, TheChallengeCarriesItsScoreAndCountsALevelLeftAtItsResult) {
  IndiePlay play("T603L4");
  play.openChallenge();
  ASSERT_TRUE(play.playLevel(true));
  play.press("NextLevelBtn");
  ASSERT_TRUE(play.playLevel(true));
  play.back();
  play.press("Btns/ExitBtn");
  const IndieScoreInfo& last = play.records.back();
  EXPECT_EQ(std::tuple(last.showReport, last.challangeLevel, last.passLevel, last.gameScore),
            std::tuple(true, 2, 2, 9));
}

TEST(T603L4, TheLastLevelOpensNoOtherAndLeadsBackToItsPage) {
  IndiePlay play("T603L4");
  play.levels()->curUnlockLevel = 70;
  play.openLevel(70);
  play.playFor(4, true);
  play.shoot("T603L4-70");
  ASSERT_TRUE(play.playLevel(true));
  play.press("ExitBtn");
  play.run(1);
  EXPECT_EQ(play.levels()->curUnlockLevel, 70);
  EXPECT_TRUE(play.see("61") && play.see("PreImg") && !play.see("NextImg") && !play.see("60"));
  // Ten steps from 70 lead to 60, across the edge between two pages.
  for (int step = 0; step < 10; ++step) play.press(Key::Left);
  play.run(1);
  EXPECT_TRUE(play.see("51") && play.see("60") && !play.see("61"));
  play.drag({0, -50}, {260, -50}, 1);
  play.run(1);
  EXPECT_TRUE(play.see("41") && play.see("50"));
}

}  // namespace
}  // namespace app

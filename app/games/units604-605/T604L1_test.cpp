/*
 * Plays the digging game by reasoning and checks its rules and its screen. Digger keeps for each
 * covered cell the least and the most it can hold, drawn from the numbers of open cells, and names
 * cells to dig. It is used twice: winsWithoutAScreen lets it play on the bare rules, and PLAYER
 * feeds it with what the screen shows. A new Digger is built for each decision, so what must last
 * lives outside it, in seen or in the child's memory. The other tests check the cost of a fight
 * and, through IndiePlay, marks, defeat, restart and scrolling.
 */
#include "app/games/units604-605/Cells_test.h"
#include "app/games/units604-605/DigRules.h"

namespace app {
namespace {

// What can be known of a map from its open cells, and where to dig next.
class Digger {
 public:
  static constexpr int covered = -1, unread = -1;
  struct Seen {
    int enemy = covered, number = unread;
  };
  Digger(Grid map, const std::vector<Seen>& seen, int strongest)
      : least(seen.size(), 0), most(seen.size(), strongest), seen(seen) {
    for (const Cell cell : map.Cells()) {
      Clue clue{{}, seen[map.IndexOf(cell)].number};
      if (clue.sum == unread) continue;
      for (const Cell round : GetRoundVector2Int(map, cell)) {
        // Known enemies are taken off the number, so a clue is about covered cells alone: a 5
        // beside an open enemy of level 2 leaves 3 for the rest.
        if (const int enemy = seen[map.IndexOf(round)].enemy; enemy != covered) clue.sum -= enemy;
        else clue.cells.push_back(map.IndexOf(round));
      }
      // std::ranges::includes and set_difference in CompareClues need sorted cells.
      std::ranges::sort(clue.cells);
      if (!clue.cells.empty()) clues.push_back(clue);
    }
    Narrow();
  }

  std::vector<size_t> Safe(int level) {
    // Comparing costs more and adds clues, so it is done only if the plain bounds show no cell
    // within the given level.
    if (Below(level).empty()) CompareClues();
    return Below(level);
  }
  size_t Guess(int level) const {
    constexpr float unknown = 0.7f;
    std::vector<float> risk(seen.size(), -1);
    // A cell takes the worst average of its clues: 3 over two cells and 1 over four make it 1.5.
    // Cells that no clue touches get 0.7; those surely too strong go above 100, behind the other
    // covered cells, and open ones come last.
    for (const Clue& clue : clues)
      for (const size_t cell : clue.cells)
        risk[cell] = std::max(risk[cell], float(clue.sum) / float(clue.cells.size()));
    for (size_t cell = 0; cell < seen.size(); ++cell) {
      if (risk[cell] < 0) risk[cell] = unknown;
      if (least[cell] > level) risk[cell] = float(100 + most[cell]);
      if (seen[cell].enemy != covered) risk[cell] = HUGE_VALF;
    }
    return size_t(std::ranges::min_element(risk) - risk.begin());
  }

 private:
  struct Clue {
    std::vector<size_t> cells;
    int sum;
  };
  std::vector<size_t> Below(int level) const {
    std::vector<size_t> cells;
    for (size_t cell = 0; cell < seen.size(); ++cell)
      if (seen[cell].enemy == covered && most[cell] <= level) cells.push_back(cell);
    return cells;
  }
  void Narrow() {
    for (int round = 0; round < 3; ++round)
      for (const Clue& clue : clues) {
        int low = 0, high = 0;
        for (const size_t cell : clue.cells) {
          low += least[cell];
          high += most[cell];
        }
        for (const size_t cell : clue.cells) {
          // What the other cells of the clue hold at least and at most limits this one. With 5 on
          // two cells of 0 to 3 each, the least becomes 5 - 6 + 3 = 2. The outer rounds let one
          // clue profit from what another has narrowed.
          const int atMost = clue.sum - low + least[cell], atLeast = clue.sum - high + most[cell];
          most[cell] = std::min(most[cell], atMost);
          least[cell] = std::max(least[cell], atLeast);
        }
      }
  }
  void CompareClues() {  // where one lies within another, the rest of that has the difference
    // A copy is walked, since push_back could invalidate a loop over clues itself. Derived clues
    // are therefore not compared with each other.
    const std::vector<Clue> known = clues;
    for (const Clue& inner : known)
      for (const Clue& outer : known) {
        if (inner.cells.size() >= outer.cells.size() || !std::ranges::includes(outer.cells, inner.cells)) continue;
        // If A and B hold 2 and A, B and C hold 2 as well, C is left with 0.
        Clue rest{{}, outer.sum - inner.sum};
        std::ranges::set_difference(outer.cells, inner.cells, std::back_inserter(rest.cells));
        clues.push_back(rest);
      }
    Narrow();
  }

  std::vector<int> least, most;
  std::vector<Clue> clues;
  std::vector<Seen> seen;
};

bool winsWithoutAScreen(const DigLevel& level) {
  const Grid map{level.column, level.row};
  const std::vector<int> hidden = hideEnemies(level), all = GetEnemyLevelList(level);
  std::vector<Digger::Seen> seen(hidden.size());
  DigHero hero{.userHp = level.hp};
  for (size_t left = all.size(); left > 0;) {
    // The last of the list is taken as the strongest, so the list has to be sorted upwards.
    Digger digger(map, seen, all.back());
    std::vector<size_t> cells = digger.Safe(hero.userLevel);
    if (cells.empty()) cells = {digger.Guess(hero.userLevel)};
    for (const size_t cell : cells) {
      seen[cell] = {hidden[cell], 0};
      for (const Cell round : GetRoundVector2Int(map, {int(cell) % map.columns, int(cell) / map.columns}))
        seen[cell].number += hidden[map.IndexOf(round)];
      if (hidden[cell] == 0) continue;
      hero.Meet(hidden[cell], level);
      if (hero.userHp == 0) return false;
      --left;
    }
  }
  return true;
}

bool isCovered(Node& cell) { return cell.child("Cover").active(); }
int enemyShownOn(const Node& cell) {
  const Node& first = *cell.children().front();
  return first.active() && first.name().starts_with("Enemy") ? numberOn(first) : 0;
}
int coveredCells(Node& map) {
  return int(std::ranges::count_if(map.children(), [](Node* cell) { return isCovered(*cell); }));
}

}  // namespace

PLAYER(T604L1, .loses = false) {  // a small map forgives even the worst digging now and then
  // The levels of beaten enemies are remembered between calls, because turning an enemy over shows
  // its number in place of its level. Each call makes at most one press.
  auto& beaten = child.memory<std::map<size_t, int>>();
  Node& map = child.node("LevelMap");
  child.wait(0.25);
  const std::vector<Node*> cells = map.children();
  std::vector<Digger::Seen> seen(cells.size());
  for (size_t i = 0; i < cells.size(); ++i) {
    if (isCovered(*cells[i])) continue;
    if (const int enemy = enemyShownOn(*cells[i])) {
      beaten[i] = enemy;
      return pressCell(child, *cells[i]);  // its number lies beneath it
    }
    seen[i] = {beaten.contains(i) ? beaten[i] : 0, numberOn(cells[i]->child("Text"))};
  }
  const int strongest = int(Child::shown(child.node("Counters")).size()), level = numberOn(child.node("LevelValue"));
  Digger digger({int(map.size.x) / 64, int(map.size.y) / 64}, seen, strongest);
  if (const std::vector<size_t> safe = digger.Safe(level); !safe.empty()) return pressCell(child, *cells[safe[0]]);
  const int before = coveredCells(map);
  // The label of the level changes only when the spark has flown for 0.8 seconds, so a second is
  // enough; a guess is made only if neither level nor map changed meanwhile.
  child.wait(1);  // a spark may be on its way
  if (level == numberOn(child.node("LevelValue")) && before == coveredCells(map))
    pressCell(child, *cells[digger.Guess(level)]);
}

namespace {

TEST(T604L1, EveryLevelAndTheChallengeCanBeWonFromTheirNumbers) {
  Random::seed(1);
  for (int number = 1; number <= 32; ++number) {
    if (number == LevelConfigT604L1::challengeSizeRow) continue;
    const DigLevel level = LevelConfigT604L1().GetLevelConfigInfo(number);
    // Enemies are hidden anew in each try. tries reaches 21 if twenty maps are lost, which fails
    // the check.
    int tries = 1;
    while (tries <= 20 && !winsWithoutAScreen(level)) ++tries;
    EXPECT_LE(tries, 20) << "level " << number;
  }
}

TEST(T604L1, AFightCostsTwiceAsMuchWithEachLevelAndRaisesOneLevelAtMost) {
  const DigLevel level = LevelConfigT604L1().GetLevelConfigInfo(8);  // 3, 5, 6 and 4 to the next
  // A hero is given as hit points, level and experience. An enemy above the hero's level costs 2
  // at level 2, 8 at level 4 and 16 at level 5. The third hero gains 5, so 2 + 5 - 3 leaves 4 in
  // level 2; the fourth falls and gains nothing.
  const struct {
    DigHero before;
    int enemy, hp, userLevel, exp;
  } fights[] = {{{9, 2, 0}, 2, 9, 2, 2},
                {{9, 1, 0}, 2, 7, 1, 2},
                {{20, 1, 2}, 5, 4, 2, 4},
                {{8, 3, 5}, 4, 0, 3, 5},
                {{9, 5, 7}, 5, 9, 5, 12}};
  for (auto [hero, enemy, hp, userLevel, exp] : fights) {
    hero.Meet(enemy, level);
    EXPECT_EQ(std::tuple(hero.userHp, hero.userLevel, hero.userExp), std::tuple(hp, userLevel, exp)) << enemy;
  }
}

TEST(T604L1, MarkingStopsTheClockPutsFlagsAndDigs) {
  IndiePlay play("T604L1");
  play.openLevel(1);
  play.back();
  play.press("SignBtn");
  play.press("ContinueBtn");
  Node& map = play.game->node("LevelMap");
  Node& cell = *map.children().back();
  for (const char* key : {"Sign2", "Sign3"}) {
    play.press(cell);
    const std::string time = Child::text(play.game->node("UI/Time"));
    play.run(2);
    EXPECT_EQ(Child::text(play.game->node("UI/Time")), time);
    play.press(key);
  }
  const auto bears = [&](const char* sign) {
    const std::vector<Ref<Node>> all = play.game->node("RecycleGoPool").get<RecycleGoPool>().GetShowGos(sign);
    return std::ranges::any_of(all, [&](const Ref<Node>& one) { return one->isIn(cell); });
  };
  EXPECT_TRUE(bears("Sign3") && !bears("Sign2") && play.heard("T604L1Sign3"));
  play.press(cell);
  play.tapAt({-600, 0});
  EXPECT_FALSE(play.see("InputPad"));
  EXPECT_EQ(coveredCells(map), 54);
  play.press(cell);
  play.press("FloorOpenBtn");
  EXPECT_FALSE(isCovered(cell) || bears("Sign3"));
}

TEST(T604L1, BlindDiggingLosesALateLevel) {
  IndiePlay play("T604L1");
  play.openLevel(30);
  play.run(0.3);
  for (Node* cell : play.game->node("LevelMap").children())
    if (play.isPlaying() && isCovered(*cell)) play.press(*cell);
  play.waitFor("GameFaildView");
  EXPECT_EQ(Child::text(play.game->node("HP")), "0");
  play.press("RestartBtn");
  play.run(0.3);
  EXPECT_EQ(coveredCells(play.game->node("LevelMap")), 19 * 8);
}

TEST(T604L1, TheChallengeScrollsWithRemoteAndFingerAndLeavesNoHoles) {
  IndiePlay play("T604L1");
  play.press("ChallangeBtn");
  play.run(0.2);
  ScrollView& view = play.game->node("ChallangeMap").get<ScrollView>();
  const auto cellsInSight = [&] {
    return std::ranges::count_if(view.content().children(), [&](Node* cell) {
      return view.node().contains(cell->worldPosition()) && cell->child("Cover").running();
    });
  };
  for (int step = 0; step < 20; ++step) play.press(Key::Right);
  for (int step = 0; step < 6; ++step) play.press(Key::Down);
  play.run(0.6);
  // The choice starts at column 4, row 2 and goes to 24 and 8. The window shows 19 by 8 cells, so
  // at this offset the last visible ones are column 28 and row 10.
  EXPECT_EQ(view.offset(), Vec({10 * 64, 3 * 64})) << "four columns and two rows stay in sight beyond the ring";
  EXPECT_EQ(cellsInSight(), 19 * 8);
  play.drag({400, -200}, {-400, 200});
  play.until(5, [&] { return !view.moving(); });
  play.run(0.5);
  EXPECT_GT(view.offset().x, 20 * 64);
  EXPECT_EQ(cellsInSight(), 19 * 8);

  for (const Ref<Node>& cell : Child::shown(view.content()))
    if (play.isPlaying()) play.tap(*cell);
  play.run(1);
  ASSERT_EQ(play.records.size(), 1u);
  EXPECT_EQ(std::tuple(play.records[0].showReport, play.records[0].level), std::tuple(true, 32));
}

}  // namespace
}  // namespace app

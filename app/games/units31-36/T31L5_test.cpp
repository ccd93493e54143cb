/*
 * Rebuilds the walk from what is on screen and searches it with its own copy of the rules, apart
 * from the game's. seenWalk turns positions back into cells, and Walk tries presses until the exit
 * is reached. The player ranks the buttons by that search, and one test uses it to prove that
 * drawn plans can be solved.
 */
#include "app/games/units31-36/RoutePlan.h"
#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {
namespace {

// The order fixes the meaning of a press index here: 0 left, 1 straight, 2 right, as in
// Walk::after.
constexpr const char* buttonNames[] = {"btnLeft", "btnStraight", "btnRight"};

// A value, not a view: each tried press works on its own copy, so there is nothing to undo.
struct Walk {
  Grid grid;
  Cell exit, at, facing;
  std::vector<Cell> soldiers;
  std::array<int, 3> counts;

  Walk after(size_t press) const {
    // Facing north (0, 1), left gives (-1, 0), which is west, and right gives (1, 0), which is
    // east.
    const Cell ways[] = {{-facing.row, facing.column}, facing, {facing.row, -facing.column}};
    Walk next = *this;
    next.facing = ways[press];
    next.at = at + next.facing;
    // This may reach -1; arrivesWithin turns such a walk down, along with one outside the grid or
    // on a soldier.
    --next.counts[press];
    return next;
  }
  bool arrivesWithin(int presses) const {
    if (!grid.Holds(at) || isAmong(soldiers, at) || std::ranges::min(counts) < 0) return false;
    // A press moves one crossing, so an exit farther off than the presses left is out of reach.
    // This also ends the recursion: with 0 presses left, any cell but the exit fails here.
    if (std::abs(exit.column - at.column) + std::abs(exit.row - at.row) > presses) return false;
    return at == exit || after(0).arrivesWithin(presses - 1) || after(1).arrivesWithin(presses - 1) ||
           after(2).arrivesWithin(presses - 1);
  }
  int fewestPresses() const {  // 99: there is no way
    // Limits are tried from 0 upwards, so the first that works is the fewest.
    for (int presses = 0; presses <= counts[0] + counts[1] + counts[2]; ++presses)
      if (arrivesWithin(presses)) return presses;
    return 99;
  }
};

Walk seenWalk(const Child& child) {
  const std::vector<Node*>& blocks = Child::shown(child.node("levels")).front()->children();
  const Vec first = blocks.front()->position, last = blocks.back()->position;
  // Blocks in the first row share its height, so counting them gives the row's length.
  const int across = int(std::ranges::count(blocks, first.y, [](Node* block) { return block->position.y; }));
  const int down = int(blocks.size()) / across;
  const auto cellOf = [&](const Node& thing) {
    // Block middles lie half a street from the crossings, hence the 0.5: a thing half a street
    // left of the first block comes out as -0.5 + 0.5 = 0.
    return Cell{int(std::lround((thing.position.x - first.x) / (last.x - first.x) * float(across - 1) + 0.5f)),
                int(std::lround((thing.position.y - last.y) / (first.y - last.y) * float(down - 1) + 0.5f))};
  };
  // Undoes the angle set by the game's Face: 90 degrees becomes (-1, 0), west.
  const float heading = child.node("heading").rotation.z * degree;
  Walk walk = {{across + 1, down + 1},
               {cellOf(child.node("men_chuchang")).column, down},
               cellOf(child.node("walker")),
               {int(std::lround(-std::sin(heading))), int(std::lround(std::cos(heading)))},
               {},
               {}};
  for (const Ref<Node>& soldier : Child::shown(child.node("enemyParent"))) walk.soldiers.push_back(cellOf(*soldier));
  for (size_t i = 0; i < 3; ++i) walk.counts[i] = std::stoi(Child::text(child.node(buttonNames[i]).child("Text")));
  return walk;
}

}  // namespace

PLAYER(T31L5) {
  child.choices();
  const Walk walk = seenWalk(child);
  std::multimap<int, size_t> presses;  // the best first
  for (size_t press = 0; press < 3; ++press)
    if (walk.counts[press] > 0) presses.emplace(walk.after(press).fewestPresses(), press);
  // The last entry is the worst press, with 99 where it leaves no way out.
  child.press(child.node(buttonNames[child.rightly() ? presses.begin()->second : presses.rbegin()->second]));
}

TEST(T31L5, EveryPlanCanBeWalkedWithItsPresses) {
  Random::seed(1);
  for (const RoutePlan::Level& level : RoutePlan::levels) {
    for (int draw = 0; draw < 400; ++draw) {
      const RoutePlan plan = RoutePlan::Draw(level, {});
      // Starts at column 1 of the bottom row facing north, with no presses carried over.
      const Walk walk = {level.grid, level.exit, {1, 0}, {0, 1}, plan.soldiers, plan.counts};
      ASSERT_EQ(plan.counts[0] + plan.counts[1] + plan.counts[2], level.stepCount);
      ASSERT_TRUE(walk.arrivesWithin(level.stepCount));
    }
  }
}

TEST(T31L5, LeavingTheStreetsFailsAndCostsNoPress) {
  GamePlayer play("T31L5");
  Child child(play);
  // Left leads from (1, 0) to (0, 0) facing west; straight on from there leaves the grid.
  for (const char* button : {"btnLeft", "btnStraight"}) {
    child.choices();
    child.press(child.node(button));
  }
  const Walk failed = seenWalk(child);
  EXPECT_EQ(failed.counts[0] + failed.counts[1] + failed.counts[2], 9);
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  const Walk again = seenWalk(child);
  EXPECT_EQ(again.counts[0] + again.counts[1] + again.counts[2], 9 + 7);  // what was left, and the planned walk
}

}  // namespace app

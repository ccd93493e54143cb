/*
 * Rebuilds the board from the tiles on the screen and searches for slides that complete a road.
 * The search yields a plan from each board to the next slide; the player keeps it in the child's
 * memory and follows it by tap or by steering. The tests use the same search to tell whether the
 * hand's advice shortens the way, and otherwise compare boards before and after a press or a wait.
 */
#include <queue>

#include "app/games/units19-24/RoadBoard.h"
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Hand_test.h"
#include "engine/lists.h"

namespace app {
using namespace RoadBoard;

static std::string seen(Child& child) {
  // Starts as all gap, so the one cell that no tile covers stays Null. Tiles must be at rest,
  // since a sliding one is counted in the cell it is nearest to or passing.
  std::string map(16, Null);
  for (const Node* tile : child.node("tiles").children())
    map[grid.IndexOf(grid.CellAt(tile->position))] = tile->name()[0];
  return map;
}

// An estimate of how far a board is from the goal: for each road piece the goal wants, the steps
// to the nearest tile of that kind. If the goal has a straight piece at place 1 and the nearest
// one lies at 6, that adds 1 + 1 = 2.
static int slidesBetween(const std::string& map, const std::string& goal) {
  int sum = 0;
  for (int place = 0; place < 16; ++place) {
    // Background may lie anywhere and costs nothing. Six is the longest way across a board of four
    // by four, 3 + 3.
    int nearest = goal[size_t(place)] == BackGround ? 0 : 6;
    for (int at = 0; at < 16 && nearest > 0; ++at)
      if (map[size_t(at)] == goal[size_t(place)])
        nearest = std::min(nearest, std::abs(at % 4 - place % 4) + std::abs(at / 4 - place / 4));
    sum += nearest;
  }
  return sum;
}

// For each board on a way to the road as it arrived: the tile to slide next.
using Plan = std::map<std::string, Cell>;
static Plan solve(const std::string& from, const std::string& goal, int hurry = 4) {
  // Remembers for each board the one it was reached from. It also marks boards as seen, since
  // emplace fails for a known one.
  std::map<std::string, std::string> before = {{from, ""}};
  std::priority_queue<std::tuple<int, int, std::string>> next;
  // The queue hands out the largest promise first, so costs are negative: 5 moves and a distance
  // of 3 with hurry 4 make -17. A larger hurry finds some way sooner, a smaller one finds shorter
  // ways. The search ends at any road, not just at the goal's.
  for (next.emplace(0, 0, from); JudgePath(std::get<2>(next.top())).empty();) {
    const auto [promise, moves, map] = next.top();
    next.pop();
    for (const Cell way : Cell::ways) {
      if (!CanMove(map, gap(map) + way)) continue;
      std::string moved = map;
      std::swap(moved[grid.IndexOf(gap(map))], moved[grid.IndexOf(gap(map) + way)]);
      if (before.emplace(moved, map).second)
        next.emplace(-moves - hurry * slidesBetween(moved, goal), moves + 1, moved);
    }
  }
  Plan plan;
  // Walks back from the finished road to the start. After a slide the gap lies where the tile came
  // from, so gap(map) is the tile to slide on the board before it.
  for (std::string map = std::get<2>(next.top()); map != from; map = before[map]) plan[before[map]] = gap(map);
  return plan;
}

// Two boards with the same road pieces give the same string wherever the pieces lie, which tells
// which picture a shuffled board came from.
static std::string pieces(std::string map) {
  std::erase_if(map, [](char tile) { return tile == Null || tile == BackGround; });
  std::ranges::sort(map);
  return map;
}

PLAYER(T22L4, .misses = false, .loses = false) {
  child.waitForControl();
  const std::string map = seen(child);
  Plan& plan = child.memory<Plan>();
  // Solved again only when the board is not in the plan, as at the start of a round; as long as
  // the plan is followed, one search serves the whole round.
  for (const std::string& board : child.pictures("boards"))
    if (!plan.contains(map) && pieces(board) == pieces(map)) plan = solve(map, board);
  const Cell tile = plan.at(map);
  const Cell way = gap(map) - tile;
  if (child.byRemote) {
    child.steer(way.column < 0 ? Key::Left : way.column > 0 ? Key::Right : way.row < 0 ? Key::Up : Key::Down);
  } else {
    for (Node* card : child.node("tiles").children())
      if (grid.CellAt(card->position) == tile) return child.press(*card);
  }
}

TEST(T22L4, FollowsOnlyAnUnbrokenRoadFromTheEntrance) {
  // S--7 on the first row, J-r leftward on the second, one piece down and L-E on the last: 4 + 3 +
  // 1 + 3 = 11 cells.
  EXPECT_EQ(JudgePath("S--7.r-J.|. .L-E").size(), 11u);
  // The same board with the turn at the second row's left end replaced, so the road stops there
  // and nothing of it is returned.
  EXPECT_TRUE(JudgePath("S--7.7-J.|. .L-E").empty());
  EXPECT_TRUE(JudgePath("S--7...|.. |...E").empty());  // the exit is entered from the left
}

TEST(T22L4, TheHandSlidesATileOnTheWayToTheRoad) {
  expectHandHelps("T22L4",
                  [](Child& child, const HandMove& move) {
                    const std::string map = seen(child), goal = child.pictures("boards").front();
                    const Cell tile = grid.CellAt(move.on(child.node("tiles")));
                    if (!CanMove(map, tile) || !isAmong(Cell::ways, tile - gap(map))) return false;
                    std::string slid = map;
                    std::swap(slid[grid.IndexOf(tile)], slid[grid.IndexOf(gap(map))]);
                    // The two plans are compared by length, so both searches need the weight that
                    // favours short ways over quick answers.
                    constexpr int thorough = 1;
                    return solve(slid, goal, thorough).size() < solve(map, goal, thorough).size();
                  },
                  {.seed = 40});  // twenty boards that lack more than one slide: the last is left to the child
}

TEST(T22L4, ATileThatIsPressedAgainWhileItSlidesStaysWhereItGoes) {
  GamePlayer play("T22L4");
  Child child(play);
  child.waitForControl();
  const std::string before = seen(child);
  for (Node* tile : child.node("tiles").children()) {
    const Cell cell = grid.CellAt(tile->position);
    if (!CanMove(before, cell) || !isAmong(Cell::ways, gap(before) - cell)) continue;
    play.tap(*tile);
    // The slide takes half a second, so the second tap meets the tile on its way. The longer wait
    // that follows would let a slide back show.
    play.run(0.3);
    play.tap(*tile);
    play.run(1.5);
    EXPECT_EQ(grid.CellAt(tile->position), gap(before));
    return;
  }
  FAIL() << "no tile can slide";
}

TEST(T22L4, HandsOverABrokenRoadAndShowsItsRouteAfterAMinute) {
  GamePlayer play("T22L4", {.remind = false});
  Child child(play);
  const double opensAt = secondsUntilOpen(play);
  const std::string jumbled = seen(child);
  EXPECT_TRUE(JudgePath(jumbled).empty());
  // Entrance and exit do not slide, so these taps must leave the board as it was and count no
  // error.
  for (Node* tile : child.node("tiles").children())
    if (tile->name()[0] == Enter || tile->name()[0] == Exit) play.tap(*tile);
  constexpr double title = 5;
  EXPECT_NEAR(opensAt + secondsUntil(play, [&] { return bool(play.see("luxiantishi1")); }), title + 60, 0.5);
  EXPECT_EQ(seen(child), jumbled);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app

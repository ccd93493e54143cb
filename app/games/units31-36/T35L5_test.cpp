/*
 * Plays the torch game by looking: the board is read from the shown nodes, a search replays the
 * rules on copies of it, and the first swap found is made by finger or remote. The player keeps
 * its plan between turns and thinks again when the board is not the expected one. The tests check
 * what counts as a line, that a deal has none, and what the guide uncovers and accepts.
 */
#include "app/games/common/Board_test.h"
#include "app/games/units31-36/HollowOutMask.h"
#include "app/games/units31-36/TorchBoard.h"

namespace app {
namespace {

struct Swap {
  Cell from, way;
};
struct Plan {
  TorchBoard board;
  std::vector<Swap> swaps;
  int toSink = 0;  // rows, of all torches together
};

TorchBoard seenBoard(Child& child) {
  const std::map<std::string, int> kinds = {{"red", 0}, {"blue", 1}, {"green", 2}, {"huoba", TorchBoard::torch}};
  TorchBoard board;
  for (const Node* cell : child.node("parent").children()) {
    const Cell at =
        TorchBoard::CellOf(int(std::lround(cell->position.x / 75)), int(std::lround(cell->position.y / 60)));
    board[at] = kinds.at(cell->name().substr(0, cell->name().find('(')));
  }
  return board;
}

Plan after(Plan plan, Swap swap) {
  TorchBoard& board = plan.board;
  plan.swaps.push_back(swap);
  std::swap(board[swap.from], board[swap.from + swap.way]);
  // Keeps the order of the game's own turn: lines vanish, the rest falls, torches fire, and then
  // the columns close and may form new lines.
  for (std::vector<Cell> lines; !(lines = board.Lines()).empty(); board.CloseColumns()) {
    board.Remove(lines);
    board.Fall();
    board.Remove(board.Firing());
  }
  plan.toSink = 0;
  // A torch counts the rows below it, so one in the top row adds rows - 1 and one in the bottom
  // row nothing.
  for (size_t i = 0; i < board.colors.size(); ++i)
    if (board.colors[i] == TorchBoard::torch) plan.toSink += TorchBoard::rows - 1 - int(i) / TorchBoard::columns;
  return plan;
}

std::vector<Plan> stepsFrom(const Plan& plan) {
  std::vector<Plan> next;
  // Up and right reach each pair of neighbours once. Two of one colour are left out, as their swap
  // changes nothing.
  for (const Cell from : plan.board.grid.Cells())
    for (const Cell way : {Cell::up, Cell::right})
      if (plan.board.IsColour(from) && plan.board.IsColour(from + way) &&
          plan.board.At(from) != plan.board.At(from + way))
        next.push_back(after(plan, {from, way}));
  return next;
}

// Follows the most promising few plans, step by step.
std::vector<Swap> think(const TorchBoard& board, int steps, size_t width) {
  // Starts with 1 to sink so that the loop is entered; after() counts the true rows.
  std::vector<Plan> plans = {{board, {}, 1}};
  for (; steps > 0 && plans.front().toSink > 0; --steps) {
    std::vector<Plan> next;
    // Different orders of swaps can lead to the same board, which would otherwise take up several
    // of the few plans kept.
    std::set<std::vector<int>> known;
    for (const Plan& plan : plans)
      for (Plan& step : stepsFrom(plan))
        if (known.insert(step.board.colors).second) next.push_back(std::move(step));
    if (next.empty()) break;
    std::ranges::stable_sort(next, {}, &Plan::toSink);
    next.resize(std::min(next.size(), width));
    plans = next;
  }
  // The loop has counted steps down, so their number is read from the plan's length. The second
  // search is 200 wide and so cannot start a third.
  if (plans.front().toSink > 0 && width < 200) return think(board, int(plans.front().swaps.size()), 200);
  return plans.front().swaps;
}

void swapCells(Child& child, Swap swap) {
  GridCursor& cursor = child.node("cursorBoard").get<GridCursor>();
  if (child.byRemote) {
    pressCell(child, cursor, swap.from);
    return child.steer(swap.way == Cell::up ? Key::Up : Key::Right);
  }
  const auto place = [&](Cell cell) { return cursor.node().frame().out(cursor.grid.PlaceOf(cell)) * World::unit; };
  child.beforeInput();
  child.player.drag(place(swap.from), place(swap.from + swap.way));
}

void awaitTheBoard(Child& child) {
  child.waitForControl();
  // A swap without a line opens the control at once, while its buttons still slide for 0.3
  // seconds; read too early, they could round to the wrong cells.
  child.wait(0.5);
}

}  // namespace

PLAYER(T35L5, .stumbles = true) {
  awaitTheBoard(child);
  const Plan now = {seenBoard(child), {}, 0};
  auto& [expected, swaps, toSink] = child.memory<Plan>();
  // A stumble makes the swap that leaves the torches highest, but not in the guide, where other
  // swaps are refused.
  if (!child.rightly() && !child.see("Mask"))
    return swapCells(child, std::ranges::max(stepsFrom(now), {}, &Plan::toSink).swaps[0]);
  if (expected.colors != now.board.colors || swaps.empty())
    swaps = think(now.board, std::stoi(Child::text(child.node("bushu"))), 16);
  const Swap swap = swaps.empty() ? Swap{TorchBoard::CellOf(0, 0), Cell::up} : swaps.front();
  if (!swaps.empty()) swaps.erase(swaps.begin());
  expected = after(now, swap).board;
  swapCells(child, swap);
}

TEST(T35L5, LinesVanishWholeAndADealHasNone) {
  TorchBoard board;
  // Four in the bottom row and three up column 1 share a cell: 4 + 3 - 1 = 6. The three torches of
  // the next line lie side by side and add nothing.
  for (int i = 0; i < 4; ++i) board[TorchBoard::CellOf(i, 0)] = board[TorchBoard::CellOf(1, i % 3)] = 2;
  for (int i = 3; i < 6; ++i) board[TorchBoard::CellOf(i, 1)] = TorchBoard::torch;
  EXPECT_EQ(board.Lines().size(), 6u);
  Random::seed(1);
  EXPECT_TRUE(TorchBoard::CreateBtnTypeMap(7, 3, 3).Lines().empty());
}

TEST(T35L5, TheGuideUncoversItsColumnAndTakesOnlyTheSwapThatItTeaches) {
  GamePlayer play("T35L5");
  Child child(play);
  awaitTheBoard(child);
  const std::vector<Vec> corners = child.node("Mask").get<HollowOutMask>().Vertices();
  ASSERT_EQ(corners.size(), 8u);
  EXPECT_NEAR(corners[5].x - corners[7].x, 75 + 10, 0.1);
  EXPECT_NEAR(corners[5].y - corners[7].y, 4 * 60 + 24, 0.1);
  swapCells(child, {TorchBoard::CellOf(0, 0), Cell::up});
  EXPECT_EQ(Child::text(child.node("bushu")), "5");
  swapCells(child, {TorchBoard::CellOf(0, 3), Cell::down});
  play.run(5);
  EXPECT_TRUE(play.heard("T35L5RocketLaunch"));
  EXPECT_EQ(play.game->currectCount, 0);
}

}  // namespace app

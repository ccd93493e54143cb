/*
 * These tests play the swallow game through its screen and check its board rules directly. The
 * player rebuilds a board from the pictures it sees, tries the next swallow on a copy for each
 * free cell, and presses the cell whose outcome suits a right or a wrong answer. The same
 * turn-playing helper serves the rule test, so both rest on what MoveSwallow does.
 */
#include "app/games/common/Board_test.h"
#include "app/games/units37-42/SwallowBoard.h"
#include "engine/random.h"

namespace app {
namespace {

constexpr Grid sky = SwallowBoard::grid;

// The rotation in quarter turns picks the direction. The mask folds negative turns, so -90 gives
// -1, then 3, which is right. The colour is the picture's index among the prefabs.
void addSeen(SwallowBoard& board, Child& child, Node& swallow, Cell cell) {
  static const Cell ways[] = {Cell::up, Cell::left, Cell::down, Cell::right};
  const std::vector<Node*>& kinds = child.node("Prefabs").children();
  const auto kind = std::ranges::find(kinds, child.picture(swallow), [](Node* one) { return Child::picture(*one); });
  board.Add(cell, ways[std::lround(swallow.rotation.z / 90) & 3], int(kind - kinds.begin()));
}

// The board comes by value, so the caller's stays as it was. The first move is for the swallow
// added last, and later ones name nobody, until a move brings no flight. The list must not be
// empty.
size_t leftAfterTheTurn(SwallowBoard board) {  // of the latest swallow
  for (int landed = board.allShowSwallowList.back().id; !board.MoveSwallow(landed).flights.empty();)
    landed = SwallowBoard::nobody;
  return board.allShowSwallowList.size();
}

}  // namespace

PLAYER(T37L2, .stumbles = true, .longest = 1500) {
  GridCursor& map = child.node("Map").get<GridCursor>();
  child.waitForControl();
  SwallowBoard board;
  for (Node* swallow : child.node("SwallowGroup").children())
    if (sky.Holds(sky.CellAt(swallow->position))) addSeen(board, child, *swallow, sky.CellAt(swallow->position));
  std::map<size_t, Cell> cells;  // the first for each number of swallows that it leaves
  for (const Cell cell : sky.Cells()) {
    if (board.At(cell)) continue;
    SwallowBoard tried = board;
    addSeen(tried, child, child.node("InitPos").nth(0), cell);
    // A later cell with the same count is not stored. The keys are sorted, so the first entry
    // leaves the fewest swallows and the last leaves the most.
    cells.emplace(leftAfterTheTurn(tried), cell);
  }
  pressCell(child, map, child.rightly() ? cells.begin()->second : cells.rbegin()->second);
  child.wait(0.2);
}

TEST(SwallowBoard, DealsSoManyAndAllAtRest) {
  Random::seed(3);
  for (int dealt = 0; dealt < 200; ++dealt) {
    // The counts run from 2 to 12, and the second argument below from 2 to 7.
    const int count = 2 + dealt % 11;
    SwallowBoard board = SwallowBoard::GenerateInitMap(count, 2 + dealt % 6);
    ASSERT_EQ(std::ssize(board.allShowSwallowList), count);
    ASSERT_TRUE(board.MoveSwallow().flights.empty());
  }
}

TEST(SwallowBoard, ASwallowClearsItsColourOrStaysOrLeaves) {
  const struct {
    Cell pos, direct;
    int color;
    size_t left;
  } cases[] = {{{2, 0}, Cell::down, 0, 0},   // flies to its like; the other one is free then
               {{3, 2}, Cell::left, 0, 0},   // lands facing it
               {{2, 1}, Cell::right, 0, 2},  // lands beside it, but flies off
               {{2, 0}, Cell::down, 1, 3}};  // meets another colour
  for (const auto& [pos, direct, color, left] : cases) {
    SwallowBoard board = SwallowBoard::GenerateGuideMap();
    board.Add(pos, direct, color);
    EXPECT_EQ(leftAfterTheTurn(board), left) << pos.column << " " << pos.row;
  }
}

TEST(T37L2, TheGuidesBoardCountsOnlyWhenTheGuideIsSkipped) {
  for (const bool skips : {false, true}) {
    GamePlayer play("T37L2");
    play.run(5);
    EXPECT_TRUE(play.see("0/10"));
    if (skips) play.press(Key::Escape);
    play.run(0.2);
    play.press(Key::Enter);
    play.run(8);
    EXPECT_TRUE(play.see(skips ? "2/10" : "1/10")) << play.screen();
    EXPECT_EQ(play.game->score, skips ? 10 : 0);
  }
}

}  // namespace app

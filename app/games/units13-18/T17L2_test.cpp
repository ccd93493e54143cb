/*
 * Solves T17L2 from what is seen on the board. pressesLeft reads each tile's kind and angle, and
 * findRoad searches from the entrance for a way to the exit, noting the quarter turns each tile
 * needs. The player makes those presses, the hand test checks that the hint points at a tile that
 * needs one, and the last test gathers all nine roads.
 */
#include "app/games/common/Board_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

struct SeenTile {
  std::string kind;
  int quarters = 0;
};
using Presses = std::map<Cell, int>;

// Comes into the cell through that side (as Cell::ways), and tries each way in which its tile may lie.
bool findRoad(const std::map<Cell, SeenTile>& tiles, Cell cell, int side, Presses& presses) {
  if (cell == Cell{3, 0}) return true;
  if (!tiles.contains(cell) || presses.contains(cell) || tiles.at(cell).kind.starts_with("lawn")) return false;
  for (int more = 0; more < 4; ++more) {
    const int one = (tiles.at(cell).quarters + more) % 4;
    const int other = (one + (tiles.at(cell).kind.starts_with("bend") ? 1 : 2)) % 4;
    if (side != one && side != other) continue;
    // A tile has two openings, and leaving by the other one is their sum less the side of entry:
    // for a bend open at 3 and 0, entered at 3, this gives 0.
    const int out = one + other - side;
    // The entry also marks the cell as visited, so the search cannot circle; it is erased when
    // this turn leads nowhere.
    presses[cell] = more;
    if (findRoad(tiles, cell + Cell::ways[out], (out + 2) % 4, presses)) return true;
    presses.erase(cell);
  }
  return false;
}

// The presses that each tile of the road still needs.
Presses pressesLeft(Child& child) {
  const GridCursor& board = child.node("board").get<GridCursor>();
  std::map<Cell, SeenTile> tiles;
  for (Node* tile : child.node("tiles").children()) {
    const Vec up = tile->child("picture").frame().y;
    // Adding 4 before the remainder keeps it positive: a picture whose top points left gives -1,
    // hence 3.
    const int quarters = int(std::lround(std::atan2(up.x, up.y) / M_PI_2) + 4) % 4;
    tiles[board.grid.CellAt(tile->position)] = {tile->name(), quarters};
  }
  Presses presses;
  EXPECT_TRUE(findRoad(tiles, {0, 2}, 3, presses));
  return presses;
}

}  // namespace

PLAYER(T17L2, .misses = false, .loses = false) {
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitForControl();
  for (const auto& [cell, count] : pressesLeft(child)) {
    for (int press = 0; press < count; ++press) {
      pressCell(child, board, cell);
      // Longer than the turn of 0.2 seconds, during which the game ignores another press on that
      // tile.
      child.wait(0.3);
    }
  }
}

TEST(T17L2, TheHandTurnsATileOfTheRoad) {
  expectHandHelps("T17L2", [](Child& child, const HandMove& move) {
    const GridCursor& board = child.node("board").get<GridCursor>();
    const Presses left = pressesLeft(child);
    const auto pressed = left.find(board.grid.CellAt(move.on(board.node())));
    return pressed != left.end() && pressed->second > 0;
  });
}

TEST(T17L2, EachOfItsNineRoadsIsWonWhenItLooksWhole) {
  std::set<std::string> won;
  for (uint64_t seed = 1; won.size() < 9; ++seed) {
    ASSERT_LT(seed, 100u);
    GamePlayer play("T17L2", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    play.run(4.2);
    std::string board;
    for (const Node* tile : play.game->node("tiles").children()) board += tile->name()[0];
    // The initials of the tile kinds tell the roads apart; a layout already won is skipped.
    if (!won.insert(board).second) continue;
    Child(play).answer(true);
    EXPECT_TRUE(play.until(7, [&] { return play.over(); })) << board;
  }
}

}  // namespace app

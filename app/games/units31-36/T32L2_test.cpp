/*
 * Plays the wires from what is on the screen: the shown pictures are read into bits, a search
 * finds how far each tile must turn to bring the current to all cages, and the player presses it
 * that often. The tests hold the game's hand against that solution and check that each of nine
 * boards has exactly one.
 */
#include "app/games/common/Board_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

// The wires as they are seen, each with a bit for every way of Cell::ways in which it leaves its tile.
struct SeenWires {
  using Turns = std::map<Cell, int>;  // quarters, for the tiles that the current passes
  std::map<Cell, int> wires;
  std::set<Cell> cages;
  Cell console;
  bool isOpen = true;

  // A quarter turn moves each way on by one bit, and the fourth comes round to the first: 3
  // becomes 6, and 9 becomes 3.
  static int turned(int ways, int quarters) { return (ways << quarters | ways >> (4 - quarters)) & 15; }

  explicit SeenWires(GridCursor& board) {
    const Ref<Node> level = board.node().find("level");
    isOpen = level && Child::shown(*level).size() == level->children().size();
    if (!isOpen) return;
    for (const Node* holder : level->children()) {
      const Cell cell = board.grid.CellAt(holder->position);
      if (holder->find("console(Clone)")) console = cell;
      if (holder->find("cage(Clone)")) cages.insert(cell);
      // The picture's own turn and that of its parent add up: -90 and -180 make three quarters.
      for (const auto& [name, ways] : {std::pair("straight(Clone)", 10), {"corner(Clone)", 3}, {"fork(Clone)", 11}})
        if (const Ref<Node> tile = holder->find(name))
          wires[cell] = turned(ways, int(std::lround(-(tile->rotation.z + tile->parent()->rotation.z) / 90)) % 4);
    }
  }

  // Every way to bring the current to all cages, loose ends allowed.
  void follow(std::vector<std::pair<Cell, int>> ends, Turns turns, size_t reached, std::vector<Turns>& found) const {
    if (reached == cages.size()) return found.push_back(turns);
    if (ends.empty()) return;
    const auto [cell, way] = ends.back();
    ends.pop_back();
    // A cage counts when the current enters it going right.
    const bool feedsCage = cages.contains(cell) && Cell::ways[way] == Cell::right;
    // Leaving the wires, or meeting a tile already passed, ends this strand; the other ends are
    // still followed.
    if (!wires.contains(cell) || turns.contains(cell)) return follow(ends, turns, reached + feedsCage, found);
    const int ways = wires.at(cell), back = (way + 2) % 4;
    // A straight wire looks the same after two quarters, so trying all four would find each
    // solution more than once.
    for (int quarters = 0; quarters < (turned(ways, 2) == ways ? 2 : 4); ++quarters) {
      // The tile needs a wire on the side the current comes from: going way 1, that is side 3.
      if (!(turned(ways, quarters) >> back & 1)) continue;
      std::vector<std::pair<Cell, int>> further = ends;
      for (int out = 0; out < 4; ++out)
        if (out != back && turned(ways, quarters) >> out & 1) further.emplace_back(cell + Cell::ways[out], out);
      turns[cell] = quarters;
      follow(further, turns, reached, found);
    }
  }
  Turns solve() const {
    std::vector<Turns> found;
    follow({{console + Cell::right, 1}}, {}, 0, found);
    if (found.size() != 1) throw std::runtime_error(std::to_string(found.size()) + " ways lead to the cages");
    return found.front();
  }
};

SeenWires awaitBoard(Child& child) {
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitUntil([&] { return child.hasControl() && SeenWires(board).isOpen; });
  return SeenWires(board);
}

}  // namespace

PLAYER(T32L2, .misses = false, .loses = false) {
  for (const auto& [cell, quarters] : awaitBoard(child).solve())
    for (int turn = 0; turn < quarters; ++turn) {
      pressCell(child, child.node("board").get<GridCursor>(), cell);
      child.wait(0.45);
    }
  child.wait(1);
}

TEST(T32L2, TheHandTurnsAWireThatLiesWrong) {
  expectHandHelps("T32L2", [](Child& child, const HandMove& move) {
    GridCursor& board = child.node("board").get<GridCursor>();
    const SeenWires::Turns left = SeenWires(board).solve();
    const auto pressed = left.find(board.grid.CellAt(move.on(board.node())));
    return pressed != left.end() && pressed->second > 0;
  });
}

TEST(T32L2, EachOfItsNineBoardsHasOneSolution) {
  std::set<std::set<Cell>> solved;
  // The seed sets the round and the deal. A board is known by the cells of its wires, and one met
  // before is skipped, until nine different ones have been won.
  for (uint64_t seed = 1; solved.size() < 9; ++seed) {
    ASSERT_LT(seed, 100u);
    GamePlayer play("T32L2", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    std::set<Cell> cells;
    for (const auto& wire : awaitBoard(child).wires) cells.insert(wire.first);
    if (!solved.insert(cells).second) continue;
    child.answer(true);
    play.run(6);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  }
}

}  // namespace app

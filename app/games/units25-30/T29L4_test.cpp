/*
 * Plays the minefield from what is on screen. The player remembers the cells of the mines while
 * the scanner shows them, then has Minefield search for a way and steers one key at a time. The
 * tests check that the mines are all shown, how steps are taken, and that the hints lead past the
 * mines.
 */
#include <deque>

#include "app/gameshell/Child.h"
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

struct Minefield {
  Child::Nodes cells;
  size_t columns = 0;

  explicit Minefield(const Child& child) {
    if (const Ref<Node> first = child.see("cell")) cells = Child::shown(*first->parent());
    while (columns < cells.size() && cells[columns]->position.y == cells[0]->position.y) ++columns;
  }
  // Gives cells.size() where no cell lies under the thing, as for the ship before it enters.
  size_t cellAt(const Node& thing) const {
    const auto isUnder = [&](Ref<Node> cell) { return squaredLength(cell->position - thing.position) < 1; };
    return size_t(std::ranges::find_if(cells, isUnder) - cells.begin());
  }
  // The first key of the shortest way that avoids the mines and leads to the exit, or else onto a mine.
  Key firstKey(size_t from, const std::set<size_t>& mines, bool toExit) const {
    // Serves as the list of visited cells too. A newly reached cell inherits the first key of the
    // cell it was reached from.
    std::map<size_t, Key> first = {{from, Key::Enter}};
    for (std::deque<size_t> next = {from}; !next.empty(); next.pop_front()) {
      const size_t at = next.front();
      for (const auto& [key, to] :
           {std::pair(Key::Right, at + 1), {Key::Down, at + columns}, {Key::Left, at - 1}, {Key::Up, at - columns}}) {
        // Left of 0 and up from the first row wrap to huge numbers and fail the first test. The
        // second catches row ends: with four columns, 3 + 1 = 4 shares neither row nor column with
        // 3.
        if (to >= cells.size() || (to / columns != at / columns && to % columns != at % columns)) continue;
        if (!first.emplace(to, at == from ? key : first[at]).second) continue;
        if (toExit ? to + 1 == cells.size() : mines.contains(to)) return first[to];
        if (!mines.contains(to)) next.push_back(to);
      }
    }
    throw std::runtime_error("no safe way leads to the exit");
  }
};

}  // namespace

PLAYER(T29L4) {
  const Minefield field(child);
  const Node& ship = child.node("feichuan");
  std::set<size_t>& mines = child.memory<std::set<size_t>>();
  if (!ship.running()) return;
  // So far left the ship is still coming in, and the mines of the last board no longer count.
  if (ship.position.x < -450) return mines.clear();
  const Child::Nodes seen = Child::shown(child.node("mines"));
  for (const Ref<Node>& mine : seen) mines.insert(field.cellAt(*mine));
  const size_t cell = field.cellAt(ship);
  // Waits while mines are visible, and also before the first has been seen.
  if (!seen.empty() || mines.empty() || cell + 1 == field.cells.size()) return;
  if (cell < field.cells.size()) child.steer(field.firstKey(cell, mines, child.rightly()));
  else if (ship.position.x < field.cells[0]->position.x - 100) child.steer(Key::Right);
}

TEST(T29L4, ShowsEveryMineBeforeTheShipMayEnterAndOnlyToTheRight) {
  GamePlayer play("T29L4");
  std::set<Ref<Node>> seen;
  play.until(10.3, [&] {
    for (const Ref<Node>& mine : Child::shown(play.game->node("mines"))) seen.insert(mine);
    return false;
  });
  EXPECT_EQ(seen.size(), play.game->node("mines").children().size());
  EXPECT_TRUE(Child::shown(play.game->node("mines")).empty());
  for (const Key key : {Key::Down, Key::Up, Key::Left, Key::Enter, Key::Right, Key::Right}) play.press(key);
  play.run(1.5);
  EXPECT_EQ(play.game->node("feichuan").position, (Vec{-213, 149})) << "a double tap is one step";
  play.press(Key::Right);
  play.run(0.45);
  play.press(Key::Right);  // while the ship is still on its way
  play.run(1.2);
  EXPECT_FLOAT_EQ(play.game->node("feichuan").position.x, -213 + 2 * 143.8f);
}

TEST(T29L4, WhoHasHitAMineIsLedPastTheNextOnes) {
  GamePlayer play("T29L4");
  Child child(play);
  while (play.game->errorCount == 0) child.answer(false);
  Copycat copycat(play);
  while (play.game->currectCount == 0 && copycat.waitForHand(30)) copycat.doAsItPoints();
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

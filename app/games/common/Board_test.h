// How a game's player presses a cell of a board.
#pragma once
#include "app/games/common/GridCursor.h"
#include "app/gameshell/Child.h"

namespace app {

constexpr Key wayKeys[] = {Key::Up, Key::Right, Key::Down, Key::Left};  // as Cell::ways

inline void pressCell(Child& child, GridCursor& board, Cell cell) {
  child.waitForControl();
  if (!child.byRemote) {
    child.look();
    child.beforeInput();
    child.player.tapAt(board.node().frame().out(board.grid.PlaceOf(cell)) * World::unit);
    return;
  }
  for (int presses = 0; board.cell() != cell; ++presses) {  // first to its row, then along it
    if (presses > board.grid.columns + board.grid.rows) throw std::runtime_error("no key leads to that cell");
    const Cell way = cell - board.cell();
    if (way.row != 0) child.steer(way.row < 0 ? Key::Up : Key::Down);
    else child.steer(way.column < 0 ? Key::Left : Key::Right);
  }
  child.steer(Key::Enter);
}

}  // namespace app

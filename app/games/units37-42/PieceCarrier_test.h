// How a game's player brings a piece from the tray to the board.
#pragma once
#include "app/games/units37-42/PieceCarrier.h"
#include "app/gameshell/Child.h"

namespace app {

inline Vec onScreen(PieceCarrier& carrier, Vec place) { return carrier.node().frame().out(place) * World::unit; }

// `pivot`: where the finger holds the piece, from the middle of its corner cell.
inline void carryPiece(Child& child, PieceCarrier& carrier, Node& source, Cell corner, Vec pivot) {
  child.beforeInput();
  if (!child.byRemote) {
    child.player.drag(child.placeOf(source), onScreen(carrier, carrier.grid.PlaceOf(corner) + pivot));
  } else {
    for (int presses = 0; Input::focus != source; ++presses) {
      if (presses > 8) throw std::runtime_error("no key leads to " + source.name());
      child.steer(Input::focus && Input::focus->position.y < source.position.y ? Key::Up : Key::Down);
    }
    child.steer(Key::Right);
    child.wait(0.3);
    for (int column = 0; column < corner.column; ++column) child.steer(Key::Right);
    for (int row = 0; row < corner.row; ++row) child.steer(Key::Down);
    child.steer(Key::Enter);
  }
  child.wait(0.7);
}

// The cells of a board whose rows hold them, of which those that are shown are filled.
inline Footprint filledCells(const Node& map) {
  Footprint filled;
  for (int row = 0; row < std::ssize(map.children()); ++row) {
    const std::vector<Node*>& cells = map.nth(row).children();
    for (int column = 0; column < std::ssize(cells); ++column)
      if (cells[size_t(column)]->active()) filled.cells.push_back({column, row});
  }
  return filled;
}

}  // namespace app

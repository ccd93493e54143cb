// The cells that a piece covers on a board.
#pragma once
#include <algorithm>
#include <functional>
#include <string_view>

#include "app/games/common/Grid.h"
#include "engine/lists.h"

namespace app {

struct Footprint {
  using Test = std::function<bool(Cell)>;
  std::vector<Cell> cells;

  static Footprint Of(std::string_view rows) {  // "##/#.": from the top; a hash sign is a cell
    Footprint shape;
    Cell at;
    for (const char sign : rows) {
      if (sign == '#') shape.cells.push_back(at);
      at = sign == '/' ? Cell{0, at.row + 1} : at + Cell::right;
    }
    return shape;
  }

  bool Covers(Cell cell) const { return eng::isAmong(cells, cell); }
  bool LiesOn(const Test& test) const { return std::ranges::all_of(cells, test); }
  Cell Corner() const {  // top left, of the box around it
    return {std::ranges::min(cells, {}, &Cell::column).column, std::ranges::min(cells, {}, &Cell::row).row};
  }
  Cell Span() const {  // from there to the bottom right
    return Cell{std::ranges::max(cells, {}, &Cell::column).column, std::ranges::max(cells, {}, &Cell::row).row} -
           Corner();
  }
  eng::Vec Middle(float cellSize) const {  // of that box, from the middle of its corner cell
    return eng::Vec{float(Span().column), float(-Span().row)} * (cellSize / 2);
  }

  Footprint At(Cell corner) const {
    Footprint moved = *this;
    const Cell way = corner - Corner();
    for (Cell& cell : moved.cells) cell = cell + way;
    return moved;
  }
  Footprint Turned(int degrees) const {  // against the clock, by quarters; at the top left
    Footprint turned = *this;
    for (int quarter = 0; quarter < degrees / 90; ++quarter)
      for (Cell& cell : turned.cells) cell = {cell.row, -cell.column};
    std::ranges::sort(turned.cells);
    return turned.At({});
  }

  // Wherever it lies wholly on the board and on such cells, unturned.
  std::vector<Footprint> Places(const Grid& grid, const Test& isFree) const {
    std::vector<Footprint> places;
    for (const Cell corner : grid.Cells())
      if (Footprint moved = At(corner); moved.LiesOn([&](Cell cell) { return grid.Holds(cell) && isFree(cell); }))
        places.push_back(std::move(moved));
    return places;
  }
};

}  // namespace app

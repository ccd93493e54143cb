// The cells of a board and where they lie. It knows no nodes, so a board's rules can use it.
//
//   const Grid grid = {.columns = 9, .rows = 7, .size = 80};
//   for (const Cell way : Cell::ways) if (grid.Holds(cell + way)) ...
//   piece->position = grid.PlaceOf(cell);
#pragma once
#include <compare>
#include <vector>

#include "engine/geometry.h"

namespace app {

struct Cell {  // or a step from one to another; row 0 is the top one
  int column = 0, row = 0;
  friend Cell operator+(Cell a, Cell b) { return {a.column + b.column, a.row + b.row}; }
  friend Cell operator-(Cell a, Cell b) { return {a.column - b.column, a.row - b.row}; }
  auto operator<=>(const Cell&) const = default;
  static const Cell up, right, down, left, ways[4];
};
inline const Cell Cell::up = {0, -1}, Cell::right = {1, 0}, Cell::down = {0, 1}, Cell::left = {-1, 0};
inline const Cell Cell::ways[4] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};

struct Grid {
  int columns = 0, rows = 0;
  float size = 0;  // of a cell

  bool Holds(Cell cell) const { return cell.column >= 0 && cell.column < columns && cell.row >= 0 && cell.row < rows; }
  std::size_t IndexOf(Cell cell) const { return std::size_t(cell.row * columns + cell.column); }
  std::vector<Cell> Cells() const;    // in reading order
  eng::Vec PlaceOf(Cell cell) const;  // of its middle, from the board's
  Cell CellAt(eng::Vec place) const;  // may lie outside
};

}  // namespace app

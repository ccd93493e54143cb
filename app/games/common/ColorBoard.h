// A board of coloured pieces: groups that hang together, and columns that fall and close up. It knows no nodes; what
// has moved is told, so that the game can let its pieces follow.
//
//   ColorBoard stars({.columns = 8, .rows = 6});
//   stars.Remove(stars.GroupAt(cell));
//   for (const auto& [from, to] : stars.Fall()) ...;
//   for (const auto& [from, to] : stars.CloseColumns()) ...;
#pragma once
#include <functional>

#include "app/games/common/Grid.h"

namespace app {

// `start`, and every cell that `belongs` and is joined to it over the edges of such cells; the nearest first.
std::vector<Cell> connectedGroup(const Grid& grid, Cell start, const std::function<bool(Cell)>& belongs);

struct ColorBoard {
  static constexpr int empty = -1;
  struct Move {
    Cell from, to;
    bool operator==(const Move&) const = default;
  };

  Grid grid;
  std::vector<int> colors;  // in reading order

  explicit ColorBoard(Grid grid = {}) : grid(grid), colors(size_t(grid.columns * grid.rows), empty) {}
  int& operator[](Cell cell) { return colors.at(grid.IndexOf(cell)); }
  int At(Cell cell) const { return grid.Holds(cell) ? colors[grid.IndexOf(cell)] : empty; }  // also outside

  std::vector<Cell> GroupAt(Cell cell) const;     // of its colour; none for an empty cell
  std::vector<std::vector<Cell>> Groups() const;  // all, lone pieces too
  bool HasPair() const;                           // two neighbours of one colour

  // The moves come in an order in which each finds its goal free.
  void Remove(const std::vector<Cell>& cells);
  std::vector<Move> Fall();          // into the gaps, towards the last row
  std::vector<Move> CloseColumns();  // to the left, over those that are empty
};

}  // namespace app

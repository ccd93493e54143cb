// Pieces on a board with one gap, into which a neighbour can slide. It knows no nodes.
//
//   SlidingBoard board({.columns = 3, .rows = 3});      piece k lies in cell k; the last cell is the gap
//   board.Slide(Cell::down);                            the piece above the gap comes down
//   if (board.IsSolved()) ...
#pragma once
#include <algorithm>
#include <numeric>
#include <set>
#include <stdexcept>
#include <utility>

#include "app/games/common/Grid.h"
#include "engine/lists.h"

namespace app {

class SlidingBoard {
 public:
  explicit SlidingBoard(Grid cells = {}) : grid(cells), pieces(cells.Cells().size()), space(corner()) {
    std::iota(pieces.begin(), pieces.end(), 0);
  }
  SlidingBoard(Grid cells, std::vector<std::size_t> pieces, Cell gap)
      : grid(cells), pieces(std::move(pieces)), space(gap) {}

  Cell corner() const { return {grid.columns - 1, grid.rows - 1}; }
  Cell gap() const { return space; }
  std::size_t PieceAt(Cell cell) const { return pieces[grid.IndexOf(cell)]; }  // at the gap: the one taken out
  bool IsSolved() const { return std::ranges::is_sorted(pieces); }

  bool CanSlide(Cell way) const { return eng::isAmong(Cell::ways, way) && grid.Holds(space - way); }
  void Slide(Cell way) {  // against the edge nothing happens
    if (!CanSlide(way)) return;
    std::swap(pieces[grid.IndexOf(space)], pieces[grid.IndexOf(space - way)]);
    space = space - way;
  }
  void MoveGap(Cell way) { Slide(Cell() - way); }

  // The slides that bring home the first column that is not, and leave those before it alone; the last two come home
  // together. With none the picture is whole.
  std::vector<Cell> WayToNextColumn() const {
    int first = 0;
    while (first < grid.columns - 2 && IsHome(first, first)) ++first;
    const int last = first < grid.columns - 2 ? first : grid.columns - 1;
    const std::size_t taken = pieces.size() - 1, any = pieces.size();
    struct Step {
      SlidingBoard board;
      std::size_t before;
      Cell way;
    };
    std::vector<Step> steps = {{*this, 0, {}}};
    for (std::size_t& piece : steps[0].board.pieces)
      if (const int column = int(piece) % grid.columns; piece != taken && (column < first || column > last))
        piece = any;
    std::set<std::vector<std::size_t>> seen = {steps[0].board.pieces};
    for (std::size_t i = 0; i < steps.size(); ++i) {
      if (steps[i].board.IsHome(first, last)) {
        std::vector<Cell> ways;
        for (std::size_t k = i; k > 0; k = steps[k].before) ways.insert(ways.begin(), steps[k].way);
        return ways;
      }
      for (const Cell way : Cell::ways) {
        SlidingBoard next = steps[i].board;
        if (!next.CanSlide(way) || (next.gap() - way).column < first) continue;
        next.Slide(way);
        if (seen.insert(next.pieces).second) steps.push_back({std::move(next), i, way});
      }
    }
    throw std::logic_error("no slides make this picture whole");
  }

 private:
  bool IsHome(int firstColumn, int lastColumn) const {
    for (std::size_t at = 0; at < pieces.size(); ++at)
      if (const int column = int(at) % grid.columns; column >= firstColumn && column <= lastColumn && pieces[at] != at)
        return false;
    return true;
  }

  Grid grid;
  std::vector<std::size_t> pieces;
  Cell space;
};

}  // namespace app

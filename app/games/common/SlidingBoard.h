// Pieces on a board with one gap, into which a neighbour can slide. It knows no nodes.
//
//   SlidingBoard board({.columns = 3, .rows = 3});      piece k lies in cell k; the last cell is the gap
//   board.Slide(Cell::down);                            the piece above the gap comes down
//   if (board.IsSolved()) ...
#pragma once
#include <algorithm>
#include <cstdlib>
#include <numeric>
#include <optional>

#include "app/games/common/Grid.h"

namespace app {

class SlidingBoard {
 public:
  explicit SlidingBoard(Grid cells = {}) : grid(cells), pieces(cells.Cells().size()), space(corner()) {
    std::iota(pieces.begin(), pieces.end(), 0);
  }

  Cell corner() const { return {grid.columns - 1, grid.rows - 1}; }
  Cell gap() const { return space; }
  std::size_t PieceAt(Cell cell) const { return pieces[grid.IndexOf(cell)]; }  // at the gap: the one taken out
  bool IsSolved() const { return std::ranges::is_sorted(pieces); }

  bool CanSlide(Cell way) const { return std::ranges::count(Cell::ways, way) && grid.Holds(space - way); }
  void Slide(Cell way) {  // against the edge nothing happens
    if (!CanSlide(way)) return;
    std::swap(pieces[grid.IndexOf(space)], pieces[grid.IndexOf(space - way)]);
    space = space - way;
  }
  void MoveGap(Cell way) { Slide(Cell() - way); }

  // The first slide of a shortest way to the whole picture; none if that takes more slides than these.
  std::optional<Cell> FirstSlideHome(int atMost) const {
    std::optional<Cell> first;
    for (int slides = LeastSlides(); slides <= atMost && !first; ++slides) first = FirstOf(slides, Cell());
    return first;
  }

 private:
  int LeastSlides() const {  // as if no piece were in another's way
    int sum = 0;
    for (int at = 0; at < int(pieces.size()); ++at) {
      const int piece = int(pieces[std::size_t(at)]);
      if (piece + 1 == int(pieces.size())) continue;  // the one taken out
      sum += std::abs(piece % grid.columns - at % grid.columns) + std::abs(piece / grid.columns - at / grid.columns);
    }
    return sum;
  }
  std::optional<Cell> FirstOf(int slides, Cell last) const {  // that lead home
    for (const Cell way : Cell::ways) {
      if (!CanSlide(way) || way == Cell() - last) continue;
      SlidingBoard moved = *this;
      moved.Slide(way);
      if (moved.IsSolved() || (moved.LeastSlides() < slides && moved.FirstOf(slides - 1, way))) return way;
    }
    return {};
  }

  Grid grid;
  std::vector<std::size_t> pieces;
  Cell space;
};

}  // namespace app

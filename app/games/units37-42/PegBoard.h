// Figures on a cross of 33 cells. One jumps over a neighbour onto the free cell behind, and the neighbour goes.
#pragma once
#include <cstdlib>
#include <set>

#include "app/games/common/Grid.h"

namespace app {

struct PegBoard {
  struct Jump {
    Cell from, to;
    // The halves are exact, as Allows wants the two cells two apart on one line: from {3, 1} to
    // {3, 3} gives {3, 2}.
    Cell over() const { return {(from.column + to.column) / 2, (from.row + to.row) / 2}; }
  };
  static constexpr int side = 7;
  std::set<Cell> mapsInBtn;  // where figures stand

  static bool Holds(Cell cell) {
    // Distances from the middle cell {3, 3}: {1, 2} gives 2 and 1 and belongs to the cross, {1, 1}
    // gives 2 and 2 and is cut off.
    const int across = std::abs(cell.column - side / 2), down = std::abs(cell.row - side / 2);
    return across <= side / 2 && down <= side / 2 && (across <= 1 || down <= 1);
  }
  bool Allows(Jump jump) const {
    const int across = std::abs(jump.to.column - jump.from.column), down = std::abs(jump.to.row - jump.from.row);
    return across + down == 2 && across != down && Holds(jump.to) && !mapsInBtn.contains(jump.to) &&
           mapsInBtn.contains(jump.from) && mapsInBtn.contains(jump.over());
  }
  std::vector<Jump> Jumps() const {
    std::vector<Jump> jumps;
    for (const Cell from : mapsInBtn)
      for (const Cell way : Cell::ways)
        if (Allows({from, from + way + way})) jumps.push_back({from, from + way + way});
    return jumps;
  }
  // Does not ask Allows, so the caller must pass an allowed jump. This board itself stays as it
  // is.
  PegBoard After(Jump jump) const {
    PegBoard next = *this;
    next.mapsInBtn.erase(jump.from);
    next.mapsInBtn.erase(jump.over());
    next.mapsInBtn.insert(jump.to);
    return next;
  }
  // A won board has no jumps either, so it must be ruled out first.
  bool JudeFailed() const { return !IsWon() && Jumps().empty(); }
  bool IsWon() const { return mapsInBtn.size() < 2; }
};

}  // namespace app

// The numbers on a board of four by four, which slide and merge. It knows no nodes.
#pragma once
#include <algorithm>
#include <array>

#include "app/games/common/Grid.h"
#include "engine/lists.h"

namespace app {

struct MergeBoard {
  static constexpr int side = 4;
  static constexpr Grid grid = {side, side, 137};
  struct Slide {
    Cell from, to;
    bool merges;
  };

  std::array<int, side* side> values = {};  // in reading order; 0: empty

  int& operator[](Cell cell) { return values.at(grid.IndexOf(cell)); }
  int At(Cell cell) const { return grid.Holds(cell) ? values[grid.IndexOf(cell)] : -1; }
  int count() const { return int(values.size()) - int(std::ranges::count(values, 0)); }
  bool IsFull() const { return count() == int(values.size()); }
  int Highest() const { return std::ranges::max(values); }

  // All go that way as far as they can, the foremost first. What a merge has made does not merge again in this move.
  std::vector<Slide> Push(Cell way) {
    std::vector<Slide> slides;
    std::vector<Cell> cells = grid.Cells(), merged;
    if (way.column + way.row > 0) std::ranges::reverse(cells);
    for (const Cell from : cells) {
      if (At(from) == 0) continue;
      Cell to = from;
      while (At(to + way) == 0) to = to + way;
      const bool merges = At(to + way) == At(from) && !eng::isAmong(merged, to + way);
      if (merges) to = merged.emplace_back(to + way);
      if (to == from) continue;
      (*this)[to] += At(from);
      (*this)[from] = 0;
      slides.push_back({from, to, merges});
    }
    return slides;
  }

  bool JudgeGameEnd() const {
    return IsFull() && std::ranges::none_of(grid.Cells(), [this](Cell cell) {
             return At(cell) == At(cell + Cell::right) || At(cell) == At(cell + Cell::down);
           });
  }
};

}  // namespace app

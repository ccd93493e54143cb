// Eggs hidden in a grid, told by the lengths of their runs in each row and column.
#pragma once
#include "app/games/common/Grid.h"

namespace app {

struct Nonogram {
  using Clue = std::vector<int>;

  Grid grid;
  std::vector<bool> eggs;  // in reading order

  static Grid SizeOf(int level);
  static Nonogram Of(Grid grid, const std::vector<int>& order, int eggCount);  // the first cells of that order have one
  // `order` holds the order of the board before, and then the new one.
  static Nonogram Draw(int level, std::vector<int>& order);

  std::vector<Clue> RowClues() const;
  std::vector<Clue> ColumnClues() const;
};

}  // namespace app

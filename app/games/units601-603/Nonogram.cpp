/*
 * Makes boards of hidden eggs and the clues that describe them. Draw picks a size by level, a
 * number of eggs and a shuffled order of cells, and Of puts the eggs into the first cells of that
 * order. The clues are worked out from the eggs at each call, so they cannot fall out of step with
 * the board.
 */
#include "app/games/units601-603/Nonogram.h"

#include <algorithm>
#include <cmath>

#include "engine/random.h"

namespace app {
using eng::Random;

static std::vector<Nonogram::Clue> cluesOf(const Nonogram& board, bool areRows) {
  const Grid& grid = board.grid;
  const auto hasEgg = [&](Cell cell) { return grid.Holds(cell) && board.eggs[grid.IndexOf(cell)]; };
  std::vector<Nonogram::Clue> clues(size_t(areRows ? grid.rows : grid.columns));
  for (const Cell cell : grid.Cells()) {
    Nonogram::Clue& clue = clues[size_t(areRows ? cell.row : cell.column)];
    if (!hasEgg(cell)) continue;
    // An egg whose neighbour before it also has one lengthens the last run, otherwise it opens a
    // new one: egg, gap, egg, egg gives 1, 2. This needs the cells in reading order. Off the board
    // there is no egg, so a run never joins one in another line.
    if (hasEgg(cell + (areRows ? Cell::left : Cell::up))) ++clue.back();
    else clue.push_back(1);
  }
  return clues;
}

Grid Nonogram::SizeOf(int level) {
  static constexpr struct {
    int lastLevel, columns, rows;
  } sizes[] = {{2, 3, 1},  {4, 2, 2},  {7, 3, 2},  {12, 3, 3}, {16, 4, 4}, {19, 5, 3},
               {34, 5, 4}, {39, 5, 5}, {45, 6, 5}, {60, 7, 5}, {70, 8, 5}};
  for (const auto& size : sizes)
    if (level <= size.lastLevel) return {size.columns, size.rows};
  return {9, 5};
}

Nonogram Nonogram::Of(Grid grid, const std::vector<int>& order, int eggCount) {
  Nonogram board = {grid, std::vector<bool>(order.size())};
  for (int i = 0; i < eggCount; ++i) board.eggs[size_t(order[size_t(i)])] = true;
  return board;
}

Nonogram Nonogram::Draw(int level, std::vector<int>& order) {
  const Grid grid = SizeOf(level);
  const int cells = grid.columns * grid.rows;
  // From about 60 % of the cells to just under 80 %, so bombs remain: 9 cells get 5 to 7 eggs.
  const int eggCount = Random::between(std::max(1, int(float(cells) * 0.6f)), int(std::ceil(float(cells) * 0.8f)) - 1);
  // The order equals its own copy at first, so the loop draws at least once, and again if the same
  // order comes back.
  const std::vector<int> before = order;
  while (order == before) order = Random::distinct(cells, 0, cells - 1);
  return Of(grid, order, eggCount);
}

std::vector<Nonogram::Clue> Nonogram::RowClues() const { return cluesOf(*this, true); }
std::vector<Nonogram::Clue> Nonogram::ColumnClues() const { return cluesOf(*this, false); }

}  // namespace app

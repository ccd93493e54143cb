#include "app/games/units601-603/Nonogram.h"

#include <algorithm>
#include <cmath>

#include "engine/random.h"

namespace app {
using eng::Random;

namespace {

using Line = std::vector<size_t>;  // the cells of a row or a column
enum class Known { Not, Egg, Bomb };

std::vector<Line> linesOf(const Grid& grid, bool areRows) {
  std::vector<Line> lines(size_t(areRows ? grid.rows : grid.columns));
  for (const Cell cell : grid.Cells()) lines[size_t(areRows ? cell.row : cell.column)].push_back(grid.IndexOf(cell));
  return lines;
}

Nonogram::Clue runsOf(unsigned eggs) {  // a bit for each cell
  Nonogram::Clue runs;
  for (bool isInRun = false; eggs; eggs >>= 1) {
    if ((eggs & 1) && !isInRun) runs.push_back(0);
    isInRun = eggs & 1;
    if (isInRun) ++runs.back();
  }
  return runs;
}

std::vector<Nonogram::Clue> cluesOf(const Nonogram& board, bool areRows) {
  std::vector<Nonogram::Clue> clues;
  for (const Line& line : linesOf(board.grid, areRows)) {
    unsigned eggs = 0;
    for (size_t i = 0; i < line.size(); ++i) eggs |= unsigned(board.eggs[line[i]]) << i;
    clues.push_back(runsOf(eggs));
  }
  return clues;
}

// Settles the cells on which all ways to lay the clue agree. False: there was nothing new.
bool narrow(const Line& line, const Nonogram::Clue& clue, std::vector<Known>& known) {
  unsigned eggs = 0, bombs = 0, always = ~0u, ever = 0;
  for (size_t i = 0; i < line.size(); ++i) {
    eggs |= unsigned(known[line[i]] == Known::Egg) << i;
    bombs |= unsigned(known[line[i]] == Known::Bomb) << i;
  }
  for (unsigned way = 0; way < 1u << line.size(); ++way) {
    if ((way & eggs) != eggs || (way & bombs) || runsOf(way) != clue) continue;
    always &= way;
    ever |= way;
  }
  bool isNew = false;
  for (size_t i = 0; i < line.size(); ++i) {
    const bool isEgg = always >> i & 1, isBomb = !(ever >> i & 1);
    if (known[line[i]] != Known::Not || (!isEgg && !isBomb)) continue;
    known[line[i]] = isEgg ? Known::Egg : Known::Bomb;
    isNew = true;
  }
  return isNew;
}

}  // namespace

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
  const int eggCount = Random::between(std::max(1, int(float(cells) * 0.6f)), int(std::ceil(float(cells) * 0.8f)) - 1);
  for (const std::vector<int> before = order;;) {
    order = Random::distinct(cells, 0, cells - 1);
    Random::shuffle(order);
    const Nonogram board = Of(grid, order, eggCount);
    if (order != before && Solve(board.RowClues(), board.ColumnClues())) return board;
  }
}

std::vector<Nonogram::Clue> Nonogram::RowClues() const { return cluesOf(*this, true); }
std::vector<Nonogram::Clue> Nonogram::ColumnClues() const { return cluesOf(*this, false); }

std::optional<std::vector<bool>> Nonogram::Solve(const std::vector<Clue>& rows, const std::vector<Clue>& columns) {
  const Grid grid = {int(columns.size()), int(rows.size())};
  const std::vector<Line> across = linesOf(grid, true), down = linesOf(grid, false);
  std::vector<Known> known(rows.size() * columns.size(), Known::Not);
  for (bool isNew = true; isNew;) {
    isNew = false;
    for (size_t i = 0; i < rows.size(); ++i) isNew |= narrow(across[i], rows[i], known);
    for (size_t i = 0; i < columns.size(); ++i) isNew |= narrow(down[i], columns[i], known);
  }
  if (std::ranges::count(known, Known::Not)) return {};
  std::vector<bool> eggs;
  for (const Known cell : known) eggs.push_back(cell == Known::Egg);
  return eggs;
}

}  // namespace app

/*
 * Works on colour numbers alone: GroupAt spreads outwards from a cell, Remove empties cells, and
 * Fall and CloseColumns shift what remains and list each shift. CloseColumns moves pieces sideways
 * only and leaves gaps within a column, so Fall comes before it. Cells outside the grid read as
 * empty, which spares HasPair its own bounds tests.
 */
#include "app/games/common/ColorBoard.h"

#include <algorithm>
#include <utility>

#include "engine/lists.h"

namespace app {
using namespace eng;

std::vector<Cell> connectedGroup(const Grid& grid, Cell start, const std::function<bool(Cell)>& belongs) {
  std::vector<Cell> group = {start};
  // The list is also the queue: cells appended here are visited later by this same loop.
  for (size_t i = 0; i < group.size(); ++i) {
    for (const Cell way : Cell::ways) {
      const Cell next = group[i] + way;
      if (grid.Holds(next) && belongs(next) && !isAmong(group, next)) group.push_back(next);
    }
  }
  return group;
}

std::vector<Cell> ColorBoard::GroupAt(Cell cell) const {
  const int color = At(cell);
  if (color == empty) return {};
  return connectedGroup(grid, cell, [&](Cell other) { return At(other) == color; });
}

std::vector<std::vector<Cell>> ColorBoard::Groups() const {
  std::vector<std::vector<Cell>> groups;
  // Groups already listed are emptied in this copy, so each is listed once, from its first cell in
  // reading order.
  ColorBoard rest = *this;
  for (const Cell cell : grid.Cells())
    if (rest.At(cell) != empty) rest.Remove(groups.emplace_back(GroupAt(cell)));
  return groups;
}

bool ColorBoard::HasPair() const {
  return std::ranges::any_of(grid.Cells(), [this](Cell cell) {
    // Right and down are enough, since a pair to the left or above is met from its other cell.
    return At(cell) != empty && (At(cell) == At(cell + Cell::right) || At(cell) == At(cell + Cell::down));
  });
}

void ColorBoard::Remove(const std::vector<Cell>& cells) {
  for (const Cell cell : cells) (*this)[cell] = empty;
}

static void carry(ColorBoard& board, Cell from, Cell to, std::vector<ColorBoard::Move>& moves) {
  if (from == to) return;
  board[to] = std::exchange(board[from], ColorBoard::empty);
  moves.push_back({from, to});
}

std::vector<ColorBoard::Move> ColorBoard::Fall() {
  std::vector<Move> moves;
  for (int column = 0; column < grid.columns; ++column) {
    // From the last row up: with pieces in rows 0 and 2 of three, row 2 stays and row 0 goes to
    // row 1.
    int lowestFree = grid.rows - 1;
    for (int row = grid.rows - 1; row >= 0; --row)
      if (At({column, row}) != empty) carry(*this, {column, row}, {column, lowestFree--}, moves);
  }
  return moves;
}

std::vector<ColorBoard::Move> ColorBoard::CloseColumns() {
  std::vector<Move> moves;
  int firstFree = 0;
  for (int column = 0; column < grid.columns; ++column) {
    bool isUsed = false;
    for (int row = 0; row < grid.rows; ++row) {
      if (At({column, row}) == empty) continue;
      isUsed = true;
      carry(*this, {column, row}, {firstFree, row}, moves);
    }
    firstFree += isUsed;
  }
  return moves;
}

}  // namespace app

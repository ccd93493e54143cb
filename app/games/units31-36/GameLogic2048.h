// A plainer board of merging numbers, for a display of its owner's: a line merges once a move, each new number is a 2,
// and there is no target. Up is towards y = 3.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/handler.h"
#include "engine/random.h"

namespace app {

class GameLogic2048 {
 public:
  static constexpr int side = 4, empty = -1;
  static constexpr int upArrow = 273, downArrow = 274, rightArrow = 275;  // key codes; any other moves left
  struct Cell {
    int x, y, value;
  };

  std::vector<Cell> cells;  // y * side + x
  int maxNumberOnDesktop = -1;
  eng::Handler<const std::vector<Cell>&> dispalyAction;  // after every move and every new number

  GameLogic2048() {
    for (int i = 0; i < side * side; ++i) cells.push_back({i % side, i / side, empty});
  }

  // True: the game is over.
  bool Move(int moveID, bool& usefulMove, int& currentMaxValue) {
    usefulMove = false;
    for (int line = 0; line < side; ++line) usefulMove |= MoveLine(moveID, line);
    int x = 0, y = 0, value = 0;
    if (usefulMove) SpwanARandomNumber(x, y, value);
    dispalyAction(cells);
    currentMaxValue = maxNumberOnDesktop;
    return isGameOver();
  }

  // False: the board is full.
  bool SpwanARandomNumber(int& positionX, int& positionY, int& value) {
    std::vector<Cell*> free;
    for (Cell& cell : cells)
      if (cell.value == empty) free.push_back(&cell);
    if (!free.empty()) {
      Cell& cell = *eng::Random::pick(free);
      cell.value = value = 2;
      positionX = cell.x;
      positionY = cell.y;
      maxNumberOnDesktop = std::max(maxNumberOnDesktop, value);
    }
    dispalyAction(cells);
    return !free.empty();
  }

  bool isGameOver() const {
    return std::ranges::none_of(cells, [this](const Cell& cell) {
      const size_t at = size_t(cell.y * side + cell.x);
      return cell.value == empty || (cell.x + 1 < side && cells[at + 1].value == cell.value) ||
             (cell.y + 1 < side && cells[at + side].value == cell.value);
    });
  }

 private:
  int& ValueAt(int moveID, int line, int fromEdge) {
    const bool isUpright = moveID == upArrow || moveID == downArrow;
    const int along = moveID == upArrow || moveID == rightArrow ? side - 1 - fromEdge : fromEdge;
    return cells[size_t(isUpright ? along * side + line : line * side + along)].value;
  }

  bool MoveLine(int moveID, int line) {
    std::vector<int> before;
    for (int i = 0; i < side; ++i) before.push_back(ValueAt(moveID, line, i));
    std::vector<int> stack = before;
    std::erase(stack, empty);
    Caculate(stack);
    stack.resize(side, empty);
    for (int i = 0; i < side; ++i) ValueAt(moveID, line, i) = stack[size_t(i)];
    return stack != before;
  }

  void Caculate(std::vector<int>& stack) {
    const auto pair = std::ranges::adjacent_find(stack);
    if (pair == stack.end()) return;
    *pair *= 2;
    maxNumberOnDesktop = std::max(maxNumberOnDesktop, *pair);
    stack.erase(pair + 1);
  }
};

}  // namespace app

// A player of sliding pictures, who reads the pieces' numbers and puts them home column by column.
#pragma once
#include <unordered_map>

#include "app/games/common/Board_test.h"

namespace app {

struct SeenPicture {
  static constexpr char gap = '_', anyPiece = '?';
  Grid grid;
  std::string cells;  // in reading order: 'a' belongs in the first

  explicit SeenPicture(Child& child)
      : grid(child.node("board").get<GridCursor>().grid), cells(grid.Cells().size(), gap) {
    for (const Node* piece : child.node("cards").children())
      if (const Cell cell = grid.CellAt(piece->position); grid.Holds(cell))
        cells[grid.IndexOf(cell)] = char('a' + std::stoi(Child::text(*piece)) - 1);
  }
  Cell cellOf(size_t index) const { return {int(index) % grid.columns, int(index) / grid.columns}; }
  Cell gapCell() const { return cellOf(cells.find(gap)); }

  // The ways that pieces slide to bring those of these columns home, leaving the columns before them alone.
  std::vector<Cell> waysToFinish(int first, int last) const {
    const auto matters = [&](char piece) {
      const int column = (piece - 'a') % grid.columns;
      return piece != gap && piece != anyPiece && column >= first && column <= last;
    };
    std::string start = cells;
    std::ranges::replace_if(
        start, [&](char piece) { return piece != gap && !matters(piece); }, anyPiece);
    struct Step {
      std::string cells;
      size_t before;
      Cell way;
    };
    std::vector<Step> steps = {{start, 0, {}}};
    std::unordered_map<std::string, bool> seen = {{start, true}};
    for (size_t i = 0; i < steps.size(); ++i) {
      const std::string now = steps[i].cells;
      bool isDone = true;
      for (size_t k = 0; k < now.size() && isDone; ++k) isDone = !matters(now[k]) || size_t(now[k] - 'a') == k;
      if (isDone) {
        std::vector<Cell> ways;
        for (size_t k = i; k > 0; k = steps[k].before) ways.insert(ways.begin(), steps[k].way);
        return ways;
      }
      for (const Cell way : Cell::ways) {
        const Cell from = cellOf(now.find(gap)) - way;
        if (!grid.Holds(from) || from.column < first) continue;
        std::string next = now;
        std::swap(next[now.find(gap)], next[grid.IndexOf(from)]);
        if (seen.emplace(next, true).second) steps.push_back({next, i, way});
      }
    }
    throw std::runtime_error("this picture cannot be solved: " + cells);
  }
};

inline void solvePicture(Child& child, bool taps) {
  constexpr Key keys[] = {Key::Up, Key::Right, Key::Down, Key::Left};  // as Cell::ways
  GridCursor& board = child.node("board").get<GridCursor>();
  child.waitForControl();
  for (int first = 0; first <= board.grid.columns - 2; ++first) {
    const int last = first == board.grid.columns - 2 ? first + 1 : first;
    for (const Cell way : SeenPicture(child).waysToFinish(first, last)) {
      if (taps && !child.byRemote) pressCell(child, board, SeenPicture(child).gapCell() - way);
      else child.steer(keys[std::ranges::find(Cell::ways, way) - Cell::ways]);
      child.wait(0.4);
    }
  }
}

}  // namespace app

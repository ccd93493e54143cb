/*
 * Digs flat mazes with a MazeWalk that is one cell deep in z. Dig() follows the walk until its
 * stack is empty and copies the stack whenever it reaches an end, which gives the way there. Both
 * Search() methods rest on it and differ in whether the walk may go on through an end.
 */
#include "app/gameshell/Maze.h"

#include <algorithm>
#include <cstdlib>

#include "app/gameshell/MazeWalk.h"

namespace app {

static bool touching(const Maze::Cell& a, const Maze::Cell& b) {
  return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1;
}

Maze::Maze(int width, int height) : width(width), height(height) {
  // Row by row, as At() reckons: with a width of 3, cell (2, 1) has index 5. The walk's cells lie
  // in the same order, which the copying in Dig() needs.
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) cells.push_back({x, y});
}

std::vector<Maze::Cell> Maze::GetNeighbor(const Cell& of) const {
  std::vector<Cell> found;
  for (const auto& [x, y] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
    if (of.x + x >= 0 && of.x + x < width && of.y + y >= 0 && of.y + y < height)
      found.push_back(At(of.x + x, of.y + y));
  return found;
}

static Maze::Cell flat(const MazeCell& cell) {
  return {cell.x, cell.y, cell.left, cell.right, cell.up, cell.down, cell.visited};
}

// It goes on until it is back at the start and stuck there, so it digs all that can be reached.
std::vector<std::vector<Maze::Cell>> Maze::Dig(Cell start, const std::vector<Cell>& ends, bool endsAreClosed) {
  MazeWalk walk(width, 1, height);
  MazeWalk::Path endCells;
  for (const Cell& end : ends) endCells.push_back(&walk.At({end.x, end.y}));
  std::vector<std::vector<Cell>> ways(ends.size());
  walk.Begin({start.x, start.y});
  while (!walk.stepStack().empty()) {
    if (!walk.StepOn()) {
      walk.StepBack();
      continue;
    }
    const auto end = std::ranges::find(endCells, walk.stepStack().back());
    if (end == endCells.end()) continue;
    // The cells are copied with the passages open at this moment. Branches dug later show only in
    // Cells().
    for (const MazeCell* cell : walk.stepStack()) ways[size_t(end - endCells.begin())].push_back(flat(*cell));
    // Leaving an end at once keeps the walk from digging on from it, so it has a single opening.
    if (endsAreClosed) walk.StepBack();
  }
  std::ranges::transform(walk.cells(), cells.begin(), flat);
  return ways;
}

std::vector<Maze::Cell> Maze::Search(int startX, int startY, int endX, int endY) {
  std::vector<Cell> way = Dig({startX, startY}, {{endX, endY}}, false)[0];
  // The walk never steps onto its own start, so a start that is also the end gives an empty way,
  // and the start alone is returned.
  return way.empty() ? std::vector{At(startX, startY)} : way;
}
std::vector<std::vector<Maze::Cell>> Maze::Search(Cell start, const std::vector<Cell>& ends) {
  return Dig(start, ends, true);
}

std::vector<Maze::Cell> Maze::RemoveCloseRote(const std::vector<Cell>& way) {
  std::vector<Cell> out;
  for (const Cell& cell : way) {
    // Cutting back to the earliest cell touched removes the whole loop: (0,0), (1,0), (1,1), (0,1)
    // becomes (0,0), (0,1). Walls are not considered.
    const auto earliest =
        std::find_if(out.begin(), out.end(), [&](const Cell& other) { return touching(other, cell); });
    if (earliest != out.end()) out.erase(earliest + 1, out.end());
    out.push_back(cell);
  }
  return out;
}

}  // namespace app

#include "app/gameshell/Maze.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string>

#include "engine/random.h"

namespace app {
using eng::Random;

static bool touching(const Maze::Cell& a, const Maze::Cell& b) {
  return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1;
}

Maze::Maze(int width, int height) : width(width), height(height) {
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

void Maze::OpenWall(Cell& from, Cell& to) {
  if (to.x > from.x) from.right = to.left = true;
  if (to.x < from.x) from.left = to.right = true;
  if (to.y > from.y) from.up = to.down = true;
  if (to.y < from.y) from.down = to.up = true;
}

std::vector<std::vector<Maze::Cell>> Maze::Dig(Cell start, const std::vector<Cell>& ends, bool endsAreClosed) {
  std::vector<Cell> named = ends;
  named.push_back(start);
  for (const Cell& cell : named)
    if (cell.x < 0 || cell.y < 0 || cell.x >= width || cell.y >= height)
      throw std::out_of_range("a maze of " + std::to_string(width) + " x " + std::to_string(height) +
                              " holds neither start nor end outside it");
  const auto index = [this](const Cell& cell) { return size_t(cell.x + cell.y * width); };
  for (Cell& cell : cells) cell = {cell.x, cell.y};
  std::vector<size_t> walk = {index(start)};
  std::vector<std::vector<Cell>> ways(ends.size());
  cells[walk[0]].visited = true;
  while (!walk.empty()) {
    std::vector<Cell> open = GetNeighbor(cells[walk.back()]);
    std::erase_if(open, [](const Cell& cell) { return cell.visited; });
    if (open.empty()) {
      walk.pop_back();
      continue;
    }
    const size_t to = index(Random::pick(open));
    cells[to].visited = true;
    OpenWall(cells[walk.back()], cells[to]);
    walk.push_back(to);
    for (size_t i = 0; i < ends.size(); ++i) {
      if (to != index(ends[i])) continue;
      for (const size_t cell : walk) ways[i].push_back(cells[cell]);
      if (endsAreClosed) walk.pop_back();
      break;
    }
  }
  return ways;
}

std::vector<Maze::Cell> Maze::Search(int startX, int startY, int endX, int endY) {
  std::vector<Cell> way = Dig({startX, startY}, {{endX, endY}}, false)[0];
  return way.empty() ? std::vector{At(startX, startY)} : way;
}
std::vector<std::vector<Maze::Cell>> Maze::Search(Cell start, const std::vector<Cell>& ends) {
  return Dig(start, ends, true);
}

std::vector<Maze::Cell> Maze::RemoveCloseRote(const std::vector<Cell>& way) {
  std::vector<Cell> out;
  for (const Cell& cell : way) {
    const auto earliest =
        std::find_if(out.begin(), out.end(), [&](const Cell& other) { return touching(other, cell); });
    if (earliest != out.end()) out.erase(earliest + 1, out.end());
    out.push_back(cell);
  }
  return out;
}

}  // namespace app

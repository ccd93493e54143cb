// Mazes: a grid whose walls are opened by a random walk until every cell can be reached.
#pragma once
#include <cstddef>
#include <vector>

namespace app {

class Maze {
 public:
  struct Cell {
    int x = 0, y = 0;
    bool left = false, right = false, up = false, down = false;  // open passages; up is y + 1
    bool visited = false;
  };
  Maze(int width, int height);

  // Digs a new one and returns the way from start to end, both included.
  std::vector<Cell> Search(int startX, int startY, int endX, int endY);
  // The same with several ends, each with one opening. A way that could not be dug, behind other ends, is empty.
  std::vector<std::vector<Cell>> Search(Cell start, const std::vector<Cell>& ends);
  const Cell& At(int x, int y) const { return cells.at(size_t(x + y * width)); }
  std::vector<Cell> GetNeighbor(const Cell& of) const;  // beside it, whatever the walls
  const std::vector<Cell>& Cells() const { return cells; }

  // Leaves out the detours of a way: no two of its cells touch but those that follow each other.
  static std::vector<Cell> RemoveCloseRote(const std::vector<Cell>& way);

 private:
  std::vector<std::vector<Cell>> Dig(Cell start, const std::vector<Cell>& ends, bool endsAreClosed);
  int width, height;
  std::vector<Cell> cells;
};

}  // namespace app

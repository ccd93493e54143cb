// The maze of the chase: a walk from the entrance opens walls until all cells are joined, each two by one way.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/random.h"

namespace app::T406L1 {

// Two of one sign are opposite; two of different signs are at right angles.
enum MoveDir { Left = 1, Right = 2, Up = -1, Down = -2 };

struct CellT406L1 {
  int x = 0, y = 0;  // y grows upwards
  std::vector<MoveDir> moveDirList;
  bool isVisited = false;

  bool IsOpen(MoveDir side) const { return std::ranges::count(moveDirList, side) > 0; }
  void Reset() {
    moveDirList.clear();
    isVisited = false;
  }
};

class MazeT406L1 {
 public:
  MazeT406L1(int width, int height) : width(width), height(height), AllCellList(size_t(width)) {
    for (int x = 0; x < width; ++x)
      for (int y = 0; y < height; ++y) AllCellList[size_t(x)].push_back({x, y});
  }
  MazeT406L1(const MazeT406L1&) = delete;

  const int width, height;
  std::vector<std::vector<CellT406L1>> AllCellList;  // by x, then y
  CellT406L1 *StartCell = nullptr, *EndCell = nullptr;

  CellT406L1* At(int x, int y) {  // null beyond the edge
    return x >= 0 && x < width && y >= 0 && y < height ? &AllCellList[size_t(x)][size_t(y)] : nullptr;
  }
  CellT406L1* GetDirCell(const CellT406L1& cell, MoveDir side) {
    return At(cell.x + (side == Right) - (side == Left), cell.y + (side == Up) - (side == Down));
  }

  void ResetMazeInfo() {
    for (std::vector<CellT406L1>& column : AllCellList)
      for (CellT406L1& cell : column) cell.Reset();
    const int row = eng::Random::between(0, height - 1);
    curCell = StartCell = At(0, row);
    EndCell = At(width - 1, height - 1 - row);
    curCell->isVisited = true;
    std::vector<CellT406L1*> stack;
    while (!NextSearch(stack)) continue;
  }

 private:
  CellT406L1* curCell = nullptr;

  // One step of the walk. True: it is over.
  bool NextSearch(std::vector<CellT406L1*>& stack) {
    std::vector<CellT406L1*> unvisited = GetRoundCellList(*curCell);
    if (unvisited.empty()) {
      if (stack.size() < 3) return true;
      stack.pop_back();
    } else {
      stack.push_back(eng::Random::pick(unvisited));
      stack.back()->isVisited = true;
      OpenWall(*curCell, *stack.back());
    }
    curCell = stack.back();
    return false;
  }

  std::vector<CellT406L1*> GetRoundCellList(const CellT406L1& cell) {
    std::vector<CellT406L1*> found;
    for (const MoveDir side : {Right, Left, Up, Down})
      if (CellT406L1* beside = GetDirCell(cell, side); beside && !beside->isVisited) found.push_back(beside);
    return found;
  }

  void OpenWall(CellT406L1& current, CellT406L1& neighbour) {
    for (const MoveDir side : {Right, Left, Up, Down}) {
      if (GetDirCell(current, side) == &neighbour) current.moveDirList.push_back(side);
      if (GetDirCell(neighbour, side) == &current) neighbour.moveDirList.push_back(side);
    }
  }
};

}  // namespace app::T406L1

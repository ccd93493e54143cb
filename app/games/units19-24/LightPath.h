// Paths that visit every tile of a square board once. Plain rules, without nodes.
#pragma once
#include <algorithm>
#include <optional>
#include <set>

#include "app/games/common/Grid.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

using LightPath = std::vector<Cell>;  // from the switch to the one tile that lights them all

// A map tells for each tile, in reading order, its place along the path.
inline LightPath pathOfMap(const std::vector<int>& map, int side) {
  LightPath path(map.size());
  for (int i = 0; i < side * side; ++i) path[size_t(map[size_t(i)])] = {i % side, i / side};
  return path;
}

inline LightPath teachingPath() { return pathOfMap({15, 14, 13, 12, 8, 9, 10, 11, 7, 6, 5, 4, 0, 1, 2, 3}, 4); }

inline LightPath builtInPath(int side) {
  // clang-format off
  std::vector<std::vector<int>> maps[] = {
      {{14,13,12,11, 15,8,9,10, 6,7,0,1, 5,4,3,2},
       {9,8,7,6, 10,3,4,5, 11,2,1,0, 12,13,14,15},
       {15,14,13,12, 4,5,6,11, 3,2,7,10, 0,1,8,9},
       {15,0,3,4, 14,1,2,5, 13,10,9,6, 12,11,8,7}},
      {{16,15,14,13,12, 17,8,9,10,11, 18,7,0,1,2, 19,6,5,4,3, 20,21,22,23,24},
       {0,3,4,21,20, 1,2,5,22,19, 10,9,6,23,18, 11,8,7,24,17, 12,13,14,15,16},
       {20,19,18,17,16, 21,6,5,0,15, 22,7,4,1,14, 23,8,3,2,13, 24,9,10,11,12},
       {22,23,24,13,12, 21,18,17,14,11, 20,19,16,15,10, 3,4,5,6,9, 2,1,0,7,8}},
      {{0,5,6,11,12,13, 1,4,7,10,15,14, 2,3,8,9,16,17, 35,30,29,24,23,18, 34,31,28,25,22,19, 33,32,27,26,21,20},
       {16,15,12,11,2,1, 17,14,13,10,3,0, 18,19,20,9,4,5, 23,22,21,8,7,6, 24,27,28,31,32,35, 25,26,29,30,33,34},
       {35,32,31,30,29,28, 34,33,24,25,26,27, 21,22,23,0,1,2, 20,19,18,5,4,3, 15,16,17,6,7,8, 14,13,12,11,10,9}}};
  // clang-format on
  return pathOfMap(eng::Random::pick(maps[side - 4]), side);
}

// One attempt at a new path. It grows from its start and, once it has left a dead end behind, from there too.
class PathWalk {
 public:
  explicit PathWalk(int side) : grid{side, side} {}

  std::optional<LightPath> GenerateMap() {
    const size_t tiles = size_t(grid.columns * grid.rows);
    startPathList = {{eng::Random::between(0, grid.columns - 1), eng::Random::between(0, grid.rows - 1)}};
    while (startPathList.size() + endPathList.size() < tiles)
      if (!(endPathList.empty() ? GrowStart() : GrowEither())) return {};
    if (!endPathList.empty() && !isAmong(Cell::ways, startPathList.back() - endPathList.back())) return {};
    startPathList.insert(startPathList.end(), endPathList.rbegin(), endPathList.rend());
    return startPathList;
  }

 private:
  using Cells = std::vector<Cell>;

  Cells GetRoundPoint(Cell cell) const {
    Cells free;
    for (const Cell way : {Cell::up, Cell::down, Cell::right, Cell::left}) {
      const Cell next = cell + way;
      if (grid.Holds(next) && !isAmong(startPathList, next) && !isAmong(endPathList, next)) free.push_back(next);
    }
    return free;
  }
  bool TakeDeadEnd(const Cells& among, Cells& list) const {
    const auto found = std::ranges::find_if(among, [this](Cell cell) { return GetRoundPoint(cell).size() == 1; });
    if (found != among.end()) list.push_back(*found);
    return found != among.end();
  }
  static bool TakeAny(Cells among, Cells& list) {
    if (!among.empty()) list.push_back(eng::Random::pick(among));
    return !among.empty();
  }

  bool GrowStart() {
    const Cells free = GetRoundPoint(startPathList.back());
    const bool grew = (free.size() > 1 && TakeDeadEnd(preNodeRoundList, endPathList)) || TakeAny(free, startPathList);
    preNodeRoundList = free;
    return grew;
  }
  bool GrowEither() {
    const Cells atStart = GetRoundPoint(startPathList.back()), atEnd = GetRoundPoint(endPathList.back());
    if (atStart.size() == 1) return TakeAny(atStart, startPathList);
    if (atEnd.size() == 1) return TakeAny(atEnd, endPathList);
    return TakeDeadEnd(atStart, startPathList) || TakeDeadEnd(atEnd, endPathList) || TakeAny(atStart, startPathList) ||
           TakeAny(atEnd, endPathList);
  }

  Grid grid;
  Cells startPathList, endPathList, preNodeRoundList;
};

// New paths, none of them twice; a built-in one when ten attempts have failed.
class MapT405L3 {
 public:
  LightPath GetMapOrderInfo(int side) {
    constexpr int attempts = 10;
    for (int attempt = 0; attempt < attempts; ++attempt) {
      const std::optional<LightPath> path = PathWalk(side).GenerateMap();
      if (path && alreadyUseMapList.insert(*path).second) return *path;
    }
    alreadyUseMapList.clear();
    return builtInPath(side);
  }

 private:
  std::set<LightPath> alreadyUseMapList;
};

}  // namespace app

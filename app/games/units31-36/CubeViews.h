// Groups of cubes on a floor of three by three that differ when they are seen from above. It knows no nodes.
#pragma once
#include <algorithm>
#include <array>
#include <vector>

#include "engine/lists.h"
#include "engine/random.h"

namespace app {

class CubeGroup {
 public:
  static constexpr int side = 3, levels = 4, kinds = 3, none = -1;
  using Column = std::vector<int>;  // the kinds of its cubes, from the floor up

  // Three groups of so many cubes and floor holes; no two look alike from above.
  static std::vector<CubeGroup> CalculationCubePos(int count, int holes) {
    std::vector<CubeGroup> groups;
    while (groups.size() < 3) {
      CubeGroup group;
      group.CalculationGroupPos(count, holes);
      if (std::ranges::count(groups, group.topView(), &CubeGroup::topView) == 0) groups.push_back(group);
    }
    return groups;
  }

  const Column& At(int x, int z) const { return cubeInfos[size_t(x * side + z)]; }
  std::vector<int> topView() const {
    std::vector<int> tops;
    for (const Column& column : cubeInfos) tops.push_back(column.empty() ? none : column.back());
    return tops;
  }

 private:
  using Line = std::vector<int>;  // cells, as x * side + z

  // Stacks stand along the far edges, x = 0 and z = 2, and in line with no hole.
  static std::array<Line, 2> StackLines(const std::vector<int>& holes) {
    std::array<Line, 2> lines;
    for (int i = 0; i < side; ++i) {
      if (std::ranges::none_of(holes, [i](int hole) { return hole % side == i; })) lines[0].push_back(i);
      if (std::ranges::none_of(holes, [i](int hole) { return hole / side == i; }))
        lines[1].push_back(i * side + side - 1);
    }
    return lines;
  }
  static int Room(const std::array<Line, 2>& lines) {
    int cells = int(lines[0].size());
    for (const int cell : lines[1]) cells += !eng::isAmong(lines[0], cell);
    return cells * (levels - 1);
  }

  void CalculationGroupPos(int count, int holeCount) {
    int toStack = count - (side * side - holeCount);
    std::vector<int> holes;
    do holes = eng::Random::distinct(holeCount, 0, side * side - 1);
    while (Room(StackLines(holes)) < toStack);
    for (int cell = 0; cell < side * side; ++cell)
      if (!eng::isAmong(holes, cell)) AddCube(cell);
    std::array<Line, 2> lines = StackLines(holes);
    for (size_t turn = 0; toStack > 0; ++turn) toStack -= AddCube(eng::Random::pick(lines[turn % 2]));
  }
  bool AddCube(int cell) {
    Column& column = cubeInfos[size_t(cell)];
    if (column.size() == levels) return false;
    column.push_back(eng::Random::between(0, kinds - 1));
    return true;
  }

  std::array<Column, side * side> cubeInfos;
};

}  // namespace app

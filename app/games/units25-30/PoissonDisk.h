// Points that are scattered by chance, yet keep apart, over a square whose opposite edges meet.
#pragma once
#include <cmath>
#include <vector>

#include "app/core/Log.h"
#include "engine/geometry.h"
#include "engine/random.h"

namespace app {

class PoissonDiskGenerator {
 public:
  float minDist = 5, sampleRange = 256;
  int k = 30;  // tries round each point

  bool IsInputsValid() const { return minDist > 0 && k > 0 && minDist < sampleRange; }

  // In the order in which they were found. None for invalid inputs.
  std::vector<eng::Vec> Generate() {
    if (!IsInputsValid()) {
      Log::Error("Invalid inputs.");
      return {};
    }
    gridCellSize = minDist / std::sqrt(2.f);
    gridLength = int(std::ceil(sampleRange / gridCellSize));
    grid.assign(size_t(gridLength * gridLength), false);
    resultSet.clear();
    TryToAdd({UpTo(ceiledSampleRange()), UpTo(ceiledSampleRange())});
    for (size_t i = 0; i < resultSet.size(); ++i) {
      for (int attempt = 0; attempt < k; ++attempt) {
        const float angle = UpTo(6.2831855f);
        const float radius = minDist + UpTo(minDist);
        TryToAdd(resultSet[i] + eng::Vec{std::cos(angle), std::sin(angle)} * radius);
      }
    }
    std::erase_if(resultSet, [this](eng::Vec point) { return point.x > sampleRange || point.y > sampleRange; });
    return resultSet;
  }

 private:
  std::vector<eng::Vec> resultSet;
  std::vector<bool> grid;
  float gridCellSize = 0;
  int gridLength = 0;

  static float UpTo(float most) {
    constexpr int steps = 100000;
    return most * float(eng::Random::between(0, steps)) / steps;
  }
  float ceiledSampleRange() const { return gridCellSize * float(gridLength); }
  float WrapRepeatFloat(float f) const { return f - ceiledSampleRange() * std::floor(f / ceiledSampleRange()); }
  int PositionToGridIndex(float f) const { return int(WrapRepeatFloat(f) / gridCellSize); }
  int WrapIndex(int i) const { return (i + gridLength) % gridLength; }
  size_t CellAt(int x, int y) const { return size_t(WrapIndex(x) + WrapIndex(y) * gridLength); }

  // Only where neither its cell nor one of the eight around holds a point.
  void TryToAdd(eng::Vec point) {
    const int x = PositionToGridIndex(point.x), y = PositionToGridIndex(point.y);
    for (int dx = -1; dx <= 1; ++dx)
      for (int dy = -1; dy <= 1; ++dy)
        if (grid[CellAt(x + dx, y + dy)]) return;
    grid[CellAt(x, y)] = true;
    resultSet.push_back({WrapRepeatFloat(point.x), WrapRepeatFloat(point.y)});
  }
};

}  // namespace app

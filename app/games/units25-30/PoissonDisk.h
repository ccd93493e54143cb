// Points that are scattered by chance, yet keep apart, over a square whose opposite edges meet.
#pragma once
#include <cmath>
#include <vector>

#include "app/core/Log.h"
#include "engine/geometry.h"
#include "engine/random.h"

namespace app {
using namespace eng;

class PoissonDiskGenerator {
 public:
  float minDist = 5, sampleRange = 256;
  int k = 30;  // tries round each point

  bool IsInputsValid() const { return minDist > 0 && k > 0 && minDist < sampleRange; }

  // In the order in which they were found. None for invalid inputs.
  std::vector<Vec> Generate() {
    if (!IsInputsValid()) {
      Log::Error("Invalid inputs.");
      return {};
    }
    gridCellSize = minDist / std::sqrt(2.f);
    gridLength = int(std::ceil(sampleRange / gridCellSize));
    grid.assign(size_t(gridLength * gridLength), false);
    resultSet.clear();
    TryToAdd({Random::real(0, ceiledSampleRange()), Random::real(0, ceiledSampleRange())});
    for (size_t i = 0; i < resultSet.size(); ++i) {
      for (int attempt = 0; attempt < k; ++attempt) {
        const float angle = Random::real(0, 2 * pi);
        const float radius = minDist + Random::real(0, minDist);
        TryToAdd(resultSet[i] + Vec{std::cos(angle), std::sin(angle)} * radius);
      }
    }
    std::erase_if(resultSet, [this](Vec point) { return point.x > sampleRange || point.y > sampleRange; });
    return resultSet;
  }

 private:
  std::vector<Vec> resultSet;
  std::vector<bool> grid;
  float gridCellSize = 0;
  int gridLength = 0;

  float ceiledSampleRange() const { return gridCellSize * float(gridLength); }
  float WrapRepeatFloat(float f) const { return f - ceiledSampleRange() * std::floor(f / ceiledSampleRange()); }
  int PositionToGridIndex(float f) const { return int(WrapRepeatFloat(f) / gridCellSize); }
  int WrapIndex(int i) const { return (i + gridLength) % gridLength; }
  size_t CellAt(int x, int y) const { return size_t(WrapIndex(x) + WrapIndex(y) * gridLength); }

  // Only where neither its cell nor one of the eight around holds a point.
  void TryToAdd(Vec point) {
    const int x = PositionToGridIndex(point.x), y = PositionToGridIndex(point.y);
    for (int dx = -1; dx <= 1; ++dx)
      for (int dy = -1; dy <= 1; ++dy)
        if (grid[CellAt(x + dx, y + dy)]) return;
    grid[CellAt(x, y)] = true;
    resultSet.push_back({WrapRepeatFloat(point.x), WrapRepeatFloat(point.y)});
  }
};

}  // namespace app

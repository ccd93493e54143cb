// A challenge whose numbers scripts may set while a layer runs, in place of those of its own table.
#pragma once
#include <vector>

namespace app {

struct LevelData {
  virtual ~LevelData() = default;
  virtual void SetLevelData(const std::vector<float>& numbers) = 0;  // in the order of the game's table
};

}  // namespace app

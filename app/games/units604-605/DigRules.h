// The dig-map adventure without its screen: the levels, where the enemies hide, and what comes of a fight.
#pragma once
#include <cstdlib>
#include <vector>

#include "app/games/common/Grid.h"

namespace app {

class LevelConfigT604L1 {
 public:
  static constexpr size_t enemyLevels = 9;
  static constexpr int noFurtherLevel = 999;
  static constexpr int challengeSizeRow = 31;  // is never played: it only tells how large the challenge's map is

  struct LevelConfigInfo {
    int column = 0, row = 0, hp = 0;
    std::vector<int> enemyCountList, experienceList;  // each from level 1 on
  };
  LevelConfigInfo GetLevelConfigInfo(int level) const;  // beyond the table: the challenge
};
using DigLevel = LevelConfigT604L1::LevelConfigInfo;

std::vector<Cell> GetRoundVector2Int(const Grid& map, Cell coord);  // the neighbours, in the order of a chain reveal
std::vector<int> GetEnemyLevelList(const DigLevel& configInfo);
std::vector<int> hideEnemies(const DigLevel& configInfo);  // the level on each cell, in reading order; 0: nobody
inline int attackOf(int enemyLevel) { return 1 << (enemyLevel - 1); }

struct DigHero {
  int userHp = 0, userLevel = 1, userExp = 0;
  int score = 0;  // all experience of this map

  struct Fight {
    bool isHurt = false, isLevelUp = false;
  };
  Fight Meet(int enemyLevel, const DigLevel& configInfo);  // lost when no hit point is left
  int Threshold(const DigLevel& configInfo) const { return configInfo.experienceList.at(size_t(userLevel - 1)); }
};

}  // namespace app

/*
 * Holds the numbers and chances behind the dig map: a table of levels, the neighbours of a cell, a
 * shuffled placement of enemies, and the outcome of a fight. GetLevelConfigInfo pads a row to a
 * common length, and hideEnemies turns its counts into one enemy level per cell. DigHero::Meet
 * reads the thresholds from the configuration it is given, so hero and map should share one.
 */
#include "app/games/units604-605/DigRules.h"

#include <algorithm>

#include "engine/random.h"

namespace app {

LevelConfigT604L1::LevelConfigInfo LevelConfigT604L1::GetLevelConfigInfo(int level) const {
  // Columns, rows, hit points; enemies of level 1, 2, ...; the experience that leads to level 2, 3, ...
  static const std::vector<LevelConfigInfo> rows = {
      {9, 6, 5, {3, 2, 1}, {2, 3}},                                                              // 1
      {10, 6, 6, {4, 2, 1}, {3, 4}},                                                             // 2
      {10, 6, 8, {3, 3, 1}, {2, 6}},                                                             // 3
      {11, 6, 10, {3, 3, 1, 1}, {2, 5, 3}},                                                      // 4
      {11, 6, 10, {3, 3, 1, 1}, {2, 5, 3}},                                                      // 5
      {11, 6, 12, {3, 2, 2, 1}, {2, 4, 5}},                                                      // 6
      {11, 6, 12, {3, 2, 2, 1}, {2, 4, 5}},                                                      // 7
      {12, 7, 14, {4, 3, 2, 1, 1}, {3, 5, 6, 4}},                                                // 8
      {12, 7, 14, {4, 2, 3, 1, 1}, {3, 4, 8, 3}},                                                // 9
      {12, 7, 15, {4, 1, 3, 2, 1}, {3, 2, 7, 8}},                                                // 10
      {12, 7, 15, {4, 2, 2, 2, 1}, {3, 4, 5, 8}},                                                // 11
      {12, 7, 15, {4, 2, 2, 1, 2}, {3, 4, 5, 4}},                                                // 12
      {13, 7, 14, {4, 3, 2, 1, 1, 1}, {3, 5, 7, 3, 5}},                                          // 13
      {13, 7, 14, {4, 2, 2, 2, 1, 1}, {3, 3, 6, 8, 5}},                                          // 14
      {13, 7, 13, {4, 3, 1, 2, 1, 1}, {3, 5, 4, 8, 5}},                                          // 15
      {14, 7, 13, {5, 3, 2, 1, 1, 1}, {4, 5, 6, 5, 5}},                                          // 16
      {14, 8, 12, {6, 4, 2, 1, 1, 1}, {4, 8, 6, 4, 4}},                                          // 17
      {14, 8, 12, {6, 3, 3, 1, 1, 1}, {4, 6, 9, 4, 5}},                                          // 18
      {15, 8, 12, {6, 4, 3, 1, 1, 1}, {4, 8, 9, 4, 5}},                                          // 19
      {15, 8, 12, {5, 4, 3, 2, 1, 1}, {4, 7, 9, 7, 5}},                                          // 20
      {15, 8, 12, {5, 4, 3, 1, 2, 1}, {4, 7, 9, 4, 9}},                                          // 21
      {16, 8, 11, {6, 4, 3, 2, 1, 1, 1}, {4, 8, 8, 8, 5, 6}},                                    // 22
      {16, 8, 11, {5, 4, 3, 2, 2, 1, 1}, {3, 7, 10, 7, 9, 6}},                                   // 23
      {17, 8, 11, {6, 5, 3, 2, 1, 1, 1}, {4, 10, 8, 8, 5, 6}},                                   // 24
      {17, 8, 10, {6, 5, 4, 2, 1, 1, 1}, {4, 10, 11, 8, 5, 6}},                                  // 25
      {18, 8, 11, {6, 5, 4, 2, 2, 1, 1}, {4, 10, 11, 8, 9, 6}},                                  // 26
      {18, 8, 11, {5, 5, 4, 3, 2, 2, 1}, {4, 9, 11, 12, 8, 12}},                                 // 27
      {19, 8, 12, {5, 5, 4, 4, 3, 2, 1}, {3, 9, 12, 16, 13, 13}},                                // 28
      {19, 8, 12, {6, 6, 4, 3, 2, 2, 1}, {4, 11, 11, 12, 10, 12}},                               // 29
      {19, 8, 12, {6, 5, 4, 3, 3, 2, 1}, {4, 10, 11, 11, 14, 11}},                               // 30
      {50, 25, 30, {1, 1, 1, 36, 30, 24, 18, 14, 5}, {30, 66, 86, 116, 162, 186, 182, 127}},     // 31
      {50, 25, 30, {60, 50, 40, 36, 30, 24, 18, 14, 5}, {30, 66, 86, 116, 162, 186, 182, 127}},  // the challenge
  };
  // Levels 1 to 31 read their own row; 0, a negative level, or 32 and above give the last one. The
  // row is copied, so the padding below leaves the table as it is.
  LevelConfigInfo info = level >= 1 && level <= challengeSizeRow ? rows[size_t(level - 1)] : rows.back();
  // Must be asked before the resize, after which the count list has nine entries in any case.
  // Level 1 ends with the counts 3, 2, 1 and six zeros, and with eight thresholds: 2, 3, then 999.
  // The challenge has enemies of level 9 and gets a ninth threshold of 999.
  const bool hasStrongest = info.enemyCountList.size() == enemyLevels;
  info.enemyCountList.resize(enemyLevels, 0);
  info.experienceList.resize(hasStrongest ? enemyLevels : enemyLevels - 1, noFurtherLevel);
  return info;
}

std::vector<Cell> GetRoundVector2Int(const Grid& map, Cell coord) {
  static constexpr Cell steps[] = {{0, 1}, {0, -1}, {-1, 1}, {-1, -1}, {-1, 0}, {1, 1}, {1, -1}, {1, 0}};
  std::vector<Cell> round;
  for (const Cell step : steps)
    if (map.Holds(coord + step)) round.push_back(coord + step);
  return round;
}

std::vector<int> GetEnemyLevelList(const DigLevel& configInfo) {
  std::vector<int> levels;
  // Counts of 3, 2, 1 become 1, 1, 1, 2, 2, 3; a count of zero adds nothing.
  for (size_t i = 0; i < configInfo.enemyCountList.size(); ++i)
    levels.insert(levels.end(), size_t(configInfo.enemyCountList[i]), int(i) + 1);
  return levels;
}

std::vector<int> hideEnemies(const DigLevel& configInfo) {
  std::vector<int> levels = GetEnemyLevelList(configInfo);
  // The empty cells are added before the shuffle so that they are mixed in too. Level 1 has 9 * 6
  // = 54 cells and 6 enemies, which leaves 48 zeros.
  levels.resize(size_t(configInfo.column * configInfo.row), 0);
  eng::Random::shuffle(levels);
  return levels;
}

DigHero::Fight DigHero::Meet(int enemyLevel, const DigLevel& configInfo) {
  Fight fight{.isHurt = enemyLevel > userLevel};
  if (fight.isHurt) userHp = std::max(0, userHp - attackOf(enemyLevel));
  // A hero without hit points gains nothing from the fight, so this stands before score and
  // experience.
  if (userHp == 0) return fight;
  score += enemyLevel;
  userExp += enemyLevel;
  // With the row of level 1, a new hero with 5 hit points who meets an enemy of level 3 loses 4,
  // gains 3 experience, passes the threshold of 2 and is level 2 with 1 left over. One call raises
  // the level by one at most.
  fight.isLevelUp = userExp >= Threshold(configInfo);
  if (fight.isLevelUp) {
    // Threshold depends on userLevel, so the cost is taken off before the level rises.
    userExp -= Threshold(configInfo);
    ++userLevel;
  }
  return fight;
}

}  // namespace app

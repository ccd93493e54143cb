/*
 * Chooses what a round of the shadow shop shows: first the settings of the level, then goods drawn
 * at random to match them. drawGoods takes the row that GetLevelConfigInfo returned, and its
 * results are indexes into a list sorted by kind, ten goods to each.
 */
#include "app/games/units604-605/GoodsRules.h"

#include "engine/random.h"

namespace app {
using eng::Random;

LevelConfigT604L2::LevelConfigInfo LevelConfigT604L2::GetLevelConfigInfo(int level) const {
  static const std::vector<LevelConfigInfo> rows = {
      {2, 1, 2, 1, 0, 0, 10},  // 1
      {2, 1, 2, 2, 1, 0, 10},  // 2
      {2, 1, 2, 2, 2, 0, 10},  // 3
      {3, 1, 2, 1, 2, 1, 15},  // 4
      {3, 1, 2, 2, 1, 0, 15},  // 5
      {3, 1, 2, 2, 2, 1, 15},  // 6
      {3, 2, 2, 3, 0, 0, 15},  // 7
      {3, 2, 2, 2, 2, 1, 15},  // 8
      {3, 2, 2, 3, 2, 1, 15},  // 9
      {3, 3, 2, 2, 1, 1, 15},  // 10
      {3, 1, 2, 2, 1, 1, 15},  // 11
      {3, 1, 2, 3, 0, 1, 15},  // 12
      {4, 1, 2, 2, 2, 0, 15},  // 13
      {4, 2, 2, 1, 3, 0, 15},  // 14
      {4, 2, 2, 2, 3, 1, 15},  // 15
      {4, 2, 2, 3, 1, 1, 15},  // 16
      {4, 2, 2, 2, 3, 0, 15},  // 17
      {4, 2, 2, 3, 2, 1, 15},  // 18
      {4, 3, 2, 2, 2, 1, 15},  // 19
      {4, 3, 2, 2, 3, 0, 15},  // 20
      {4, 2, 2, 2, 2, 0, 15},  // 21
      {4, 1, 2, 2, 2, 1, 15},  // 22
      {5, 2, 2, 3, 2, 1, 15},  // 23
      {5, 1, 2, 3, 3, 0, 15},  // 24
      {5, 1, 2, 3, 3, 0, 15},  // 25
      {5, 2, 2, 3, 2, 1, 15},  // 26
      {5, 2, 2, 3, 3, 1, 15},  // 27
      {5, 1, 2, 3, 3, 1, 10},  // 28
      {5, 2, 2, 3, 3, 1, 10},  // 29
      {5, 1, 2, 3, 3, 1, 10},  // 30
  };
  if (level >= 1 && level <= int(rows.size())) return rows[size_t(level - 1)];
  // Drawn afresh at each call, so two calls for the same level may differ in the number of kinds.
  return {5, Random::between(1, 2), 2, 3, 3, 1, 10};
}

std::vector<int> drawGoods(const LevelConfigT604L2::LevelConfigInfo& level) {
  const std::vector<int> kinds = Random::distinct(level.typeCount, 0, goodsKinds - 1);
  std::vector<int> drawn;
  // The numbers within a kind are distinct, so no index can occur twice, whatever the kinds. Their
  // sum must not exceed ten.
  for (const int good : Random::distinct(level.questionImgCount + level.errorAnswerCount, 0, goodsOfAKind - 1)) {
    const int count = int(drawn.size());
    // The first goods take one kind each, so that every drawn kind occurs; the rest pick among
    // them at random.
    const int kind = count < level.typeCount ? count : Random::between(0, level.typeCount - 1);
    // Good 7 of kind 3 is 7 + 10 * 3 = 37.
    drawn.push_back(good + goodsOfAKind * kinds[size_t(kind)]);
  }
  return drawn;
}

}  // namespace app

// The shadow shop without its screen: the levels, and which goods they show.
#pragma once
#include <vector>

namespace app {

class LevelConfigT604L2 {
 public:
  struct LevelConfigInfo {
    int questionImgCount = 0, typeCount = 0, errorAnswerCount = 0;
    int moveSpeed = 0, rotateSpeed = 0;
    int startAngle = 0;  // 1: tilted
    float time = 0;
  };
  LevelConfigInfo GetLevelConfigInfo(int level) const;  // beyond the table: the challenge's endless last level
};

constexpr int goodsKinds = 6, goodsOfAKind = 10;
// Places in the list of all goods, all different: first those to be found, then the wrong ones.
std::vector<int> drawGoods(const LevelConfigT604L2::LevelConfigInfo& level);

}  // namespace app

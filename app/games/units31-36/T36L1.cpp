// The cannon against flying dragons: a practice and three levels, each with one more kind of dragon.
#include "app/games/units31-36/CannonGame.h"

namespace app {

// It has so many seconds for its way. One kind darts from side to side once, after two fifths of them.
class FeiLongT36L1 : public FlyingDragon {
  void SetOut(float flyTime) override {
    if (flyTime <= 0) return;
    if (skill == ZMove) FlyZigzag(flyTime);
    else tween(node(), skill == MoveFaster ? flyTime / faster : flyTime).moveTo({}).ease(Ease::Linear);
  }

  Routine FlyZigzag(float flyTime) {
    constexpr float step = 80;
    static constexpr Vec corners[] = {{3 * step, -step}, {-3 * step, -step}, {0, -2 * step}};
    const Vec way = node().position * -1;
    const float qua = std::abs(angleFromUp(node().position));
    co_await tween(node(), 0.4 * flyTime).moveBy(way * 0.4f).ease(Ease::Linear);
    const Vec from = node().position;
    for (const Vec corner : corners)
      co_await tween(node(), 0.2).moveTo(from + turnedBy(corner, qua)).ease(Ease::Linear);
    tween(node(), flyTime).moveBy(way).ease(Ease::Linear);
  }
};
COMPONENT(FeiLongT36L1)

struct GamePrimaryT36L1 : CannonGame {
  GamePrimaryT36L1() { habits = {.bulletLife = 2, .dropsAtOnce = true, .goldFliesHome = true}; }

  Routine GameStart() override {
    if (!IsPk()) gameIndex = -1;
    co_return;
  }

  Level LevelOf(int index) const override {
    static constexpr Level levels[] = {{45, 15, 3, 35, 40}, {60, 20, 4, 32, 37}, {60, 40, 3, 25, 30}};
    return levels[index];
  }
  size_t DrawKind() const override { return size_t(Random::between(0, gameIndex + 1)); }

  void EndLevel(bool isWon) override { Answer(isWon); }
};
COMPONENT(GamePrimaryT36L1)

}  // namespace app

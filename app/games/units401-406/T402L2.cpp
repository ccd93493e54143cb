// The cannon as a challenge: pterosaurs that fly at a set speed, ever more of them, faster, and of the last kind.
#include "app/games/units31-36/CannonGame.h"

namespace app {

class PterosaurT402L2 : public FlyingDragon {
  static constexpr Vec targetPos = {0, 100};
  static constexpr double onceTime = 0.5;  // seconds
  static constexpr float zigzagSpeed = 300;

  float flySpeed = 0;
  float rotate = 0;  // degrees from up to its aim
  double addTime = 0, startZMoveTime = 0;

  void SetOut(float speed) override {
    flySpeed = skill == MoveFaster ? speed * faster : speed;
    startZMoveTime = Random::real(1.5, 3.5);
    addTime = 0;
  }

  // The zigzag goes forward and aside, back across, and forward and aside again.
  void update() override {
    addTime += Time::delta;
    const double beats = (addTime - startZMoveTime) / onceTime;
    const bool isZMove = skill == ZMove && beats > 0 && beats < 4;
    if (!isZMove) rotate = angleFromUp(targetPos - node().position);
    const Vec offset = !isZMove ? Vec{0, 1} : beats < 1 || beats >= 3 ? Vec{1, 1} : Vec{-1, 0};
    node().position += turnedBy(offset, rotate) * ((isZMove ? zigzagSpeed : flySpeed) * float(Time::delta));
  }
};
COMPONENT(PterosaurT402L2)

struct GamePrimaryT402L2 : CannonGame {
  GamePrimaryT402L2() { habits = {.bulletLife = 1.5, .dropsAtOnce = false, .goldFliesHome = false}; }

  Routine GameStart() override {
    gameIndex = -1;
    setText(rounds->child("Text"), "指导");
    co_await RefreshGame();
    co_await seconds(pace.next);
  }

  Level LevelOf(int index) const override {
    static constexpr Level firstLayers[] = {{45, 15, 3, 15, 25}, {60, 20, 4, 15, 25}, {60, 40, 3, 15, 30}};
    if (index < 3) return firstLayers[index];
    const int c = index - 2;
    const float speed = 1 + 0.05f * float(c), pause = 1 - 0.03f * float(c);
    return {60 + 6 * c, 40 + 4 * c, 4, 15 * speed, 35 * speed, pause, 2.5f * pause};
  }

  std::vector<float> SetPterosaurProbability() const {  // summed up, kind by kind
    if (gameIndex == 0) return {0.5f, 1};
    if (gameIndex == 1) return {0.33f, 0.66f, 1};
    const float rare = 0.25f - 0.035f * float(gameIndex - 2);
    return {rare, 2 * rare, 2 * rare + 0.25f, 1};
  }
  size_t DrawKind() const override {
    const std::vector<float> probabilityList = SetPterosaurProbability();
    const auto kind = std::ranges::upper_bound(probabilityList, Random::real(0, 1));
    return std::min(size_t(kind - probabilityList.begin()), probabilityList.size() - 1);
  }

  void EndLevel(bool isWon) override {
    Decide(isWon);
    EndQuestion();
    CountAnswer(isWon);
    Say(isWon ? "SoundCurrect1" : "T20L5FailLevel");
    ShowMark(isWon);
    if (!IsPractice()) Settle(isWon, pace.next);
  }
};
COMPONENT(GamePrimaryT402L2)

}  // namespace app

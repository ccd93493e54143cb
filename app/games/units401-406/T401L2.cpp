// The rabbit's run as a challenge, with its seconds on the screen. From the fourth layer on the land is drawn by lot.
#include "app/games/units19-24/RunnerGame.h"
#include "app/gameshell/MyUtil.h"

namespace app {

struct GamePrimaryT401L2 : RunnerGame {
  static constexpr int scenes = 3;
  int realRand = 0, level = 0;  // the scene last drawn, and for which layer

  GamePrimaryT401L2() {
    waitsForHost = true;
    titleTime = 7;
  }

  Run RunOf(int layer) const override {
    constexpr Run layers[] = {{25, 4},         {30, 5},       {35, 6},         {40, 6.5f, 1.9},  {40, 6.7f, 1.85},
                              {40, 6.9f, 1.8}, {40, 7, 1.75}, {45, 7.1f, 1.7}, {45, 7.2f, 1.65}, {45, 7.3f, 1.6}};
    return layers[layer - 1];
  }

  int SceneOf(int layer) override {
    if (layer <= scenes) return layer;
    if (std::exchange(level, layer) != layer) realRand = MyUtil::GetRandom(1, scenes + 1, realRand);
    return realRand;
  }

  void ShowTimeLeft(double seconds) override {
    node("gameTime/Text").get<Text>().text = std::to_string(int(std::ceil(seconds))) + " s";
  }
};
COMPONENT(GamePrimaryT401L2)

}  // namespace app

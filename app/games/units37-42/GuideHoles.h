// A step of a guide that leaves up to two more things in the light, beside the one that may be pressed.
#pragma once
#include "app/gameshell/GameGuide.h"
#include "engine/world.h"

namespace app {

inline GameGuideConfig withHoles(GameGuideConfig config, Ref<Node> pressed, Ref<Node> second, Ref<Node> third = {}) {
  constexpr Vec rim = {7, 7};  // stays dark: else what lies behind would shine at the rounded corners
  const Ref<Node> things[] = {pressed, second, third};
  Area* areas[] = {&config.area, &config.rectArea2, &config.rectArea3};
  for (size_t i = 0; i < std::size(things) && things[i]; ++i) {
    const Vec low = things[i]->frame().out(things[i]->size * -0.5f) * World::unit + rim;
    const Vec high = things[i]->frame().out(things[i]->size * 0.5f) * World::unit - rim;
    *areas[i] = {low.x, low.y, high.x, high.y};
    config.rectGuideAreaCount = int(i + 1);
  }
  config.isAutoSize = false;
  return config;
}

}  // namespace app

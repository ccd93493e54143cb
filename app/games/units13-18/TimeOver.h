// The banner of a challenge whose time has run out: it grows, and is gone.
#pragma once
#include "engine/tween.h"

namespace app {
using namespace eng;

inline constexpr double timeOverLasts = 0.7;  // seconds

inline Tween showTimeOver(Component& game) {
  const Ref<Node> timeOverImg = game.node("GameTimeOver");
  timeOverImg->scale = {};
  timeOverImg->setActive(true);
  return game.tween(timeOverImg, timeOverLasts).scaleTo(1.5f).then([timeOverImg] { timeOverImg->setActive(false); });
}

}  // namespace app

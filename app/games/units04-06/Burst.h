// Stars that fly apart and fade: burst{} of props.lua.
#pragma once
#include "engine/anim.h"

namespace app {
using namespace eng;

struct Burst : Component {
  Anim::Handle At(const Node& place) {
    node().setActive(true);
    node().setWorldPosition(place.worldPosition());
    return node().anim().play("animation").then([this] { node().setActive(false); });
  }
};

}  // namespace app

// Lights as many of the kit's "stars" as were earned.
#pragma once
#include "engine/node.h"

namespace app {

inline void showStars(eng::Node& stars, int earned) {
  for (int i = 1; i <= 3; ++i) stars.child("star" + std::to_string(i) + "/star").setActive(i <= earned);
}

}  // namespace app

// Where the next of several things goes, so that they lie or fly apart.
#pragma once
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/geometry.h"

namespace app {

// Of a few places that `draw` gives, the one farthest from all that are taken.
template <class Draw> Vec freestPlace(const std::vector<Vec>& taken, Draw draw) {
  Vec freest;
  float widest = -1;
  for (int draws = 0; draws < 12; ++draws) {
    const Vec place = draw();
    float room = HUGE_VALF;
    for (const Vec other : taken) room = std::min(room, lengthOf(other - place));
    if (room > widest) freest = place;
    widest = std::max(widest, room);
  }
  return freest;
}

}  // namespace app

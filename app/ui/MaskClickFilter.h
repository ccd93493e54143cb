// A hole in the dark that a guide lays over a game: the child can press only what shows through it.
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

class MaskClickFilter : public TouchShape {
 public:
  bool isCircle = false;
  Vec low, high;  // corners of the hole, in the node's own units
  Vec circleCenter;
  float circleRadius = 0;
  FIELDS(TouchShape, isCircle, low, high, circleCenter, circleRadius)

  bool IsInAlphaArea(Vec place) const {
    if (isCircle) return squaredLength(place - circleCenter) < circleRadius * circleRadius;
    return place.x > low.x && place.x < high.x && place.y > low.y && place.y < high.y;
  }
  bool holds(Vec place) const override { return !IsInAlphaArea(place); }
};

}  // namespace app

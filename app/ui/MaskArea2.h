// Masks of game scenes.
#pragma once
#include "engine/input.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

// What lies below the node, particles too, shows only inside its rectangle.
struct MaskArea2 : Mask {};

// Stands on the darkening picture of a guide and lets presses through only in its hole, so that the child can press
// only what the guide points at.
class MaskClickFilter : public Component {
 public:
  Vec low, high;  // corners of a rectangular hole, in the node's units
  Vec circleCenter;
  float circleRadius = 0;   // above 0: the hole is a circle
  void RefreshMaskParam();  // after one of these changed
  bool IsInAlphaArea(Vec localClickPos) const;
};

}  // namespace app

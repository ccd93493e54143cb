/*
 * Keeps a hole in a node free for presses by covering the rest of it with solid child strips,
 * built anew at each refresh. IsInAlphaArea does not use the strips: it tests a point against the
 * same hole fields.
 */
#include "app/ui/MaskArea2.h"

#include <algorithm>
#include <cmath>

namespace app {

bool MaskClickFilter::IsInAlphaArea(Vec at) const {
  if (circleRadius > 0) return squaredLength(at - circleCenter) < circleRadius * circleRadius;
  return at.x > low.x && at.x < high.x && at.y > low.y && at.y < high.y;
}

// The hole is left free by solid strips around it; a round one takes many.
void MaskClickFilter::RefreshMaskParam() {
  // The list is copied first, as destroying a strip may change the children being walked.
  for (Node* strip : std::vector<Node*>(node().children()))
    if (strip->name() == "strip") strip->destroy();
  auto block = [this](Vec from, Vec to) {
    if (to.x <= from.x || to.y <= from.y) return;
    Node& strip = node().add("strip");
    strip.position = (from + to) * 0.5f, strip.size = to - from, strip.solid = true;
  };
  node().solid = false;
  const Vec first = node().pivot * node().size * -1, last = first + node().size;
  const Vec radius{circleRadius, circleRadius};
  const Vec from = circleRadius > 0 ? circleCenter - radius : low, to = circleRadius > 0 ? circleCenter + radius : high;
  block(first, {last.x, from.y});
  block({first.x, to.y}, last);
  const int steps = circleRadius > 0 ? 24 : 1;
  for (int i = 0; i < steps; ++i) {
    const float height = (to.y - from.y) / float(steps), y = from.y + height * float(i);
    // Here up is the middle of a band, on a scale from -1 to 1 across the circle: for the first of
    // 24 it is about -0.96, which leaves a half width of about 0.29 of the radius.
    const float up = (float(i) + 0.5f) * 2 / float(steps) - 1,
                half = (to.x - from.x) / 2 * (steps > 1 ? std::sqrt(1 - up * up) : 1);
    const float middle = (from.x + to.x) / 2;
    block({first.x, y}, {middle - half, y + height});
    block({middle + half, y}, {last.x, y + height});
  }
}

COMPONENT(MaskArea2)
COMPONENT(MaskClickFilter)

}  // namespace app

/*
 * Turns a list of weights into the corners of a polygon around the node's middle. Refresh writes
 * them into the node's Shape, while holds works them out anew for each touch.
 */
#include "app/ui/PolygonImage.h"

#include <algorithm>

namespace app {

Vec PolygonImage::Corner(size_t number) const {
  // The list must not be empty here, or the modulo divides by zero; both callers loop over it
  // first. The modulo also closes the ring: of 5 weights, corner 5 is corner 0 again, at 450
  // instead of 90 degrees.
  const std::vector<float>& weights = edgeWeights.Weights;
  const float radius = std::min(node().size.x, node().size.y) / 2 * weights[number % weights.size()];
  const float angle = float(number) * 360 / float(weights.size()) + 90;
  return directionAt(angle) * radius;
}
void PolygonImage::Refresh() {
  Shape& shape = node().own<Shape>();
  shape.color = color;
  shape.points.clear();
  for (size_t i = 0; i < edgeWeights.Weights.size(); ++i) shape.points.push_back(Corner(i));
  if (shape.points.size() > 2) return;
  const Vec half = node().size * 0.5f;  // no polygon yet: its rectangle
  shape.points = {{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}};
}

// In one of the triangles between the middle and two corners, edges included.
bool PolygonImage::holds(Vec place) const {
  for (size_t i = 0; i < edgeWeights.Weights.size(); ++i) {
    const Vec one = Corner(i), other = Corner(i + 1);
    const float area = one.x * other.y - one.y * other.x;
    // Corners in line with the middle span no triangle, and the division below needs an area.
    if (area == 0) continue;
    const float u = (place.x * other.y - place.y * other.x) / area, v = (one.x * place.y - one.y * place.x) / area;
    if (std::min({u, v, 1 - u - v}) > -1e-4f) return true;
  }
  return false;
}

COMPONENT(PolygonImage)

}  // namespace app

#include "app/ui/PolygonImage.h"

#include <algorithm>
#include <cmath>

namespace app {

void PolygonImage::Refresh() {
  Ref<Shape> shape = node().has<Shape>();
  if (!shape) shape = node().add<Shape>();
  shape->color = color;
  shape->points.clear();
  const std::vector<float>& weights = edgeWeights.Weights;
  const float radius = std::min(node().size.x, node().size.y) / 2;
  for (size_t i = 0; i < weights.size() && weights.size() > 2; ++i) {
    const float angle = (float(i) * 360 / float(weights.size()) + 90) * float(M_PI / 180);
    shape->points.push_back(Vec{std::cos(angle), std::sin(angle)} * (radius * weights[i]));
  }
}

COMPONENT(PolygonImage)

}  // namespace app

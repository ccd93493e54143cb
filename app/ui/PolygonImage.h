// The ability radar: a filled polygon whose corners stand as far from the middle as their weights say.
#pragma once
#include "engine/ui.h"

namespace app {
using namespace eng;

struct PolygonImageEdge {
  std::vector<float> Weights;  // 0 to 1, the first straight up, then against the clock
};
class PolygonImage : public Component {
 public:
  PolygonImageEdge edgeWeights;
  Color color{"#37A6F7B0"};
  FIELDS(Component, color)
  void Refresh();  // after the weights changed
};

}  // namespace app

// The ability radar: a filled polygon whose corners stand as far from the middle as their weights say.
#pragma once
#include "engine/input.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

struct PolygonImageEdge {
  std::vector<float> Weights;  // 0 to 1, the first straight up, then against the clock
};
class PolygonImage : public TouchShape {  // on a solid node only the polygon catches touches
 public:
  PolygonImageEdge edgeWeights;
  Color color{"#37A6F7B0"};
  FIELDS(TouchShape, color)
  void Refresh();  // after the weights changed
  bool holds(Vec place) const override;

 private:
  Vec Corner(size_t number) const;
};

}  // namespace app

// A picture that is stretched over quads of any shape: along a curve, say.
#pragma once
#include "engine/ui.h"

namespace eng {

struct MeshCorner {
  Vec place;    // in the node's own units
  Vec texture;  // in the picture: from (0, 0) at its lower left to (1, 1)
};

struct PictureMesh : Component {
  std::string image;
  Color tint;
  std::vector<MeshCorner> corners;  // four for each quad, in their order around it
};

}  // namespace eng

// Where the edges of a control are, in canvas units from the middle of the screen.
#pragma once
#include "engine/world.h"

namespace app {
using namespace eng;

struct UICanvasHelper {
  static Vec WorldToCanvasLocalPoint(const Node& rect) { return rect.worldPosition() * World::unit; }
};
struct UIRectExtends {
  static Vec GetLeftCenter(const Node& rect) { return At(rect, {-1, 0}); }
  static Vec GetRightCenter(const Node& rect) { return At(rect, {1, 0}); }
  static Vec GetTopCenter(const Node& rect) { return At(rect, {0, 1}); }
  static Vec GetBottomCenter(const Node& rect) { return At(rect, {0, -1}); }

 private:
  static Vec At(const Node& rect, Vec side) {
    return UICanvasHelper::WorldToCanvasLocalPoint(rect) + side * rect.size * 0.5f;
  }
};

}  // namespace app

// Covers its own rectangle in a colour, but for a hole over a column of four cells, of which it is given the lowest.
#pragma once
#include <algorithm>
#include <cmath>

#include "engine/ui.h"

namespace app {
using namespace eng;

class HollowOutMask : public Component {
 public:
  Color color;
  FIELDS(Component, color)

  // The hole stays where the target is now. Absent: no hole.
  void SetTarget(Ref<Node> target) {
    _target = target;
    _targetMin = _targetMax = {};
    if (target) {
      _targetMin = {HUGE_VALF, HUGE_VALF};
      _targetMax = {-HUGE_VALF, -HUGE_VALF};
      Enclose(*target);
    }
    Rebuild();
  }

  // The outer corners clockwise from the top left, then those of the hole.
  std::vector<Vec> Vertices() const {
    constexpr float margin = 5, cellsAbove = 3, headroom = 24;
    const Vec low = node().pivot * node().size * -1, high = low + node().size;
    std::vector<Vec> corners = {{low.x, high.y}, {high.x, high.y}, {high.x, low.y}, {low.x, low.y}};
    if (!_target || (_targetMin == Vec() && _targetMax == Vec())) return corners;
    const float left = _targetMin.x - margin, right = _targetMax.x + margin;
    const float top = _targetMax.y + cellsAbove * _target->size.y + headroom;
    corners.insert(corners.end(), {{left, top}, {right, top}, {right, _targetMin.y}, {left, _targetMin.y}});
    return corners;
  }

  void shown() override { Rebuild(); }

 private:
  void Enclose(const Node& part) {
    for (const Vec corner : {Vec{0, 0}, Vec{0, 1}, Vec{1, 0}, Vec{1, 1}}) {
      const Vec place = node().frame().in(part.frame().out((corner - part.pivot) * part.size));
      _targetMin = {std::min(_targetMin.x, place.x), std::min(_targetMin.y, place.y)};
      _targetMax = {std::max(_targetMax.x, place.x), std::max(_targetMax.y, place.y)};
    }
    for (const Node* child : part.children())
      if (child->active()) Enclose(*child);
  }

  // One outline: round the outside, in to the hole, and round that the other way.
  void Rebuild() {
    const std::vector<Vec> v = Vertices();
    Shape& shape = node().own<Shape>();
    shape.color = color;
    shape.points = v.size() == 4 ? v : std::vector{v[0], v[1], v[2], v[3], v[0], v[4], v[7], v[6], v[5], v[4]};
  }

  Ref<Node> _target;
  Vec _targetMin, _targetMax;
};

}  // namespace app

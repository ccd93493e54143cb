// Room for a three-year-old's finger: it takes 15 mm, and 1 mm between two things.
#pragma once
#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "engine/player.h"

namespace app {
using namespace eng;

struct FingerArea {       // in canvas units
  Vec middle, right, up;  // to the middles of its sides

  explicit FingerArea(const Node& control) : middle(Player::placeOf(control)) {
    const Vec size = {std::max(control.size.x, control.reach), std::max(control.size.y, control.reach)};
    const Frame frame = control.frame();
    right = (frame.out({size.x / 2, 0}) - frame.out({})) * World::unit;
    up = (frame.out({0, size.y / 2}) - frame.out({})) * World::unit;
  }
  float width() const { return 2 * lengthOf(right); }
  float height() const { return 2 * lengthOf(up); }
  float gapTo(const FingerArea& other) const {  // however either is turned
    float widest = -HUGE_VALF;
    for (const Vec side : {right, up, other.right, other.up}) {
      const Vec along = side * (1 / lengthOf(side));
      const auto reach = [&](const FingerArea& area) {
        return std::abs(dot(area.right, along)) + std::abs(dot(area.up, along));
      };
      widest = std::max(widest, std::abs(dot(other.middle - middle, along)) - reach(*this) - reach(other));
    }
    return widest;
  }
};

// Tells of each control that is too small, or too near another one.
template <class Controls> std::vector<std::string> crampedAmong(const Controls& controls) {
  constexpr float least = 88, apart = 8, rounding = 0.5f;
  std::vector<std::string> cramped;
  for (const auto& control : controls) {
    const FingerArea area(*control);
    if (std::min(area.width(), area.height()) < least - rounding)
      cramped.push_back(control->name() + " is " + std::to_string(int(area.width())) + " x " +
                        std::to_string(int(area.height())) + " under a finger");
    for (const auto& other : controls) {
      if (&*control >= &*other || control->isIn(*other) || other->isIn(*control)) continue;
      if (area.gapTo(FingerArea(*other)) < apart - rounding)
        cramped.push_back(control->name() + " and " + other->name() + " lie too near each other");
    }
  }
  return cramped;
}

}  // namespace app

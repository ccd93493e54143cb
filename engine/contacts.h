// Moving shapes that meet in the plane. After each fixed step the bodies' owners hear who has begun to touch, still
// touches, or has parted. Nobody hears of a pair when one of the two is gone or hidden.
#pragma once
#include "engine/node.h"

namespace eng {

struct Body : Component {
  enum Form : uint8_t { Box, Circle, Capsule, Polygon };
  friend constexpr int membersOf(Form) { return Polygon + 1; }
  Form form = Box;
  Vec middle, extent;       // in the node's units; extent 0: the node's own size; Circle and Capsule use x as width
  std::vector<Vec> points;  // of a convex polygon
  std::string tag;
  int layer = 0;
  int meets = -1;        // a bit for each layer
  bool trigger = false;  // is told, but stops no sweep
  FIELDS(Component, form, middle, extent, points, tag, layer, meets, trigger)

  Signal<Body&> begin{this}, stay{this}, end{this};
  bool touches(const Body& other) const;  // now
  bool contains(Vec worldPlace) const;
  void shown() override;
  void hidden() override;
};

struct Contact {
  Ref<Body> body;
  Vec place, normal;  // world units
  float distance = 0;
};
struct Contacts {
  // The nearest body on the way; absent when there is none. Triggers are left out unless asked for.
  static Contact ray(Vec from, Vec to, int layers = -1, bool triggers = false);
  static Contact sweep(Body& moving, Vec way, int layers = -1);  // moved along, where would it stop?
  static std::vector<Ref<Body>> at(Vec place, float radius = 0, int layers = -1);
};

}  // namespace eng

#include "engine/contacts.h"

#include <algorithm>
#include <cfloat>
#include <cmath>
#include <utility>

#include "engine/life.h"

namespace eng {

// Every form is the hull of some points, made thicker by a radius: a circle has one point, a capsule two.
struct Hull {
  std::vector<Vec> points;
  float radius = 0;
  Vec low, high;  // what it takes up at most
};
struct Gap {  // between two hulls, radius included
  float distance;
  Vec normal;  // from the second to the first
  Vec place;   // on the second
};
static constexpr float skin = 1e-3f;  // a sweep stops this far before the other, so that the next one can tell sides

static std::vector<Body*> bodies;
struct Pair {
  Ref<Body> a, b;  // the older first
  bool operator<(const Pair& other) const { return a.id() != other.a.id() ? a < other.a : b < other.b; }
};
static std::vector<Pair> touching;

static float length(Vec v) { return std::hypot(v.x, v.y); }

static void measure(Hull& hull) {
  hull.low = hull.high = hull.points[0];
  for (const Vec p : hull.points) {
    hull.low = {std::min(hull.low.x, p.x), std::min(hull.low.y, p.y)};
    hull.high = {std::max(hull.high.x, p.x), std::max(hull.high.y, p.y)};
  }
  hull.low = hull.low - Vec{hull.radius, hull.radius};
  hull.high = hull.high + Vec{hull.radius, hull.radius};
}
// False for what has no place in the plane: scaled to nothing or parked at infinity.
static bool makeHull(const Body& body, Hull& hull) {
  const Node& node = body.node();
  const Frame frame = node.frame();
  const float wide = length(frame.x), high = length(frame.y);
  if (!(std::abs(frame.origin.x) < 1e9f && std::abs(frame.origin.y) < 1e9f) || wide < 1e-9f || high < 1e-9f)
    return false;
  const Vec size = body.extent == Vec{} ? node.size : body.extent, half = size * 0.5f;
  const Vec middle = body.middle + (Vec{0.5f, 0.5f} - node.pivot) * node.size;
  hull.radius = 0;
  switch (body.form) {
    case Body::Box: hull.points = {{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}}; break;
    case Body::Circle:
      hull.points = {{}};
      hull.radius = half.x * std::max(wide, high);
      break;
    case Body::Capsule: {  // as long as its longer side
      const bool lies = half.x > half.y;
      const float radius = std::min(half.x, half.y), reach = std::max(half.x, half.y) - radius;
      const Vec end = lies ? Vec{reach, 0} : Vec{0, reach};
      hull.points = {Vec{} - end, end};
      hull.radius = radius * (lies ? high : wide);
      break;
    }
    case Body::Polygon: hull.points = body.points; break;
  }
  if (hull.points.empty()) return false;
  for (Vec& point : hull.points) {
    point = frame.out(middle + point);
    point.z = 0;
  }
  measure(hull);
  return true;
}

static Vec nearest(Vec a, Vec b, Vec to) {  // on the line from a to b
  const Vec way = b - a;
  const float all = dot(way, way), part = all > 0 ? std::clamp(dot(to - a, way) / all, 0.f, 1.f) : 0;
  return a + way * part;
}
// Along which the two overlap least: how deep, and which way leads out.
static bool overlap(const Hull& a, const Hull& b, Gap& gap) {
  float least = FLT_MAX;
  for (const Hull* hull : {&a, &b})
    for (size_t i = 0; i < hull->points.size() && hull->points.size() > 1; ++i) {
      const Vec side = hull->points[(i + 1) % hull->points.size()] - hull->points[i];
      const float size = length(side);
      if (size <= 0) continue;
      const bool alongIt = hull->points.size() == 2 && i == 1;  // a line has ends, too
      const Vec axis = alongIt ? side * (1 / size) : Vec{side.y / size, -side.x / size};
      float lowA = FLT_MAX, highA = -FLT_MAX, lowB = FLT_MAX, highB = -FLT_MAX;
      for (const Vec p : a.points) {
        lowA = std::min(lowA, dot(p, axis));
        highA = std::max(highA, dot(p, axis));
      }
      for (const Vec p : b.points) {
        lowB = std::min(lowB, dot(p, axis));
        highB = std::max(highB, dot(p, axis));
      }
      const float above = highB - lowA, below = highA - lowB;  // to get out on this side, on the other
      if (above < 0 || below < 0) return false;
      if (std::min(above, below) < least) {
        least = std::min(above, below);
        gap.normal = axis * (above < below ? 1 : -1);
      }
    }
  if (least == FLT_MAX) return false;  // two points
  gap.distance = -least;
  return true;
}
static Gap between(const Hull& a, const Hull& b) {
  Gap gap{FLT_MAX, {}, {}};
  const float radii = a.radius + b.radius;
  if (overlap(a, b, gap)) {
    gap.distance -= radii;
    gap.place = a.points[0];
    return gap;
  }
  Vec onA, onB;
  gap.distance = FLT_MAX;
  auto tryOut = [&](Vec first, Vec second) {
    if (const float far = length(first - second); far < gap.distance) {
      gap.distance = far;
      onA = first;
      onB = second;
    }
  };
  for (size_t i = 0; i < a.points.size(); ++i)
    for (size_t j = 0; j < b.points.size(); ++j) {
      const Vec a0 = a.points[i], a1 = a.points[(i + 1) % a.points.size()];
      const Vec b0 = b.points[j], b1 = b.points[(j + 1) % b.points.size()];
      tryOut(a0, nearest(b0, b1, a0));
      tryOut(nearest(a0, a1, b0), b0);
    }
  gap.normal = gap.distance > 0 ? (onA - onB) * (1 / gap.distance) : Vec{0, 1};
  gap.place = onB + gap.normal * b.radius;
  gap.distance -= radii;
  return gap;
}

// ---- the pairs that touch ----

static bool on(int layers, const Body& body) { return layers >> (body.layer & 31) & 1; }
static bool meet(const Body& a, const Body& b) { return on(a.meets, b) && on(b.meets, a); }
static bool boxesMeet(const Hull& a, const Hull& b) {
  return a.low.x <= b.high.x && b.low.x <= a.high.x && a.low.y <= b.high.y && b.low.y <= a.high.y;
}

static std::vector<Pair> findPairs() {
  std::vector<std::pair<Hull, Body*>> all;
  for (Body* body : bodies)
    if (Hull hull; body->running() && makeHull(*body, hull)) all.emplace_back(std::move(hull), body);
  std::sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.first.low.x < b.first.low.x; });
  std::vector<Pair> pairs;
  for (size_t i = 0; i < all.size(); ++i)
    for (size_t j = i + 1; j < all.size() && all[j].first.low.x <= all[i].first.high.x; ++j) {
      Body *a = all[i].second, *b = all[j].second;
      if (!meet(*a, *b) || !boxesMeet(all[i].first, all[j].first)) continue;
      if (between(all[i].first, all[j].first).distance > 0) continue;
      if (b->id() < a->id()) std::swap(a, b);
      pairs.push_back({*a, *b});
    }
  std::sort(pairs.begin(), pairs.end());
  return pairs;
}
static void tell(const Pair& pair, Signal<Body&> Body::*what) {
  auto both = [&] { return pair.a && pair.b && pair.a->running() && pair.b->running(); };
  if (both()) (*pair.a.*what)(*pair.b);
  if (both()) (*pair.b.*what)(*pair.a);
}
void ContactPass::step() {
  if (bodies.empty() && touching.empty()) return;
  const std::vector<Pair> before = std::exchange(touching, findPairs()), now = touching;
  for (const Pair& pair : before)
    if (!std::binary_search(now.begin(), now.end(), pair)) tell(pair, &Body::end);
  for (const Pair& pair : now)
    tell(pair, std::binary_search(before.begin(), before.end(), pair) ? &Body::stay : &Body::begin);
}

void Body::shown() { bodies.push_back(this); }
void Body::hidden() {
  std::erase(bodies, this);
  std::erase_if(touching, [this](const Pair& pair) { return pair.a == this || pair.b == this; });
}
bool Body::touches(const Body& other) const {
  Hull own, its;
  return running() && other.running() && makeHull(*this, own) && makeHull(other, its) && boxesMeet(own, its) &&
         between(own, its).distance <= 0;
}
bool Body::contains(Vec place) const {
  Hull own;
  return makeHull(*this, own) && between({{{place.x, place.y}}, 0, {}, {}}, own).distance <= 0;
}

// ---- questions ----

// Goes forward by the time in which the gap would close at its present speed, again and again. Between convex
// forms a gap never closes faster later on, so nothing is jumped over.
static Contact firstOnWay(Hull moving, Vec way, int layers, bool triggers, const Body* self) {
  Contact found;
  const float all = length(way);
  if (!(all > 0)) return found;
  found.distance = all;
  const Vec step = way * (1 / all);
  for (const Body* body : bodies) {
    Hull other;
    if (body == self || !body->running() || (body->trigger && !triggers) || !on(layers, *body)) continue;
    if ((self && !meet(*self, *body)) || !makeHull(*body, other)) continue;
    Hull at = moving;
    float gone = 0;
    for (int tries = 0; tries < 50 && gone < found.distance; ++tries) {
      const Gap gap = between(at, other);
      const float closing = -dot(step, gap.normal);
      if (gap.distance <= 2 * skin && (closing > 1e-4f || !self)) {
        found = {const_cast<Body*>(body), gap.place, gap.normal, gone};
        break;
      }
      if (closing <= 1e-4f) break;  // on the way out, or along it
      const float stride = std::max(gap.distance - skin, skin / 2) / closing;
      gone += stride;
      for (Vec& point : at.points) point += step * stride;
    }
  }
  return found;
}
Contact Contacts::ray(Vec from, Vec to, int layers, bool triggers) {
  return firstOnWay({{{from.x, from.y}}, 0, {}, {}}, {to.x - from.x, to.y - from.y}, layers, triggers, nullptr);
}
Contact Contacts::sweep(Body& moving, Vec way, int layers) {
  Hull hull;
  if (!makeHull(moving, hull)) return {};
  return firstOnWay(hull, {way.x, way.y}, layers, false, &moving);
}
std::vector<Ref<Body>> Contacts::at(Vec place, float radius, int layers) {
  const Hull spot{{{place.x, place.y}}, radius, {}, {}};
  std::vector<Ref<Body>> found;
  for (Body* body : bodies)
    if (Hull hull; body->running() && on(layers, *body) && makeHull(*body, hull) && between(spot, hull).distance <= 0)
      found.push_back(*body);
  return found;
}

COMPONENT(Body)

}  // namespace eng

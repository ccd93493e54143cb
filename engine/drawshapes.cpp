/*
 * Turns polygons, strokes and flying bits into triangles and hands them to a DrawList. Their edges
 * look smooth because an inner row of vertices has the full colour and an outer row, about a pixel
 * further out, has none. Points first lose their doubles; a polygon is then cut into ears, and a
 * line is split at its sharp corners into strokes with round ends. A bit is an outline from a
 * fixed table, put in place by its frame and then drawn as a polygon, a line or a soft fan.
 */
#include "engine/drawshapes.h"

#include <algorithm>
#include <cmath>

namespace eng {

using Points = std::vector<SDL_FPoint>;

static SDL_FPoint operator+(SDL_FPoint a, SDL_FPoint b) { return {a.x + b.x, a.y + b.y}; }
static SDL_FPoint operator-(SDL_FPoint a, SDL_FPoint b) { return {a.x - b.x, a.y - b.y}; }
static SDL_FPoint operator*(SDL_FPoint a, float f) { return {a.x * f, a.y * f}; }
static float cross(SDL_FPoint a, SDL_FPoint b) { return a.x * b.y - a.y * b.x; }
static float dot(SDL_FPoint a, SDL_FPoint b) { return a.x * b.x + a.y * b.y; }
// A vector without length comes back as it is, so that the missing neighbour at the end of a
// stroke adds nothing to a sum of directions.
static SDL_FPoint unit(SDL_FPoint a) {
  const float length = std::hypot(a.x, a.y);
  return length > 0 ? a * (1 / length) : a;
}

// Points closer than 0.05 pixels would give no usable direction for an edge. In a closed outline
// the last point is also held against the first, as those two are neighbours there.
static void dropDoubles(Points& points, bool closed) {
  auto near = [](SDL_FPoint a, SDL_FPoint b) { return std::hypot(a.x - b.x, a.y - b.y) < 0.05f; };
  points.erase(std::unique(points.begin(), points.end(), near), points.end());
  while (closed && points.size() > 1 && near(points.front(), points.back())) points.pop_back();
}

// By cutting off ears; the points go round with a positive area. A polygon that crosses itself is drawn in part.
static std::vector<int> triangulate(const Points& points) {
  // Both hold indices into the points; `left` is the outline that remains after the ears cut so
  // far.
  std::vector<int> order, left;
  for (size_t i = 0; i < points.size(); ++i) left.push_back(int(i));
  // Points on an edge do not count as inside, so the three corners of an ear never stand in its
  // own way.
  auto inside = [&](SDL_FPoint p, SDL_FPoint a, SDL_FPoint b, SDL_FPoint c) {
    return cross(b - a, p - a) > 0 && cross(c - b, p - b) > 0 && cross(a - c, p - c) > 0;
  };
  auto isEar = [&](size_t i) {
    const size_t n = left.size();
    const SDL_FPoint a = points[size_t(left[(i + n - 1) % n])], b = points[size_t(left[i])],
                     c = points[size_t(left[(i + 1) % n])];
    // The corner turns inwards or is flat, so the triangle over it would not lie within the
    // polygon.
    if (cross(b - a, c - b) <= 0) return false;
    return std::none_of(left.begin(), left.end(), [&](int other) { return inside(points[size_t(other)], a, b, c); });
  };
  while (left.size() >= 3) {
    size_t ear = 0;
    while (ear < left.size() && !isEar(ear)) ++ear;
    // Taking the first corner anyway makes the outline shorter in each round, so the loop ends for
    // whatever points come in: n points give n - 2 triangles.
    if (ear == left.size()) ear = 0;  // flat, or crossing itself
    const size_t n = left.size();
    order.insert(order.end(), {left[(ear + n - 1) % n], left[ear], left[(ear + 1) % n]});
    left.erase(left.begin() + long(ear));
  }
  return order;
}

void drawPolygon(DrawList& to, Box clip, Points points, Color color, float alpha) {
  dropDoubles(points, true);
  const size_t n = points.size();
  if (n < 3) return;
  float area = 0;
  for (size_t i = 0; i < n; ++i) area += cross(points[i], points[(i + 1) % n]);
  // Both the ears and the outward direction below rely on a positive area.
  if (area < 0) std::reverse(points.begin(), points.end());

  const SDL_Color full = premultiplied(color, alpha), none = premultiplied(color, 0);
  std::vector<SDL_Vertex> vertices(2 * n);  // just inside and just outside of each corner
  for (size_t i = 0; i < n; ++i) {
    const SDL_FPoint before = unit(points[i] - points[(i + n - 1) % n]), after = unit(points[(i + 1) % n] - points[i]);
    const SDL_FPoint way = unit(before + after), out{way.y, -way.x};
    // Moves a corner so far that its edges shift by half a pixel: at a right angle the dot product
    // is 0.71, which gives 0.71 pixels. The lower limit of 0.35 keeps a sharp tip from shooting
    // out more than 1.43 pixels.
    const float longer = 0.5f / std::max(0.35f, dot(out, {after.y, -after.x}));
    vertices[i] = {points[i] - out * longer, full, {0, 0}};
    vertices[n + i] = {points[i] + out * longer, none, {0, 0}};
  }
  // The ears are found on the true outline, but their indices fit the first n vertices, which are
  // the inner corners.
  std::vector<int> order = triangulate(points);
  for (size_t i = 0; i < n; ++i) {
    const int a = int(i), b = int((i + 1) % n), c = a + int(n), d = b + int(n);
    // Two triangles for each edge, from the inner row to the outer one: this is the fading rim.
    order.insert(order.end(), {a, b, d, a, d, c});
  }
  to.triangles(vertices, order, clip);
}

// A bent stroke without sharp corners, with round ends.
static void drawStroke(DrawList& to, Box clip, const Points& points, float half, Color color, float alpha) {
  const SDL_Color full = premultiplied(color, alpha), none = premultiplied(color, 0);
  // A line thinner than a pixel has no full core: its inner rows fall together on the middle.
  const float inner = std::max(0.f, half - 0.5f), outer = half + 0.5f;
  std::vector<SDL_Vertex> vertices;
  std::vector<int> order;
  // Four vertices across the stroke, so row i starts at vertex 4 * i; the indices below count on
  // that.
  auto row = [&](SDL_FPoint at, SDL_FPoint side, float longer) {
    for (float reach : {-outer, -inner, inner, outer})
      vertices.push_back({at + side * (reach * longer), std::abs(reach) == outer ? none : full, {0, 0}});
  };
  for (size_t i = 0; i < points.size(); ++i) {
    // At the first point this is zero, as `after` is at the last, so the direction there comes
    // from the one neighbour alone.
    const SDL_FPoint before = unit(points[i] - points[i ? i - 1 : 0]);
    const SDL_FPoint after = unit(points[std::min(i + 1, points.size() - 1)] - points[i]);
    const SDL_FPoint way = unit(before + after), side{-way.y, way.x};
    const SDL_FPoint straight = i ? before : after;
    // In a bend the row must be longer for the stroke to keep its width. As drawLine splits sharp
    // corners, the factor stays below about 1.12.
    row(points[i], side, 1 / std::max(0.5f, dot(side, {-straight.y, straight.x})));
    if (i == 0) continue;
    const int a = int(4 * i) - 4, b = int(4 * i);
    for (int k = 0; k < 3; ++k) order.insert(order.end(), {a + k, a + k + 1, b + k + 1, a + k, b + k + 1, b + k});
  }
  auto end = [&](SDL_FPoint at, SDL_FPoint way) {  // half a circle beyond the end
    const int steps = std::clamp(int(half), 4, 16), first = int(vertices.size());
    vertices.push_back({at, full, {0, 0}});
    for (int i = 0; i <= steps; ++i) {
      const float angle = pi * (float(i) / float(steps) - 0.5f), c = std::cos(angle), s = std::sin(angle);
      const SDL_FPoint out{way.x * c - way.y * s, way.x * s + way.y * c};
      vertices.push_back({at + out * inner, full, {0, 0}});
      vertices.push_back({at + out * outer, none, {0, 0}});
      // The inner vertex of this step; its outer one follows it, and those of the step before are
      // at now - 2 and now - 1.
      const int now = first + 1 + 2 * i;
      if (i > 0) order.insert(order.end(), {first, now - 2, now, now - 2, now - 1, now + 1, now - 2, now + 1, now});
    }
  };
  const size_t last = points.size() - 1;
  // A single point has no direction, so its two ends look left and right and make a full dot.
  const SDL_FPoint begin = last ? unit(points[0] - points[1]) : SDL_FPoint{-1, 0};
  end(points[0], begin);
  end(points[last], last ? unit(points[last] - points[last - 1]) : SDL_FPoint{1, 0});
  to.triangles(vertices, order, clip);
}

void drawLine(DrawList& to, Box clip, Points points, bool closed, float width, Color color, float alpha) {
  dropDoubles(points, closed);
  if (points.empty()) return;
  if (closed && points.size() > 2) points.push_back(points.front());
  size_t from = 0;
  // Directions whose dot product is below 0.6, a turn of more than about 53 degrees, end a stroke.
  // The next one starts at the same point, and the round ends of both fill the corner.
  for (size_t i = 1; i < points.size(); ++i) {
    const bool sharp =
        i + 1 < points.size() && dot(unit(points[i] - points[i - 1]), unit(points[i + 1] - points[i])) < 0.6f;
    if (!sharp && i + 1 < points.size()) continue;
    drawStroke(to, clip, Points(points.begin() + long(from), points.begin() + long(i) + 1), width / 2, color, alpha);
    from = i;
  }
  if (points.size() == 1) drawStroke(to, clip, points, width / 2, color, alpha);  // a dot
}

// ---- flying bits ----

static Points ring(int count, float inner = 1) {  // from -1 to 1; every second point at the inner distance
  Points points;
  for (int i = 0; i < count; ++i) {
    // Starts at the top. With an even count the distances alternate all the way round: ten points
    // give five tips.
    const float angle = 2 * pi * float(i) / float(count), r = i % 2 ? inner : 1;
    points.push_back({r * std::sin(angle), r * std::cos(angle)});
  }
  return points;
}
// The outlines are built once and shared, in a square from -1 to 1 with y upwards. Kinds without a
// shape of their own are round.
static const Points& outlineOf(Particles::Kind kind) {
  static const Points star = ring(10, 0.48f), round = ring(16), sparkle = ring(8, 0.3f),
                      slip{{-0.9f, -0.5f}, {0.9f, -0.5f}, {0.9f, 0.5f}, {-0.9f, 0.5f}},
                      heart{{0, -0.95f},   {0.55f, -0.4f}, {0.95f, 0.1f},  {0.95f, 0.5f},
                            {0.7f, 0.8f},  {0.35f, 0.8f},  {0, 0.5f},      {-0.35f, 0.8f},
                            {-0.7f, 0.8f}, {-0.95f, 0.5f}, {-0.95f, 0.1f}, {-0.55f, -0.4f}};
  switch (kind) {
    case Particles::Stars: return star;
    case Particles::Confetti: return slip;
    case Particles::Sparkle: return sparkle;
    case Particles::Hearts: return heart;
    default: return round;
  }
}
static Color toneOf(Particles::Kind kind, int tone) {
  static const Color party[] = {"#FF5D6E", "#FFC933", "#49C25A", "#37A6F7", "#8A5CF0", "#FF7FB8"};
  static const Color gold[] = {"#FFC933", "#FFE07A", "#FFFDF8"}, love[] = {"#FF5D6E", "#FF7FB8"};
  // As an unsigned number even a negative tone gives a valid place in the table.
  auto pick = [&](const auto& of) { return of[unsigned(tone) % std::size(of)]; };
  switch (kind) {
    case Particles::Confetti: return pick(party);
    case Particles::Hearts: return pick(love);
    case Particles::Stars:
    case Particles::Sparkle: return pick(gold);
    case Particles::Smoke: return "#F1ECFF";
    case Particles::Bubbles:
    case Particles::Splash: return "#BFE8FF";
    default: return "#FFFFFF";
  }
}

void drawBit(DrawList& to, Box clip, Particles::Kind kind, int tone, const Frame& frame, float size, float alpha) {
  const Vec origin = frame.origin;
  // Bits far to the left or right are dropped before their outline is worked out; the 200 pixels
  // leave room for their size.
  if (origin.x < float(clip.x) - 200 || origin.x > float(clip.x + clip.w) + 200) return;
  const bool soft = kind == Particles::Smoke || kind == Particles::Snow;  // fades from its middle
  Points points;
  for (const SDL_FPoint& p : outlineOf(kind)) {
    // The outline is two units wide, so half the size makes `size` the whole width.
    const Vec at = frame.out({p.x * size / 2, p.y * size / 2});
    points.push_back({at.x, at.y});
  }
  const Color color = toneOf(kind, tone);
  if (kind == Particles::Bubbles) {
    drawPolygon(to, clip, points, color, alpha * 0.35f);
    return drawLine(to, clip, points, true, std::max(1.5f, size * 0.08f), "#FFFFFF", alpha * 0.8f);
  }
  if (!soft) return drawPolygon(to, clip, std::move(points), color, alpha);
  // Vertex 0 is the middle and the rim follows from 1. With 16 points the last triangle is 0, 16,
  // 1, which closes the ring.
  std::vector<SDL_Vertex> vertices{{{origin.x, origin.y}, premultiplied(color, alpha * 0.9f), {0, 0}}};
  std::vector<int> order;
  const int n = int(points.size());
  for (int i = 0; i < n; ++i) {
    vertices.push_back({points[size_t(i)], premultiplied(color, 0), {0, 0}});
    order.insert(order.end(), {0, i + 1, (i + 1) % n + 1});
  }
  to.triangles(vertices, order, clip);
}

}  // namespace eng

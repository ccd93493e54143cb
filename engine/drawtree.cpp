/*
 * Walks a tree of nodes and writes what they show into a DrawList, a node's own components first
 * and its children above them. Frame and alpha are handed down as arguments, while the clip is a
 * member that is narrowed or widened for a node and put back afterwards. Pictures become pieces of
 * a texture, or one background fitted to the screen; texts become one textured piece for each
 * line. drawTree may walk more than once for a frame: it starts at the node that hid everything
 * last time, and repeats the walk when that no longer holds or when pictures were not yet decoded.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <unordered_map>
#include <utility>

#include "engine/draw.h"
#include "engine/drawshapes.h"
#include "engine/input.h"
#include "engine/mesh.h"
#include "engine/particles.h"
#include "engine/world.h"

namespace eng {

using Quad = std::array<SDL_FPoint, 4>;

// The smallest upright box around the corners, in whole pixels. The width is the difference of the
// rounded ends: from 10.4 to 20.6 gives x 10 and width 11. The clamp comes before the rounding, so
// that places far away still fit an int.
static Box around(const Quad& corners) {
  float left = 1e6f, top = 1e6f, right = -1e6f, bottom = -1e6f;
  for (const SDL_FPoint& corner : corners) {
    left = std::min(left, corner.x);
    right = std::max(right, corner.x);
    top = std::min(top, corner.y);
    bottom = std::max(bottom, corner.y);
  }
  const int x = int(std::lround(std::clamp(left, -1e6f, 1e6f))), y = int(std::lround(std::clamp(top, -1e6f, 1e6f)));
  return {x, y, int(std::lround(std::clamp(right, -1e6f, 1e6f))) - x,
          int(std::lround(std::clamp(bottom, -1e6f, 1e6f))) - y};
}
static SDL_FPoint place(const Frame& frame, float x, float y) {
  const Vec p = frame.out({x, y});
  return {p.x, p.y};
}
// The corners go round, so numbers 0 and 2 are opposite each other.
static Quad quad(const Frame& frame, Vec low, Vec high) {
  return {place(frame, low.x, low.y), place(frame, high.x, low.y), place(frame, high.x, high.y),
          place(frame, low.x, high.y)};
}
// The origin of a node's units is its pivot, a share of its size: with pivot 0.5, 0.5 and size 100
// by 40 the corners run from -50, -20 to 50, 20.
static Quad cornersOf(const Node& node, const Frame& frame) {
  const Vec low = node.pivot * node.size * -1;
  return quad(frame, low, low + node.size);
}
// True for mirrored nodes and those turned upside down as well, but not for a quarter turn.
static bool upright(const Frame& frame) { return std::abs(frame.x.y) < 1e-3f && std::abs(frame.y.x) < 1e-3f; }
static float scaleOf(const Frame& frame) {
  return std::max(std::hypot(frame.x.x, frame.x.y), std::hypot(frame.y.x, frame.y.y));
}

// What one kind of component adds to a picture. Kinds are told apart once for each type.
enum Look : uint8_t { None, IsPicture, IsText, IsShape, IsMask, IsGroup, IsParticles, IsMesh };
// The casts are tried only for the first component of a type; after that its type object leads
// straight to the answer. The order of the casts decides if more than one would fit.
static Look lookOf(const Component* component) {
  static std::unordered_map<const ComponentType*, Look> known;
  const auto [found, isNew] = known.try_emplace(&component->type(), None);
  if (isNew)
    found->second = dynamic_cast<const Picture*>(component)       ? IsPicture
                    : dynamic_cast<const Text*>(component)        ? IsText
                    : dynamic_cast<const Shape*>(component)       ? IsShape
                    : dynamic_cast<const Mask*>(component)        ? IsMask
                    : dynamic_cast<const Group*>(component)       ? IsGroup
                    : dynamic_cast<const Particles*>(component)   ? IsParticles
                    : dynamic_cast<const PictureMesh*>(component) ? IsMesh
                                                                  : None;
  return found->second;
}

// ---- pictures ----

struct Corner {  // in the node's units, and in the texture
  float x, y, u, v;
};
struct HalfPlane {  // what has a * x + b * y + c >= 0 remains
  float a, b, c;
  float of(const Corner& p) const { return a * p.x + b * p.y + c; }
};
using Wedge = std::vector<HalfPlane>;

// Walks round the edges, keeps the corners on the right side and adds one wherever an edge crosses
// the line. With 3 before and -1 after, the crossing is at 0.75 of the edge. Texture places are
// mixed by the same share, so the picture is not distorted. The result may be empty.
static std::vector<Corner> cutBy(const HalfPlane& plane, const std::vector<Corner>& from) {
  std::vector<Corner> to;
  for (size_t i = 0; i < from.size(); ++i) {
    const Corner &p = from[i], &q = from[(i + 1) % from.size()];
    // If both values are equal this divides by zero, but `t` is used only where the signs differ.
    const float before = plane.of(p), after = plane.of(q), t = before / (before - after);
    if (before >= 0) to.push_back(p);
    if ((before >= 0) != (after >= 0))
      to.push_back({p.x + (q.x - p.x) * t, p.y + (q.y - p.y) * t, p.u + (q.u - p.u) * t, p.v + (q.v - p.v) * t});
  }
  return to;
}

// The parts that show of a picture that is filled little by little; none: all of it.
static std::vector<Wedge> filledParts(const Picture& picture, Vec middle, Vec size) {
  const float part = std::clamp(picture.filled, 0.f, 1.f), w = size.x / 2, h = size.y / 2;
  const Vec m = middle;
  if (part >= 1) return {};
  switch (picture.fill) {
    // With the middle at 0, a width of 200 and a quarter filled, c is -50, so what has x up to -50
    // remains.
    case Picture::FromLeft: return {{{-1, 0, m.x - w + size.x * part}}};
    case Picture::FromRight: return {{{1, 0, -(m.x + w - size.x * part)}}};
    case Picture::FromBottom: return {{{0, -1, m.y - h + size.y * part}}};
    case Picture::FromTop: return {{{0, 1, -(m.y + h - size.y * part)}}};
    // The hand starts at the top. A wedge is the common part of its half planes and cannot span
    // more than half a turn, so beyond that the whole right half is one wedge and the rest, on the
    // left, a second.
    case Picture::Clockwise: {
      const float angle = part * 2 * pi, c = std::cos(angle), s = std::sin(angle);
      // For a quarter, c is 0 and s is 1: what lies above the middle remains, and together with
      // `right` that is the upper right quarter.
      const HalfPlane right{1, 0, -m.x}, left{-1, 0, m.x}, before{-c, s, c * m.x - s * m.y};
      if (part <= 0.5f) return {{right, before}};
      return {{right}, {left, before}};
    }
    default: return {};
  }
}

// One direction of a picture, to the right or downwards: where it lies in its node, and which part of it where.
struct Axis {
  // Places grow to the right or downwards here, so for the vertical axis they are the node's own
  // with the sign changed.
  float begin, length;        // in the node
  float own, pad, scale;      // the picture's own size and margin, and how large its units are drawn
  float first = 0, last = 0;  // ends that keep their size when it is stretched
  // The picture's pixels with its margins, and the size of the texture that holds them. drawImage
  // fills these in late, once the picture is decoded; the test whether it shows does without them.
  float pixels = 1, texture = 1;

  struct Cut {
    float at, in;  // in the node; in the picture
  };
  struct Piece {
    Cut from, to;
  };
  float pixelsPerUnit() const { return pixels / (own + 2 * pad); }
  // The 1 steps over the clear pixel at the texture's edge. With own 100, pad 10, 240 pixels and a
  // texture of 242, place 0 lies at 21 / 242.
  float inTexture(float in) const { return std::clamp((1 + (in + pad) * pixelsPerUnit()) / texture, 0.f, 1.f); }

  std::vector<Piece> pieces() const {
    const float rim = pad + 1 / pixelsPerUnit();  // the clear pixel around it makes the edge soft
    const Cut begins{begin - rim * scale, -rim}, ends{begin + length + rim * scale, own + rim};
    if (first + last <= 0) return {{begins, ends}};
    // With a length of 30 and ends of 20 each, fit is 0.75: both are drawn 15 long and the middle
    // has no length left.
    const float fit = std::min(1.f, length / (first + last));  // the ends shrink when there is no room
    const Cut inner{begin + first * fit, first}, outer{begin + length - last * fit, own - last};
    return {{begins, inner}, {inner, outer}, {outer, ends}};
  }
  // The last tile is cut, not squeezed: own 40 in a length of 100 gives 40, 40 and 20. `own` must
  // be above zero, or the loop would not advance.
  std::vector<Piece> tiles() const {
    std::vector<Piece> all;
    for (float done = 0; done < length; done += own) {
      const float part = std::min(own, length - done);
      all.push_back({{begin + done, 0}, {begin + done + part, part}});
    }
    return all;
  }
};

// One drawer serves one walk. drawBackground tells drawAt through a member that it hid everything,
// and drawPiece leaves its vertices behind for markIfSolid.
class TreeDrawer {
 public:
  // Without `waits`, pictures that are still being decoded are left out; isWhole tells whether there were any.
  TreeDrawer(const View& view, DrawList& to, bool waits)
      : view_(view), to_(to), clip_{0, 0, view.w, view.h}, waits_(waits) {}
  bool isWhole = true;
  const Node* beginning = nullptr;  // all that would be drawn before it is left out; null once it is reached
  Ref<Node> cover;                  // the last whose background hides all before it

  void draw(Node& node, const Frame& above, float alpha, bool forced = false) {
    if (node.outside || !(forced ? node.active() : node.running())) return;
    // While the beginning is not reached, only the nodes above it are entered, as its frame, alpha
    // and clip come from them.
    if (beginning && !holds(node, *beginning)) return;
    if (beginning == &node) beginning = nullptr;
    drawAt(node, above * node.local(), alpha, forced);
  }

  void drawAt(Node& node, Frame frame, float alpha, bool forced) {
    alpha *= node.alpha * node.pose.alpha;
    const bool focused = Input::focusShows && Input::ring.get() == &node;
    if (Input::focus.get() == &node) {
      const float grown = focused ? focusScale(node) : isPressed(node) ? pressedScale(node) : 1;
      // Only the axes grow, not the origin, so the node swells around its pivot and its children
      // with it.
      frame.x = frame.x * grown;
      frame.y = frame.y * grown;
    }
    const float size = scaleOf(frame);
    // Written with negations so that a frame with numbers that are not numbers is left out too.
    if (alpha < 0.002f || !(size > 1e-4f) || !(std::abs(frame.origin.x) + std::abs(frame.origin.y) < 1e7f)) return;
    const size_t layer = to_.commands.size();
    // A group fades as one sheet: its parts are drawn in full and the alpha is applied once, in
    // the merge. Otherwise overlapping children would shine through each other.
    const float sheetAlpha = has(node, IsGroup) && alpha < 0.998f ? alpha : 0;
    if (sheetAlpha > 0) {
      to_.command(DrawCommand::Layer, clip_);
      alpha = 1;
    }
    const Box window = clip_;
    if (focused) {
      clip_ = withRoomForRing(clip_);
      // Drawn before the node's components, so the ring lies behind them.
      drawRing(node, frame, alpha);
    }
    for (const Component* component : node.components())
      if (component->enabled()) drawLook(*component, node, frame, alpha);
    // The mark is taken back even if it is not used, or the next node would inherit it. Before the
    // beginning is reached, a node above it may not become the cover.
    if (std::exchange(hasHiddenAll_, false) && !beginning) cover = node;
    drawChildren(node, frame, alpha, forced);
    clip_ = window;
    if (sheetAlpha > 0) to_.merge(layer, sheetAlpha);
  }

 private:
  static bool holds(const Node& node, const Node& inner) {
    const Node* at = &inner;
    while (at && at != &node) at = at->parent();
    return at;
  }
  static const Component* has(const Node& node, Look look) {
    for (const Component* component : node.components())
      if (component->enabled() && lookOf(component) == look) return component;
    return nullptr;
  }

  // A control gives way under the finger at once, however long that takes which it sets going.
  static bool isPressed(const Node& node) {
    // A finger that has moved further than the slip no longer counts as pressing, and the control
    // springs back.
    for (int number = 0; number < Input::mostFingers; ++number)
      if (const Pointer* finger = Input::finger(number); finger && finger->pressed.get() == &node)
        return squaredLength(finger->place - finger->began) <= Input::slip * Input::slip;
    return false;
  }
  static float focusScale(const Node& node) {
    constexpr float most = 0.08f, mostUnits = 28;  // a wide one would leave the screen
    // A control 100 units wide grows by 8 percent; one of 700 only by 4, which is 28 units.
    return 1 + std::min(most, mostUnits / std::max({node.size.x, node.size.y, 1.f}));
  }
  static float pressedScale(const Node& node) {
    constexpr float deepest = 0.05f, mostUnits = 12, tallest = 560;  // a whole board or page stays as it is
    if (node.size.y > tallest) return 1;
    // Up to 240 units a control shrinks by 5 percent; one of 400 by 3, which is 12 units.
    return 1 - std::min(deepest, mostUnits / std::max({node.size.x, node.size.y, 1.f}));
  }

  // A control at the edge of a list's window keeps its whole ring.
  Box withRoomForRing(Box window) const {
    constexpr float ring = 36;
    const int rim = int(ring * view_.unit);
    return meet({window.x - rim, window.y - rim, window.w + 2 * rim, window.h + 2 * rim}, {0, 0, view_.w, view_.h});
  }
  void drawRing(Node& node, const Frame& frame, float alpha) {
    // The ring is a child kept switched off, so it is drawn directly, past the test in draw. One
    // that is active comes with the other children anyway.
    for (Node* child : node.children())
      if (child->name() == "focus" && !child->active()) drawAt(*child, frame * child->local(), alpha, true);
  }

  void drawChildren(Node& node, const Frame& frame, float alpha, bool forced) {
    if (node.children().empty()) return;
    const auto* mask = static_cast<const Mask*>(has(node, IsMask));
    const Box outer = clip_;
    // An upright rectangle is cut by the clip alone. Only a mask that is turned, inverted or has a
    // picture needs a sheet.
    const bool sheet = mask && (mask->inverted || !mask->image.empty() || !upright(frame));
    // An inverted mask leaves what lies outside it, so its rectangle must not narrow the clip.
    if (mask && !mask->inverted) clip_ = meet(clip_, around(cornersOf(node, frame)));
    if (!clip_.empty()) {
      if (sheet) to_.command(DrawCommand::Layer, clip_);
      Node* selected = nullptr;  // over its neighbours
      for (Node* child : node.children())
        if (Input::focus.get() == child) selected = child;
        else draw(*child, frame, alpha, forced);
      if (selected) draw(*selected, frame, alpha, forced);
      if (sheet) cutOut(*mask, node, frame);
    }
    clip_ = outer;
  }

  // The children lie on a sheet that drawChildren has begun. The shape of the mask goes onto a
  // second one, which cuts the first, and the merge then lays the result on what is below. Each of
  // the two layers needs its closing command, in this order.
  void cutOut(const Mask& mask, const Node& node, const Frame& frame) {
    to_.command(DrawCommand::Layer, clip_);
    if (mask.image.empty()) {
      std::vector<SDL_Vertex> corners;
      for (const SDL_FPoint& corner : cornersOf(node, frame)) corners.push_back({corner, {255, 255, 255, 255}, {0, 0}});
      to_.fan(corners.data(), 4, {}, clip_);
    } else {
      drawImage(mask.image, nullptr, middleOf(node), node.size, frame, {}, 1);
    }
    to_.command(mask.inverted ? DrawCommand::CutAway : DrawCommand::Cut, clip_);
    to_.command(DrawCommand::Merge, clip_);
  }

  static Vec middleOf(const Node& node) { return (Vec{0.5f, 0.5f} - node.pivot) * node.size; }

  void drawLook(const Component& component, const Node& node, const Frame& frame, float alpha) {
    switch (lookOf(&component)) {
      case IsPicture: {
        const auto& picture = static_cast<const Picture&>(component);
        if (!picture.image.empty() && !Pictures::has(picture.image)) return drawStandIn(picture, node, frame, alpha);
        drawImage(picture.image, &picture, middleOf(node), node.size, frame, picture.tint, alpha);
        break;
      }
      case IsText: drawText(static_cast<const Text&>(component), node, frame, alpha); break;
      case IsShape: {
        const auto& shape = static_cast<const Shape&>(component);
        std::vector<SDL_FPoint> points;
        for (const Vec& point : shape.points) points.push_back(place(frame, point.x, point.y));
        if (shape.width > 0)
          drawLine(to_, clip_, std::move(points), shape.closed, shape.width * scaleOf(frame), shape.color, alpha);
        else drawPolygon(to_, clip_, std::move(points), shape.color, alpha);
        break;
      }
      case IsParticles: drawParticles(static_cast<const Particles&>(component), frame, alpha); break;
      case IsMesh: drawMesh(static_cast<const PictureMesh&>(component), frame, alpha); break;
      default: break;
    }
  }

  void drawMesh(const PictureMesh& mesh, const Frame& frame, float alpha) {
    constexpr size_t quad = 4;
    StoredPicture* stored = StoredPicture::find(mesh.image);
    if (!stored || !isThere(*stored)) return;
    // This comes before the axes below, because the picture's size in pixels may be known only
    // once it has textures.
    const Texture& texture = stored->texture(1);
    if (!texture.handle) return;
    // With an own size of 1 and no margin, inTexture takes shares of the picture from 0 to 1.
    const Axis x{0, 1, 1, 0, 1, 0, 0, stored->w, float(texture.w)}, y{0, 1, 1, 0, 1, 0, 0, stored->h, float(texture.h)};
    for (size_t first = 0; first + quad <= mesh.corners.size(); first += quad) {
      std::vector<Corner> shape;
      // The mesh counts its places in the picture upwards, the texture downwards.
      for (const auto& [at, in] : std::span(mesh.corners).subspan(first, quad))
        shape.push_back({at.x, at.y, x.inTexture(in.x), y.inTexture(1 - in.y)});
      drawPiece(shape, texture, premultiplied(mesh.tint, alpha), frame);
    }
  }

  void drawStandIn(const Picture& picture, const Node& node, const Frame& frame, float alpha) {
    noteMissing(node, "picture " + picture.image);
    const Quad corners = cornersOf(node, frame);
    drawPolygon(to_, clip_, {corners.begin(), corners.end()}, "#8A5CF0", alpha * 0.3f);
  }

  void drawImage(const std::string& id, const Picture* how, Vec middle, Vec size, const Frame& frame, Color tint,
                 float alpha) {
    StoredPicture* stored = id.empty() ? nullptr : StoredPicture::find(id);
    if (!stored || size.x <= 0 || size.y <= 0) return;
    PictureInfo info = stored->info;
    if (info.w <= 0) {  // nobody told: as large as its node
      info.w = size.x;
      info.h = size.y;
    }
    if (how && (how->keepShape || how->covers)) {
      // A picture of 200 by 100 in a node of 100 by 100 becomes 100 by 50 if it keeps its shape,
      // and stays 200 by 100 if it covers.
      const float x = size.x / info.w, y = size.y / info.h, scale = how->covers ? std::max(x, y) : std::min(x, y);
      size = {info.w * scale, info.h * scale};
    }
    const float* slice = info.slice;
    const bool sliced = slice[0] + slice[1] + slice[2] + slice[3] > 0, stretched = !sliced && !(how && how->tiled);
    Axis x{middle.x - size.x / 2, size.x, info.w, info.pad, stretched ? size.x / info.w : 1};
    Axis y{-middle.y - size.y / 2, size.y, info.h, info.pad, stretched ? size.y / info.h : 1};
    if (sliced) {
      x.first = slice[0];
      x.last = slice[2];
      y.first = slice[1];
      y.last = slice[3];
    }
    // Asked before isThere, so that pictures outside the clip do not start to be decoded.
    if (!shows(x, y, frame)) return;
    const bool isBackground = how && (how->covers || showsAsScenery(*stored, *how, size, frame));
    // What fails one of these tests is drawn in pieces from the ordinary textures instead.
    if (isBackground && !sliced && info.pad == 0 && upright(frame) && !isDrawnInAnotherSize(*stored, size))
      return drawBackground(*stored, *how, middle, size, frame, alpha);

    if (!isThere(*stored)) return;
    if (stored->textures.empty()) stored->texture(1);  // tells its pixels
    if (stored->w <= 0) return;
    x.pixels = stored->w;
    y.pixels = stored->h;
    x.texture = float(stored->textures[0].w);
    y.texture = float(stored->textures[0].h);
    // How many pixels of the picture fall on one of the screen, on the axis that has fewer to
    // spare: 4 pixels for a unit drawn 2 pixels large give 2. The small limits prevent a division
    // by zero.
    const float finest = std::min(x.pixelsPerUnit() / std::max(std::hypot(frame.x.x, frame.x.y) * x.scale, 1e-3f),
                                  y.pixelsPerUnit() / std::max(std::hypot(frame.y.x, frame.y.y) * y.scale, 1e-3f));
    const Texture& texture = stored->texture(std::max(finest, 0.01f));
    if (!texture.handle) return;

    const std::vector<Wedge> parts = how ? filledParts(*how, middle, size) : std::vector<Wedge>();
    const SDL_Color color = premultiplied(tint, alpha);
    const bool tiled = how && how->tiled;
    const std::vector<Axis::Piece> columns = tiled ? x.tiles() : x.pieces();
    for (const Axis::Piece& down : tiled ? y.tiles() : y.pieces())
      for (const Axis::Piece& across : columns) {
        const auto corner = [&](Axis::Cut a, Axis::Cut b) {
          // `b.at` counts downwards, so -b.at is the node's y, and its mirror image about the
          // middle is 2 * middle.y + b.at.
          return Corner{how && how->flipX ? 2 * middle.x - a.at : a.at, how && how->flipY ? 2 * middle.y + b.at : -b.at,
                        x.inTexture(a.in), y.inTexture(b.in)};
        };
        const Corner corners[] = {corner(across.from, down.from), corner(across.to, down.from),
                                  corner(across.to, down.to), corner(across.from, down.to)};
        if (parts.empty()) drawPiece(corners, texture, color, frame);
        // Must directly follow drawPiece, as it reads the corners from `piece_`.
        if (parts.empty() && sliced && color.a == UINT8_MAX && upright(frame)) markIfSolid(texture);
        for (const Wedge& wedge : parts) {
          std::vector<Corner> shape(std::begin(corners), std::end(corners));
          // Each wedge starts again from the whole piece and is cut by its planes one after the
          // other.
          for (const HalfPlane& plane : wedge) shape = cutBy(plane, shape);
          drawPiece(shape, texture, color, frame);
        }
      }
  }
  // The wide middle of a sheet of paper spares the drawing of all that lies or moves behind it.
  void markIfSolid(const Texture& texture) {
    constexpr float worthAsking = 150;  // pixels across and down
    const SDL_Vertex &a = piece_[0], &b = piece_[2];
    if (std::abs(a.position.x - b.position.x) < worthAsking || std::abs(a.position.y - b.position.y) < worthAsking)
      return;
    // One pixel more on each side, since smoothing mixes in the neighbours: from 0.25 to 0.75 of
    // 400 pixels, 99 to 302 are asked about.
    const int left = int(a.tex_coord.x * float(texture.w)) - 1, top = int(a.tex_coord.y * float(texture.h)) - 1;
    const int right = int(b.tex_coord.x * float(texture.w)) + 2, bottom = int(b.tex_coord.y * float(texture.h)) + 2;
    if (texture.handle->isSolid({left, top, right - left, bottom - top})) to_.markSolid(a.position, b.position);
  }
  bool showsAsScenery(const StoredPicture& stored, const Picture& how, Vec size, const Frame& frame) const {
    constexpr float largest = 1.1f, smallest = 0.6f;  // beyond these it needs its own pixels, or their halves
    const float scale = scaleOf(frame) / view_.unit;
    return stored.file && isScenery(stored.info) && size == Vec{stored.info.w, stored.info.h} && how.filled >= 1 &&
           scale < largest && scale > smallest;
  }
  bool isThere(StoredPicture& stored, int w = 0, int h = 0) {
    // When waiting is allowed nothing is prefetched, and the caller simply asks for the texture.
    // Otherwise one missing picture makes the walk incomplete, but it goes on, so that the others
    // start decoding too.
    const bool there = waits_ || stored.prefetch(w, h);
    isWhole &= there;
    return there;
  }
  bool shows(const Axis& x, const Axis& y, const Frame& frame) const {
    const float left = x.begin - x.pad * x.scale, right = x.begin + x.length + x.pad * x.scale;
    const float top = y.begin - y.pad * y.scale, bottom = y.begin + y.length + y.pad * y.scale;
    return !meet(around(quad(frame, {left, -bottom}, {right, -top})), clip_).empty();
  }
  void drawPiece(std::span<const Corner> shape, const Texture& texture, SDL_Color color, const Frame& frame) {
    // Cutting has left nothing that could be filled.
    if (shape.size() < 3) return;
    piece_.clear();
    for (const Corner& c : shape) piece_.push_back({place(frame, c.x, c.y), color, {c.u, c.v}});
    to_.fan(piece_.data(), int(piece_.size()), texture, clip_);
  }

  // A background is kept in one size only, which must last until the list is drawn.
  bool isDrawnInAnotherSize(const StoredPicture& stored, Vec size) const {
    const SDL_Point pixels = backgroundSize(stored.info, size, view_.unit);
    if (!stored.fit.handle || (stored.fit.w == pixels.x && stored.fit.h == pixels.y)) return false;
    // Fitting it anew would take away the texture that a command already in the list refers to.
    return std::ranges::any_of(to_.commands,
                               [&](const DrawCommand& command) { return command.texture.handle == stored.fit.handle; });
  }
  void drawBackground(StoredPicture& stored, const Picture& how, Vec middle, Vec size, const Frame& frame,
                      float alpha) {
    const SDL_Point pixels = backgroundSize(stored.info, size, view_.unit);
    if (!isThere(stored, pixels.x, pixels.y)) return;
    const Texture& texture = stored.fitted(pixels.x, pixels.y);
    if (!texture.handle) return;
    const float right = how.flipX ? 0.f : 1.f, bottom = how.flipY ? 0.f : 1.f;
    // Half the size in units, taken from the texture and not from the node, so that at normal
    // scale its pixels match those of the screen: 1920 pixels at 1.5 for a unit give 640.
    const float scale = scaleOf(frame), w = float(texture.w) / view_.unit / 2, h = float(texture.h) / view_.unit / 2;
    const SDL_FPoint corner = place(frame, middle.x - w, middle.y + h);
    const bool isOnPixels = std::abs(std::remainder(corner.x, 1.f)) + std::abs(std::remainder(corner.y, 1.f)) < 0.02f;
    const bool isAsLarge = std::abs(scale / view_.unit - 1) < 1e-4f;
    const bool exact = isAsLarge && (how.covers || isOnPixels);  // scenery that passes slowly must not jerk
    const SDL_Color color = premultiplied(how.tint, alpha);
    SDL_Vertex corners[] = {{place(frame, middle.x - w, middle.y + h), color, {1 - right, 1 - bottom}},
                            {place(frame, middle.x + w, middle.y + h), color, {right, 1 - bottom}},
                            {place(frame, middle.x + w, middle.y - h), color, {right, bottom}},
                            {place(frame, middle.x - w, middle.y - h), color, {1 - right, bottom}}};
    if (exact) snap(corners);
    const bool opaque = stored.opaque && color.a == 255;
    // Asked after the snapping, as that may move an edge by up to half a pixel.
    hasHiddenAll_ = opaque && hidesAll(corners);
    if (hasHiddenAll_) to_.clear();  // the pages below cost nothing
    to_.fan(corners, 4, texture, clip_);
    // These belong to the command the fan has just gone into, so nothing may be added in between.
    to_.commands.back().exact = exact;
    to_.commands.back().opaque = opaque;
    if (opaque) to_.markSolid(corners[0].position, corners[2].position);
  }
  bool hidesAll(const SDL_Vertex (&corners)[4]) const {
    const Box view{0, 0, view_.w, view_.h};
    const SDL_FPoint &a = corners[0].position, &b = corners[2].position;
    // The clip must be the whole view and no layer open: clearing the list inside a layer would
    // drop the command that began it, and the number drawAt keeps for the merge would be wrong.
    return clip_ == view && std::min(a.x, b.x) < 0.5f && std::min(a.y, b.y) < 0.5f &&
           std::max(a.x, b.x) > float(view.w) - 0.5f && std::max(a.y, b.y) > float(view.h) - 0.5f &&
           to_.openLayers == 0;
  }
  static void snap(SDL_Vertex (&corners)[4]) {  // onto whole pixels
    // All four corners move by what the first one needs, so the size stays the same.
    const float dx = std::round(corners[0].position.x) - corners[0].position.x;
    const float dy = std::round(corners[0].position.y) - corners[0].position.y;
    for (SDL_Vertex& corner : corners) {
      corner.position.x += dx;
      corner.position.y += dy;
    }
  }

  // A text is drawn as large as it is seen, once it rests; while it moves or pulses, one drawing serves.
  struct Rest {
    // The scale it was last seen with, and the one its lines were last drawn for.
    float scale = 0, drawn = 0;
    Vec place;
    // How often in a row it was found unchanged, counted up to 3, which means at rest.
    int still = 0;
  };
  Rest& restOf(const Text& text, const Frame& frame, float scale) {
    // Outlives the drawers, as rest shows only over several walks. When it grows too large all is
    // forgotten, and the texts count as new.
    static std::unordered_map<uint64_t, Rest> rests;
    if (rests.size() > 4000) rests.clear();
    const auto [found, isNew] = rests.try_emplace(text.id());
    Rest& rest = found->second;
    const bool same = std::abs(rest.scale - scale) < scale * 1e-3f && squaredLength(rest.place - frame.origin) < 1e-4f;
    // A new text counts as resting, so that a page is sharp at once; one that has moved must first
    // be found unchanged three times.
    rest.still = isNew ? 3 : same ? std::min(rest.still + 1, 3) : 0;
    rest.scale = scale;
    rest.place = frame.origin;
    if (isNew && scale < view_.unit * 0.6f) rest.still = 0;  // it is just growing into view
    // The nearest scale that makes the letters a whole number of pixels high: size 30 at 1.31
    // gives 39 pixels, so 1.3.
    const float whole = std::max(1.f, std::round(text.size * scale)) / text.size;
    if (rest.still == 3) rest.drawn = whole;
    else if (rest.drawn * 1.5f < scale) rest.drawn = std::max(whole, view_.unit);
    return rest;
  }

  void drawText(const Text& text, const Node& node, const Frame& frame, float alpha) {
    if (text.text.empty() || text.size <= 0) return;
    const float scale = scaleOf(frame);
    const Rest& rest = restOf(text, frame, scale);
    TextPictures::Block& block = TextPictures::block(text, rest.drawn);
    const TextLayout& layout = block.layout;
    const bool exact = rest.still == 3 && upright(frame);
    // The size of a texture pixel in the node's units. An exact text takes the frame's scale, so
    // that one pixel falls on one of the screen although it was drawn for a rounded scale.
    const float pixel = 1 / (exact ? scale : rest.drawn);
    const float room = text.wrap > 0 ? text.wrap : node.size.x;
    const Vec middle = middleOf(node);
    for (size_t i = 0; i < layout.lines.size(); ++i) {
      const float width = layout.lines[i].width,
                  y = middle.y + (float(layout.lines.size() - 1) / 2 - float(i)) * layout.step;
      const float x = text.align == Text::Left    ? middle.x - room / 2 + width / 2
                      : text.align == Text::Right ? middle.x + room / 2 - width / 2
                                                  : middle.x + layout.lines[i].empty / 2;
      // A generous guess at the line's extent, so that lines outside the clip never get a texture.
      const float w = width / 2 + text.edge + 4, h = layout.step / 2 + text.edge + text.size * .1f;
      const Box seen = meet(around(quad(frame, {x - w, y - h}, {x + w, y + h})), clip_);
      if (seen.empty()) continue;
      const TextPictures::Line& line = TextPictures::line(block, text, i);
      if (!line.texture.handle) continue;
      const float halfW = float(line.texture.w) * pixel / 2, halfH = float(line.texture.h) * pixel / 2;
      const SDL_Color color = premultiplied({}, alpha);
      SDL_Vertex corners[] = {{place(frame, x - halfW, y + halfH), color, {0, 0}},
                              {place(frame, x + halfW, y + halfH), color, {1, 0}},
                              {place(frame, x + halfW, y - halfH), color, {1, 1}},
                              {place(frame, x - halfW, y - halfH), color, {0, 1}}};
      if (exact) snap(corners);  // thin strokes stay sharp
      to_.fan(corners, 4, line.texture, clip_, &text);
    }
  }

  void drawParticles(const Particles& particles, const Frame& frame, float alpha) {
    for (const Particles::Bit& bit : particles.bits()) {
      // Fades during the last third of its life: at age 2.5 of 3 a sixth is left, which shows it
      // with half the alpha. A bit without a life is not shown, nor one whose age is still
      // negative.
      const float left = bit.life > 0 ? 1 - bit.age / bit.life : 0, shown = alpha * std::clamp(left * 3, 0.f, 1.f);
      if (shown <= 0 || bit.age < 0) continue;
      const Vec right = directionAt(bit.turn);
      // Turns the bit around its own place; `right` and the direction square to it are its axes.
      const Frame own = frame * Frame{right, {-right.y, right.x}, {0, 0, 1}, bit.place};
      if (particles.image.empty()) drawBit(to_, clip_, particles.kind, bit.tone, own, bit.size, shown);
      else drawImage(particles.image, nullptr, {}, {bit.size, bit.size}, own, {}, shown);
    }
  }

  const View view_;
  DrawList& to_;
  Box clip_;
  std::vector<SDL_Vertex> piece_;  // kept for its memory
  const bool waits_;
  bool hasHiddenAll_ = false;  // the node that is being drawn
};

bool isScenery(const PictureInfo& info) {
  return info.w >= 1280 && info.pad == 0 && std::ranges::count(info.slice, 0.f) == std::ssize(info.slice);
}
SDL_Point backgroundSize(const PictureInfo& info, Vec area, float unit) {
  const float w = std::max(info.w, 1.f), h = std::max(info.h, 1.f), scale = std::max(area.x / w, area.y / h) * unit;
  // The small amount taken off keeps a rounding error from adding a pixel: 1280 by 720 over 1280
  // by 800 at 1.5 becomes 2134 by 1200.
  return {int(std::ceil(w * scale - 0.01f)), int(std::ceil(h * scale - 0.01f))};
}

void drawTree(Node& root, const View& view, DrawList& to) {
  const float k = World::unit * view.unit;
  // The origin is the middle of the view, and y is turned over, since nodes count upwards and the
  // screen downwards.
  const Frame screen{{k, 0}, {0, -k}, {0, 0, 1}, {float(view.w) / 2, float(view.h) / 2}};
  static Ref<Node> cover;  // What hid the pages below it the last time will mostly do so again: they are passed over.
  const auto draw = [&](bool waits) {  // false: it has to be done again
    const bool passesOver = bool(cover);
    to.clear();
    TreeDrawer drawer(view, to, waits);
    drawer.beginning = cover.get();
    drawer.draw(root, screen, 1);
    cover = drawer.cover;
    // If a cover was relied on and none was found this time, the pages below it are missing from
    // the list, and the walk does not count.
    return drawer.isWhole && (cover || !passesOver);
  };
  const bool hadCover = bool(cover);
  if (draw(false)) return;  // what is new on the screen is decoded side by side
  // Only the cover was lost or a picture is missing too: a second walk from the root, still
  // without waiting, also starts decoding what the first passed over.
  if (hadCover && !cover && draw(false)) return;
  // Ends after two walks at most: with waiting no picture is left out, and a cover that fails in
  // the first is gone in the second.
  while (!draw(true)) {}
}
void drawAlone(Node& node, const View& view, DrawList& to) {
  // From the pivot to the middle of the rectangle, in pixels; the frame is shifted by it so that
  // the middle of the node meets the middle of the view.
  const Vec middle = (Vec{0.5f, 0.5f} - node.pivot) * node.size * view.unit;
  const Frame frame{
      {view.unit, 0}, {0, -view.unit}, {0, 0, 1}, {float(view.w) / 2 - middle.x, float(view.h) / 2 + middle.y}};
  // Enters at drawAt, so the node's own place in its parent does not matter. One that is not
  // running is forced, which lets its active children show. The list is not emptied first.
  TreeDrawer(view, to, true).drawAt(node, frame, 1, !node.running());
}

}  // namespace eng

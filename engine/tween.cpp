#include "engine/tween.h"

#include <cmath>

#include "engine/guard.h"
#include "engine/ui.h"

namespace eng {

enum Property { Position, X, Y, World, Scale, Turn, TurnShort, Alpha, Paint, PaintAlpha, Path, Shake, Custom };

static Color* colorOf(const Node& node) {
  if (Ref<Picture> picture = node.has<Picture>()) return &picture->tint;
  if (Ref<Text> text = node.has<Text>()) return &text->color;
  if (Ref<Shape> shape = node.has<Shape>()) return &shape->color;
  return nullptr;
}

// A smooth line through all points (Catmull-Rom), each stretch taking time by its length.
static Vec along(const std::vector<Vec>& points, float t) {
  float whole = 0;
  auto length = [&](size_t i) { return distanceBetween(points[i + 1], points[i]); };
  for (size_t i = 0; i + 1 < points.size(); ++i) whole += length(i);
  float way = t * whole;
  size_t i = 0;
  while (i + 2 < points.size() && way > length(i)) way -= length(i++);
  const float part = length(i) > 0 ? way / length(i) : 1;
  const Vec a = points[i], b = points[i + 1];
  const Vec before = i > 0 ? points[i - 1] : a, after = i + 2 < points.size() ? points[i + 2] : b;
  const Vec leaving = (b - before) * 0.5f, arriving = (after - a) * 0.5f;
  const float p2 = part * part, p3 = p2 * part;
  return a * (2 * p3 - 3 * p2 + 1) + leaving * (p3 - 2 * p2 + part) + b * (3 * p2 - 2 * p3) + arriving * (p3 - p2);
}

struct Tween::State final : Object {
  static inline std::vector<State*> all;  // in the order in which they were made
  struct Lane {
    Property property;
    Vec from, to;
    bool relative;
  };
  Ref<Component> owner;
  Ref<Node> target;
  std::vector<Lane> lanes;
  std::vector<Vec> path;
  int shakes = 0;
  std::vector<Handler<>> then;
  Handler<float> set;
  double seconds, delay = 0, speed = 1, elapsed = 0, last = 0;
  int legs = 1;
  long madeIn = Time::frame;
  Ease ease = Ease::OutQuad;
  bool back = false, unscaled = false, begun = false, over = false;

  void end() {  // its memory goes after the next advance
    over = true;
    retire();
  }

  double clock() const { return unscaled ? Time::realNow : Time::now; }
  Vec get(Property p) const {
    const Node& n = *target;
    switch (p) {
      case World: return n.worldPosition();
      case Scale: return n.scale;
      case Turn:
      case TurnShort: return n.rotation;
      case Alpha: return {n.alpha};
      case Paint:
        if (const Color* color = colorOf(n)) return {color->r, color->g, color->b};
        return {};
      case PaintAlpha:
        if (const Color* color = colorOf(n)) return {color->a};
        return {};
      default: return n.position;
    }
  }
  void put(const Lane& lane, Vec v) {
    Node& n = *target;
    switch (lane.property) {
      case Position:
      case Path:
      case Shake: n.position = v; break;
      case X: n.position.x = v.x; break;
      case Y: n.position.y = v.y; break;
      case World: n.setWorldPosition(v); break;
      case Scale: n.scale = v; break;
      case Turn:
      case TurnShort: n.rotation = v; break;
      case Alpha: n.alpha = v.x; break;
      case Paint:
        if (Color* color = colorOf(n)) {
          color->r = v.x;
          color->g = v.y;
          color->b = v.z;
        }
        break;
      case PaintAlpha:
        if (Color* color = colorOf(n)) color->a = v.x;
        break;
      case Custom: guarded(owner.get(), "tween", [&] { set(v.x); }); break;
    }
  }
  void begin() {
    begun = true;
    for (Lane& lane : lanes) {
      if (lane.property == Custom) continue;
      lane.from = get(lane.property);
      if (lane.relative) lane.to += lane.from;
      if (lane.property == Path) path.insert(path.begin(), lane.from);
      if (lane.property == TurnShort) {
        auto shortWay = [](float from, float to) { return from + std::remainder(to - from, 360.f); };
        lane.to = {shortWay(lane.from.x, lane.to.x), shortWay(lane.from.y, lane.to.y),
                   shortWay(lane.from.z, lane.to.z)};
      }
    }
  }
  Vec between(const Lane& lane, float t) const {
    const float f = eased(ease, t);
    if (lane.property == Path) return along(path, f);
    if (lane.property == Shake)
      return lane.from + (lane.to - lane.from) * ((1 - t) * std::sin(t * float(shakes) * 2 * pi));
    return lane.from + (lane.to - lane.from) * f;
  }
  // t: 0 at the start, 1 at the target
  void show(double t) {
    for (size_t i = 0; i < lanes.size() && target; ++i) {
      const Lane& lane = lanes[i];
      put(lane, t == 1 ? (lane.property == Shake ? lane.from : lane.to) : between(lane, float(t)));
    }
  }
  // False when it has ended.
  bool advance() {
    elapsed += (clock() - last) * speed * globalSpeed;
    last = clock();
    const double played = elapsed - delay;
    if (played < 0) return true;
    if (!begun) begin();
    const double all = seconds <= 0 ? 0 : legs < 0 ? HUGE_VAL : legs * seconds;
    if (played + 1e-6 >= all) {
      show(back && legs % 2 == 0 ? 0 : 1);
      return false;
    }
    const double leg = std::floor(played / seconds), t = played / seconds - leg;
    show(back && int64_t(leg) % 2 ? 1 - t : t);
    return true;
  }
};

void Tween::advanceAll() {
  const size_t count = State::all.size();
  for (size_t i = 0; i < count; ++i) {
    State* state = State::all[i];
    if (state->over) continue;
    if (!state->owner || state->owner->ended() || !state->target || state->target->ended()) {
      state->end();
    } else if (!state->advance() && !state->over) {  // a handler may have stopped it
      state->end();
      for (const Handler<>& done : state->then)
        if (state->owner && !state->owner->ended()) guarded(state->owner.get(), "end of a tween", done);
    }
  }
  std::erase_if(State::all, [](State* state) {
    if (!state->over) return false;
    delete state;
    return true;
  });
}

Tween Component::tween(Ref<Node> target, double seconds) {
  auto* state = new Tween::State;
  state->owner = this;
  state->target = target;
  state->seconds = seconds;
  state->last = state->clock();
  Tween::State::all.push_back(state);
  return Tween(*state);
}

void Tween::stop() {
  if (state_) state_->end();
}
void Tween::finish() {
  if (state_) state_->elapsed = HUGE_VAL;  // over at the next advance
}
void Tween::stopAll(const Node& below, long sinceFrame) {
  for (State* state : State::all)
    for (const Node* node = state->target.get(); node; node = node->parent())
      if (node == &below && state->madeIn >= sinceFrame) state->end();
}
bool Tween::running() const { return bool(state_); }

Tween& Tween::lane(int property, Vec to, bool relative) {
  state_->lanes.push_back({Property(property), {}, to, relative});
  return *this;
}
Tween& Tween::moveTo(Vec place) { return lane(Position, place); }
Tween& Tween::moveBy(Vec way) { return lane(Position, way, true); }
Tween& Tween::xTo(float x) { return lane(X, {x}); }
Tween& Tween::yTo(float y) { return lane(Y, {0, y}); }
Tween& Tween::worldTo(Vec place) { return lane(World, place); }
Tween& Tween::scaleTo(Vec scale) { return lane(Scale, scale); }
Tween& Tween::turnTo(Vec degrees) { return lane(TurnShort, degrees); }
Tween& Tween::turnBy(Vec degrees) { return lane(Turn, degrees, true); }
Tween& Tween::fadeTo(float alpha) { return lane(Alpha, {alpha}); }
Tween& Tween::colorTo(const Color& color) {
  lane(Paint, {color.r, color.g, color.b});
  return lane(PaintAlpha, {color.a});
}
Tween& Tween::through(const std::vector<Vec>& places) {
  if (places.empty()) return *this;
  state_->path = places;
  return lane(Path, places.back());
}
Tween& Tween::shake(Vec width, int times) {
  state_->shakes = times;
  return lane(Shake, width, true);
}
Tween& Tween::vary(float from, float to, Handler<float> set) {
  state_->set = std::move(set);
  state_->lanes.push_back({Custom, {from}, {to}, false});
  return *this;
}

Tween& Tween::ease(Ease ease) {
  state_->ease = ease;
  return *this;
}
Tween& Tween::delay(double seconds) {
  state_->delay = seconds;
  return *this;
}
Tween& Tween::repeat(int times) {
  state_->legs = times;
  return *this;
}
Tween& Tween::yoyo(int legs) {
  state_->legs = legs;
  state_->back = true;
  return *this;
}
Tween& Tween::unscaled() {
  state_->unscaled = true;
  state_->last = Time::realNow;
  return *this;
}
Tween& Tween::speed(double factor) {
  if (state_) state_->speed = factor;  // like stop(), it may come when the tween has just ended
  return *this;
}
Tween& Tween::then(Handler<> done) {
  state_->then.push_back(std::move(done));
  return *this;
}

static float outBounce(float t) {
  const float n = 7.5625f, d = 2.75f;
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) {
    t -= 1.5f / d;
    return n * t * t + 0.75f;
  }
  if (t < 2.5f / d) {
    t -= 2.25f / d;
    return n * t * t + 0.9375f;
  }
  t -= 2.625f / d;
  return n * t * t + 0.984375f;
}

// Each family is given by its "in" curve; "out" is that curve turned round, "in-out" is half of each.
static float in(int family, float t) {
  switch (family) {
    case 0: return t * t;
    case 1: return t * t * t;
    case 2: return t * t * t * t;
    case 3: return t * t * t * t * t;
    case 4: return 1 - std::cos(t * pi / 2);
    case 5: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case 6: return 1 - std::sqrt(1 - t * t);
    case 7: return t * t * (2.70158f * t - 1.70158f);
    case 8: return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t * 10 - 10.75f) * 2 * pi / 3);
    default: return 1 - outBounce(1 - t);
  }
}
float eased(Ease ease, float t) {
  if (ease == Ease::Linear) return t;
  const int index = int(ease) - 1, family = index / 3;
  switch (index % 3) {
    case 0: return in(family, t);
    case 1: return 1 - in(family, 1 - t);
    default: return t < 0.5f ? in(family, 2 * t) / 2 : 1 - in(family, 2 - 2 * t) / 2;
  }
}

}  // namespace eng

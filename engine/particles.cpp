#include "engine/particles.h"

#include <algorithm>

#include "engine/clock.h"

namespace eng {

// How each kind flies. Places are parts of the node's rectangle, 0 in its middle; the rest in units and seconds.
struct Flight {
  Vec from, area;           // where they appear
  float direction, spread;  // degrees, 90 is up
  float slow, fast;         // speed
  float pull, drag;         // downwards; how much of the speed is lost in a second
  float brief, lasting;     // life
  float small, large;
  float spin;
};
static constexpr Flight flights[] = {
    /* Stars    */ {{0, 0}, {0.1f, 0.1f}, 90, 180, 260, 620, 500, 1, 0.7f, 1.2f, 22, 44, 240},
    /* Confetti */ {{0, 0.5f}, {1, 0.1f}, 270, 40, 60, 260, 220, 1.2f, 2.2f, 3.6f, 12, 22, 420},
    /* Bubbles  */ {{0, -0.5f}, {0.9f, 0.1f}, 90, 20, 60, 140, -20, 0.2f, 2, 4, 14, 46, 0},
    /* Snow     */ {{0, 0.5f}, {1, 0.1f}, 270, 30, 40, 90, 5, 0, 5, 9, 8, 22, 60},
    /* Sparkle  */ {{0, 0}, {1, 1}, 90, 180, 0, 20, 0, 0, 0.4f, 1, 12, 32, 90},
    /* Smoke    */ {{0, -0.2f}, {0.4f, 0.2f}, 90, 35, 50, 120, -30, 0.8f, 0.8f, 1.6f, 36, 80, 40},
    /* Splash   */ {{0, -0.4f}, {0.5f, 0.1f}, 90, 55, 260, 560, 1300, 0.2f, 0.5f, 0.9f, 8, 20, 0},
    /* Hearts   */ {{0, 0}, {0.8f, 0.3f}, 90, 30, 90, 200, -20, 0.4f, 1.2f, 2.2f, 20, 40, 30},
};

// Chance of its own: decoration must not change what a game's seed gives.
static float chance(float from, float to) {
  static uint32_t state = 1;
  state = state * 1664525 + 1013904223;
  return from + (to - from) * float(state >> 8) / float(1 << 24);
}

// Without a size of its own confetti falls over all that it is laid on, and sparkles cover a thing.
static Vec placeOf(Vec part, Particles::Kind kind, const Node& on) {
  constexpr Vec aThing = {200, 160};
  if (on.size != Vec()) return part * on.size;
  if (kind == Particles::Sparkle) return part * aThing;
  if (kind != Particles::Confetti) return {};
  const Node* area = &on;
  while (area->size == Vec() && area->parent()) area = area->parent();
  return on.frame().in(area->frame().out(part * area->size));
}

static Particles::Bit fly(Particles::Kind kind, const Node& from) {
  const Flight& flight = flights[kind];
  const float half = flight.spread, angle = flight.direction + chance(-half, half);
  const float speed = chance(flight.slow, flight.fast);
  const Vec spot = flight.from + flight.area * Vec{chance(-0.5f, 0.5f), chance(-0.5f, 0.5f)};
  return {.place = placeOf(spot, kind, from),
          .speed = directionAt(angle) * speed,
          .turn = flight.spin > 0 ? chance(0, 360) : 0,
          .spin = chance(-flight.spin, flight.spin),
          .size = chance(flight.small, flight.large),
          .age = 0,
          .life = chance(flight.brief, flight.lasting),
          .tone = int(chance(0, 5.999f))};
}

int Particles::amount() const { return std::clamp(count, 0, 1000); }  // a scene that was fetched may ask for any
void Particles::burst() {
  for (int i = 0; i < amount(); ++i) bits_.push_back(fly(kind, node()));
}
bool Particles::playing() const { return loop || !bits_.empty(); }
void Particles::shown() {
  if (kind > Hearts) kind = Stars;  // a scene that was fetched may name any number
  bits_.clear();
  due_ = 0;
  if (!loop) burst();
}
void Particles::update() {
  const Flight& flight = flights[kind];
  const float seconds = float(Time::delta);
  if (loop) due_ += seconds * float(amount()) * 2 / (flight.brief + flight.lasting);  // so that `count` are in the air
  for (; due_ >= 1; --due_) bits_.push_back(fly(kind, node()));
  for (Bit& bit : bits_) {
    bit.age += seconds;
    bit.speed = bit.speed * std::max(0.f, 1 - flight.drag * seconds);
    bit.speed.y -= flight.pull * seconds;
    bit.place += bit.speed * seconds;
    bit.turn += bit.spin * seconds;
  }
  std::erase_if(bits_, [](const Bit& bit) { return bit.age >= bit.life; });
}

COMPONENT(Particles)

}  // namespace eng

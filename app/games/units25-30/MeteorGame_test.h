// A pilot who watches how the meteors fly, and picks the safest way that brings one above the ship.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

// Makes one short move for each call of shootMeteors, and keeps what it saw in the child's memory
// between calls. First look works out each meteor's speed from two sightings; from these, aim and
// landing say where to go, danger weighs the ways there, and fires decides on the shot. A child
// that is to fail steers under a falling meteor and holds its fire.
struct MeteorPilot {
  struct Seen {
    Vec place, speed;
    float radius;
  };
  std::map<Ref<Node>, Vec> before;
  double lookedAt = 0;
  std::vector<Seen> sky;

  void look(Child& child) {
    std::map<Ref<Node>, Vec> now;
    sky.clear();
    for (Node* meteor : child.node("meteors").children()) {
      now[meteor] = meteor->position;
      // A meteor seen for the first time has no speed yet, and joins the sky at the next look.
      if (!before.contains(meteor)) continue;
      const Vec speed = (meteor->position - before[meteor]) * float(1 / (Time::now - lookedAt));
      sky.push_back({meteor->position, speed, 60 * meteor->scale.x});
    }
    before = now;
    lookedAt = Time::now;
  }
  // Folds one bounce off a side wall and one off the floor back into the field: x 620 becomes 580,
  // y -240 becomes -216. The ceiling is left out, so this suits short times only.
  static Vec later(const Seen& meteor, float time) {
    Vec place = meteor.place + meteor.speed * time;
    if (std::abs(place.x) > 600) place.x = std::copysign(1200.f, place.x) - place.x;
    if (place.y < -228) place.y = -456 - place.y;
    return place;
  }
  // Of going that way for so long, and then resting.
  float danger(float x, int way, float lasts) const {
    float sum = 0;
    for (const Seen& meteor : sky) {
      if (meteor.place.y > 60) continue;
      for (float time = 0.03f; time < 0.7f; time += 0.04f) {
        const Vec ship = {std::clamp(x + float(way) * 470 * std::min(time, lasts), -550.f, 550.f), -283};
        const float room = distanceBetween(later(meteor, time), ship) - meteor.radius - 36;
        // Room under 34 costs something, under 8 ten times as much, and the sooner the more: at
        // 0.15 seconds, a room of 24 adds 40, one of 4 adds 1200.
        sum += std::max(0.f, 34 - room) * (room < 8 ? 10 : 1) / (time + 0.1f);
      }
    }
    return sum;
  }
  float aim(float x) const {
    float best = 1e4;
    for (const Seen& meteor : sky) {
      // The laser climbs at 900 from about -230, so a meteor at 230 that falls at 100 is met after
      // 460 / 1000 = 0.46 seconds.
      const float there = later(meteor, (meteor.place.y + 230) / (900 - meteor.speed.y)).x;
      if (std::abs(there - x) < std::abs(best - x)) best = there;
    }
    return sky.empty() || sky.size() > 5 ? 0 : best;
  }
  // In a crowded sky only the smallest are shot at, or it fills with pieces.
  bool fires(float x) const {
    if (sky.size() < 6) return true;
    const float smallest = std::ranges::min(sky, {}, &Seen::radius).radius;
    const Seen* first = nullptr;
    for (const Seen& meteor : sky) {
      const float there = later(meteor, (meteor.place.y + 230) / (900 - meteor.speed.y)).x;
      if (std::abs(there - x) < meteor.radius + 16 && (!first || meteor.place.y < first->place.y)) first = &meteor;
    }
    return first && first->radius <= smallest;
  }
  float landing() const {
    if (sky.empty() || sky[0].speed.y >= 0) return 0;
    return later(sky[0], (-228 - sky[0].place.y) / sky[0].speed.y).x;
  }
  int way(float x, bool rightly) const {
    const float goal = rightly ? aim(x) : landing();
    const int wanted = (goal > x + 20) - (goal < x - 20);
    if (!rightly) return wanted;
    // Leaving the wanted way costs just 1, so it decides only between ways of nearly equal danger.
    // How long to go is not passed on, as the next call weighs everything anew.
    std::pair best = {HUGE_VALF, 0};
    for (const int way : {-1, 0, 1})
      for (const float lasts : {0.08f, 0.2f, 0.4f, 0.7f})
        best = std::min(best, {danger(x, way, lasts) + float(way != wanted), way});
    return best.second;
  }
};

// Looks even before the round area shows, so that speeds are known once it does.
inline void shootMeteors(Child& child) {
  MeteorPilot& pilot = child.memory<MeteorPilot>();
  pilot.look(child);
  if (!child.see("roundArea")) return;
  if (pilot.sky.size() > 1) child.beforeInput();
  const int way = pilot.way(child.node("feichuan").position.x, child.rightly());
  const bool fires = child.rightly() && pilot.fires(child.node("feichuan").position.x);
  const Vec stick = Child::placeOf(child.node("roundArea")), pulled = stick + Vec{60.f * float(way), 0};
  if (!child.byRemote) Input::finger(0, true, stick);
  // Keys and fingers are held for two frames and then let go, so every call starts afresh. The
  // release of the fire button is sent even without a shot.
  for (const bool down : {true, false}) {
    if (child.byRemote) {
      if (way) Input::key(way > 0 ? Key::Right : Key::Left, down);
      if (fires || !down) Input::key(Key::Enter, down);
    } else {
      Input::finger(0, down, pulled);
      if (fires || !down) Input::finger(1, down, Child::placeOf(child.node("Attack")));
    }
    if (down) child.player.run(2 * Player::frameLength);
  }
}

}  // namespace app

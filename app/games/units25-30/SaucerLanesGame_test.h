// A pilot who thinks a few moves ahead: past the bullets, and to each lane that holds a saucer nobody has fired at.
#pragma once
#include <array>

#include "app/gameshell/Child.h"
#include "engine/tween.h"

namespace app {

// Picks one key press from a short simulation of the lanes. act() first lets look() run a frame
// and sort saucers and bullets by lane, with their distance and speed; plan() then tries staying
// or changing lanes five moves deep and returns the cheapest first move. look() adds to the lists
// without emptying them, so each act() needs a new pilot, as shootSaucers() makes.
class ShooterPilot {
 public:
  explicit ShooterPilot(Child& child) : child(child), ship(child.node("feichuan")) {}

  void act() {
    look();
    const int lane = laneOf(ship);
    // Between lanes no key is pressed. Within 30 units of a lane the ship may already fire, but it
    // steers only once it stands exactly at the lane's height.
    if (std::abs(ship.position.y - heightOf(lane)) > 30) return;
    const bool isSettled = ship.position.y == heightOf(lane);
    const int next = isSettled ? plan(lane, 0, 0, untouched).second : lane;
    const bool mustLeave = next != lane && isHit(lane, 0, 0.25);
    // Firing comes before moving, unless a bullet would hit within a quarter second and the plan
    // leads elsewhere.
    if (!untouched[size_t(lane)].empty() && !mustLeave) child.steer(Key::Enter);
    else if (next != lane) child.steer(next > lane ? Key::Up : Key::Down);
  }

 private:
  struct Flying {
    float ahead, speed;
  };
  using ByLane = std::array<std::vector<Flying>, 3>;
  static int laneOf(const Node& thing) { return int(std::lround((thing.position.y + 252) / 178)); }
  static float heightOf(int lane) { return float(lane * 178 - 252); }

  void look() {
    std::map<Ref<Node>, float> before;
    for (const char* group : {"enemyRoot", "enemyBullets"})
      for (Node* thing : child.node(group).children()) before[thing] = thing->position.x;
    child.player.frame();
    for (const auto& [thing, x] : before) {
      if (!thing || !thing->running() || thing->parent()->name() == "effects") continue;
      // Speed comes from the way flown in that one frame, taken as a sixtieth of a second: 8 units
      // make 480 a second. The floor of 50 keeps a thing that stood still from counting as
      // motionless.
      const Flying flying = {thing->position.x - ship.position.x, std::max(50.f, (x - thing->position.x) * 60)};
      const bool isSaucer = thing->parent()->name() == "enemyRoot";
      if (flying.ahead > (isSaucer ? 0 : -70))
        (isSaucer ? untouched : bullets)[size_t(laneOf(*thing))].push_back(flying);
    }
    for (const Node* laser : child.node("bulletRoot").children()) {
      std::vector<Flying>& saucers = untouched[size_t(laneOf(*laser))];
      if (laser->running() && !saucers.empty()) saucers.erase(saucers.begin());
    }
    constexpr float reach = 1020, laserFlight = 1.2f;
    // Saucers still out of reach after a laser's flight are left for later: at 400 units a second,
    // those beyond 1500.
    for (std::vector<Flying>& saucers : untouched)
      std::erase_if(saucers, [](Flying saucer) { return saucer.ahead - saucer.speed * laserFlight > reach; });
  }

  // True if a bullet overlaps the 75 units around the ship at some time between the two. One 300
  // ahead at 500 a second misses up to 0.25, where it is at 175, but hits up to 0.5.
  bool isHit(int lane, double from, double to) const {
    constexpr float near = 75;
    return std::ranges::any_of(bullets[size_t(lane)], [=](Flying bullet) {
      return bullet.ahead - bullet.speed * to < near && bullet.ahead - bullet.speed * from > -near;
    });
  }

  // What the best moves from here on cost, and the lane of the first.
  std::pair<double, int> plan(int lane, double time, int depth, ByLane left) const {
    constexpr int deepest = 5;
    constexpr double aLife = 100, aShot = 0.12, reacting = 0.1;
    double cost = 0;
    // Shooting this lane's saucers empties the list in this branch only, since `left` is a copy;
    // the other branches still hold them.
    for (const Flying saucer : std::exchange(left[size_t(lane)], {})) {
      cost += time + (saucer.ahead - saucer.speed * time < 150 ? aLife : 0);
      time += aShot;
    }
    // Saucers left at the end cost more the nearer they are: 400 ahead adds 50, 200 or less adds
    // 100.
    if (depth == deepest) {
      for (const std::vector<Flying>& saucers : left)
        for (const Flying saucer : saucers)
          cost += 2 * time + aLife * 200 / std::max(200., saucer.ahead - saucer.speed * time);
      return {cost, lane};
    }
    const double move = 0.41 / Tween::globalSpeed;
    std::pair<double, int> best = {HUGE_VAL, lane};
    for (const int next : {lane, lane - 1, lane + 1}) {
      if (next < 0 || next > 2) continue;
      const double then = time + move + (next == lane ? 0 : reacting);
      const bool hits = next == lane
                            ? isHit(lane, time, then)
                            : isHit(lane, time, time + reacting + move * 0.2) || isHit(next, time + move * 0.8, then);
      // An early hit weighs more, 200 at depth 0 and 160 at depth 4, and the outer lanes cost a
      // trifle, so that the middle wins a near tie.
      const double total =
          (hits ? aLife * (2 - 0.1 * depth) : 0) + (next == 1 ? 0 : 0.02) + plan(next, then, depth + 1, left).first;
      if (total < best.first) best = {total, next};
    }
    return {cost + best.first, best.second};
  }

  Child& child;
  const Node& ship;
  ByLane untouched, bullets;
};

inline void shootSaucers(Child& child) {
  if (child.rightly() && child.node("aixingRoot").running()) ShooterPilot(child).act();
}

}  // namespace app

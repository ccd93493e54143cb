// A child who turns to the dragon that is most pressing, fires at whatever lies before the barrel, and fetches gold
// when the bullets run low.
#pragma once
#include "app/gameshell/Child.h"
#include "engine/anim.h"

namespace app {

class Gunner {
 public:
  explicit Gunner(Child& child) : child(child), memory(child.memory<Memory>()) {}

  void turn() {
    if (child.reads("左边")) return child.hold(Key::Left, 0.1);
    if (child.reads("发射")) return child.steer(Key::Enter);
    if (child.reads("金币")) return child.hold(Key::Down, 1.4);
    if (!child.rightly()) return child.wait(0.5);
    look();
    const int bullets = std::stoi(Child::text(child.node("BulletNum")));
    const size_t gold = Child::shown(child.node("GoldGroup")).size();
    if (gold > 0 && (bullets == 0 || (targets.empty() && bullets < 8))) return child.hold(Key::Down, 1.25);
    if (targets.empty()) return;
    const bool isReady = Time::now - memory.lastShot > 0.31;
    if (isReady && std::ranges::any_of(targets, &Target::isInLine)) {
      memory.lastShot = Time::now;
      return child.steer(Key::Enter);
    }
    const Target next = std::ranges::min(targets, {}, &Target::slack);
    if (!next.isInLine) child.hold(next.aside > 0 ? Key::Left : Key::Right, std::min(0.15f, std::abs(next.aside) / 80));
  }

 private:
  struct Memory {
    double lastShot = 0;
    std::map<Ref<Node>, std::pair<double, Vec>> seen;  // when and where
  };
  struct Target {
    float aside;  // degrees from the barrel
    float slack;  // the less, the sooner it should be shot
    bool isInLine;
  };

  void look() {
    constexpr float zigzag = 150;  // units a second
    for (const Ref<Node>& dragon : Child::shown(child.node("FeiLongGroup"))) {
      const Vec place = dragon->position;
      const auto [then, before] = std::exchange(memory.seen[dragon], {Time::now, place});
      const float speed = distanceBetween(place, before) / float(std::max(1e-3, Time::now - then));
      if (then == 0 || speed > zigzag || dragon->anim().current() == "siwang" || dragon->pose.scale.x < 0.5f) continue;
      const float distance = lengthOf(place);
      const float aside = angleFromUp(place) - child.node("Pao").rotation.z;
      const float untilArrival = (distance - 220) / std::max(speed, 10.f);
      targets.push_back(
          {aside, std::min(untilArrival, 8.f) + std::abs(aside) / 25, std::abs(aside) / 57.3f * distance < 45});
    }
  }

  Child& child;
  Memory& memory;
  std::vector<Target> targets;
};

}  // namespace app

// A boatman who fires without a rest and takes the lane that stays free the longest.
#pragma once
#include <array>

#include "app/gameshell/Child.h"

namespace app {

inline int riverLane(const Node& thing) { return int(std::lround((thing.position.y + 310) / 210)); }

inline void fightTheWitch(Child& child) {
  constexpr float behind = -110, never = 9, soon = 0.75f;  // units; seconds
  const Node& bear = child.node("xiaoXing");
  if (!bear.running() || !child.node("MobileInputView").running()) return;
  std::array<float, 3> free = {never, never, never};
  for (const auto& [group, speed] : {std::pair("bulletRoot", 900.f), {"propSpine", 265.f}}) {
    for (const Node* thing : child.node(group).children()) {
      const float ahead = thing->position.x - bear.position.x;
      if (thing->name().starts_with("zidan") || ahead < behind) continue;
      // A ball that was cast between two lanes may hit in either.
      for (int lane = 0; lane < 3; ++lane)
        if (std::abs(thing->position.y - float(210 * lane - 310)) < 110)
          free[size_t(lane)] = std::min(free[size_t(lane)], (ahead + behind) / speed);
    }
  }
  const int now = riverLane(bear);
  int next = now;
  for (const int lane : {now - 1, now + 1}) {
    if (lane < 0 || lane > 2) continue;
    const bool isFreer = free[size_t(lane)] > free[size_t(next)];
    const bool aimsBetter = lane == riverLane(child.node("enemy")) && free[size_t(lane)] > 2 * soon;
    if (child.rightly() ? (free[size_t(now)] < soon ? isFreer : aimsBetter) : free[size_t(lane)] < free[size_t(next)])
      next = lane;
  }
  if (next != now) child.steer(next > now ? Key::Up : Key::Down);
  if (child.rightly()) child.steer(Key::Enter);
  child.wait(next != now ? 0.2 : 0.1);
}

}  // namespace app

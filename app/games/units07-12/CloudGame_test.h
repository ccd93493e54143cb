// A pilot who reads the radar, and keeps out of the lanes of the next wave's thunderclouds.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline bool isOnRadar(Child& child, Node& cloud) {
  const std::string number = child.text(cloud.child("numTxt"));
  return std::ranges::any_of(child.shown(child.node("numTrans")),
                             [&](const Ref<Node>& blip) { return child.text(*blip) == number; });
}

inline void dodgeClouds(Child& child) {
  constexpr float laneWidth = 240, passed = -70, sameWave = 20;
  const auto laneOf = [](const Node& thing) { return int(std::lround(thing.position.x / laneWidth)); };
  const Node& plane = child.node("myPlane");
  std::set<int> stormy;
  float nearest = HUGE_VALF;
  for (Node* cloud : child.node("pool").children()) {
    const float ahead = cloud->position.y - plane.position.y;
    if (ahead < (child.rightly() ? passed : 0) || ahead > nearest + sameWave || !isOnRadar(child, *cloud)) continue;
    nearest = std::min(nearest, ahead);
    stormy.insert(laneOf(*cloud));
  }
  const int now = laneOf(plane);
  for (const int lane : {now, now - 1, now + 1, now - 2, now + 2}) {
    if (std::abs(lane) > 1 || stormy.contains(lane) == child.rightly()) continue;
    if (lane == now) return;
    for (int steps = std::abs(lane - now); steps > 0; --steps) child.steer(lane > now ? Key::Right : Key::Left);
    return child.wait(0.4);
  }
}

}  // namespace app

// A pilot who looks along the three lanes and takes the one that stays free the longest.
#pragma once
#include <algorithm>
#include <array>

#include "app/gameshell/Child.h"

namespace app {

// Finds the nearest satellite in each lane, then steers one lane toward the emptiest, or toward
// the most threatened if the child is to err, and runs up to 12 frames until the ship has changed
// lanes.
inline void dodgeSatellites(Child& child) {
  constexpr float behind = -125, sameWave = 150, roomToCross = 480, nothing = 1e4;
  const auto laneOf = [](const Node& thing) { return int(std::lround((thing.position.y + 240) / 190)); };
  const Node& rocket = child.node("feichuan");
  std::array<float, 3> free = {nothing, nothing, nothing};
  for (const Node* satellite : child.node("satellites").children()) {
    const float ahead = satellite->position.x - rocket.position.x;
    float& lane = free[size_t(laneOf(*satellite))];
    if (ahead > behind) lane = std::min(lane, ahead);
  }
  const int now = laneOf(rocket);
  const int wanted =
      int((child.rightly() ? std::ranges::max_element(free) : std::ranges::min_element(free)) - free.begin());
  const int next = now + (wanted > now) - (wanted < now);
  const bool gains = free[size_t(wanted)] > free[size_t(now)] + sameWave;
  // A lane that is only passed through must be clear enough too. From lane 0 with 300, 400 and
  // nothing ahead, lane 2 is wanted, but 400 does not exceed min(480, 450), so the ship stays.
  const bool isSafe = next == wanted || free[size_t(next)] > std::min(roomToCross, free[size_t(now)] + sameWave);
  if (next == now || (child.rightly() && !(gains && isSafe))) return;
  child.steer(next > now ? Key::Up : Key::Down);
  for (int frame = 0; frame < 12 && laneOf(rocket) == now; ++frame) child.player.frame();
}

}  // namespace app

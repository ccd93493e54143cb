#include "app/games/common/Lanes.h"

#include <algorithm>
#include <cmath>

#include "app/games/common/Steering.h"

namespace app {

void Lanes::Put(int lane) {
  Halt();
  now = lane;
  place() = places.at(size_t(lane));
}

void Lanes::Move(int by) {
  if (by == 0 || now + by < 0 || now + by >= int(places.size())) return;
  Halt();
  now += by;
  const float to = places[size_t(now)];
  const float lanes = followsTap ? 1 : std::abs((to - place()) / (places[1] - places[0]));
  change = tween(node(), lanes * secondsALane).ease(Ease::Linear);
  if (sideBySide) change.xTo(to);
  else change.yTo(to);
  moved();
}

int Lanes::LaneAt(float place) const {
  const auto distance = [place](float lane) { return std::abs(lane - place); };
  return int(std::ranges::min_element(places, {}, distance) - places.begin());
}
int Lanes::WayTo(Vec worldPlace) const {
  const Vec there = node().parent()->frame().in(worldPlace);
  return LaneAt(sideBySide ? there.x : there.y) - now;
}

void Lanes::update() {
  const Steering& steering = game().node("steering").get<Steering>();
  const Vec stroke = steering.Swiped();
  const Cell keys = steering.Pressed();
  if (const std::optional<Vec> tap = steering.Tapped()) {
    const int way = WayTo(*tap);
    Move(followsTap ? way : std::clamp(way, -1, 1));
  }
  if (stroke != Vec()) Move((sideBySide ? stroke.x : stroke.y) > 0 ? 1 : -1);
  else if (!keys.column || !keys.row) Move(sideBySide ? keys.column : -keys.row);
}

COMPONENT(Lanes)

}  // namespace app

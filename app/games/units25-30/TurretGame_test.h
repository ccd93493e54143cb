// A gunner who turns to the most pressing saucer, and lets the wave go when it is charged and one is near.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

struct Sighted {
  Vec place;
  float distance, turn;  // degrees from where the ship points
};

inline std::vector<Sighted> saucersInSight(Child& child) {
  std::vector<Sighted> all;
  const float heading = child.node("feichuan").rotation.z;
  for (Node* saucer : child.node("enemyRoot").children()) {
    const Vec place = saucer->position;
    const float turn = std::remainder(std::atan2(-place.x, place.y) * 57.29578f - heading, 360.f);
    if (saucer->children().front()->active()) all.push_back({place, std::sqrt(squaredLength(place)), turn});
  }
  return all;
}

inline void turnByTaps(Child& child, const std::vector<Sighted>& saucers) {
  const Sighted target = std::ranges::min(saucers, {}, [](const Sighted& one) {
    const bool isBetweenSteps = one.distance * std::sin(std::abs(std::remainder(one.turn, 30.f)) / 57.29578f) > 56;
    return one.distance + std::abs(one.turn) * 0.7f + (isBetweenSteps ? 400 : 0);
  });
  if (std::abs(target.turn) > 15) child.player.press(target.turn > 0 ? Key::Left : Key::Right);
}

inline void turnByStick(Child& child, const std::vector<Sighted>& saucers) {
  const Sighted target = std::ranges::min(saucers, {}, [](const Sighted& one) {
    return one.distance < 230 ? one.distance + std::abs(one.turn) * 0.6f - 500 : one.distance + std::abs(one.turn) * 3;
  });
  const Vec stick = Child::placeOf(child.node("roundArea")), pulled = stick + target.place * (40 / target.distance);
  Input::finger(0, true, stick);
  Input::finger(0, true, pulled);
  child.player.run(3 * Player::frameLength);
  Input::finger(0, false, pulled);
}

inline void defendTurret(Child& child) {
  const std::vector<Sighted> saucers = saucersInSight(child);
  if (saucers.empty() || !child.rightly()) return;
  const float nearest = std::ranges::min(saucers, {}, &Sighted::distance).distance;
  if (nearest < 400) child.beforeInput();
  if (nearest < 300 && child.node("changeTitle").active()) child.steer(Key::Enter);
  if (child.byRemote) turnByTaps(child, saucers);
  else turnByStick(child, saucers);
}

}  // namespace app

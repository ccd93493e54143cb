// A gunner who turns to the most pressing saucer, and lets the wave go when it is charged and one is near.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

struct Sighted {
  float distance, turn;  // degrees from where the ship points
};

inline std::vector<Sighted> saucersInSight(Child& child) {
  std::vector<Sighted> all;
  const float heading = child.node("feichuan").rotation.z;
  for (Node* saucer : child.node("enemyRoot").children()) {
    const Vec place = saucer->position;
    const float turn = std::remainder(angleFromUp(place) - heading, 360.f);
    if (saucer->children().front()->active()) all.push_back({lengthOf(place), turn});
  }
  return all;
}

inline void turnByTaps(Child& child, const std::vector<Sighted>& saucers) {
  const Sighted target = std::ranges::min(saucers, {}, [](const Sighted& one) {
    const bool isBetweenSteps = one.distance * std::sin(std::abs(std::remainder(one.turn, 30.f)) * degree) > 56;
    return one.distance + std::abs(one.turn) * 0.7f + (isBetweenSteps ? 400 : 0);
  });
  if (std::abs(target.turn) > 15) child.player.press(target.turn > 0 ? Key::Left : Key::Right);
}

// Seconds to spare at the closest call, when the ship sweeps round that way: 1 or -1.
inline float slackOfSweep(const std::vector<Sighted>& saucers, float way) {
  float least = HUGE_VALF;
  for (const Sighted& one : saucers) {
    const float ahead = std::fmod(one.turn * way + 370, 360.f);
    least = std::min(least, (one.distance - 80) / 105 - ahead / 105);
  }
  return least;
}

// The stick turns slowly, so the ship keeps sweeping one way while it can, and waits where a near one is in its line.
inline void turnByStick(Child& child, const std::vector<Sighted>& saucers) {
  bool& clockwise = child.memory<bool>();
  const float kept = slackOfSweep(saucers, clockwise ? -1 : 1), other = slackOfSweep(saucers, clockwise ? 1 : -1);
  if (kept < 0.2f && other > kept + 0.4f) clockwise = !clockwise;
  const float way = clockwise ? -1 : 1;
  const bool waits = std::ranges::any_of(saucers, [&](const Sighted& one) {
    const float passedBy = one.distance * std::sin(one.turn * -way * degree);
    return one.distance < 380 && std::abs(one.turn) < 60 && passedBy > 25 && passedBy < 66;
  });
  const float heading = (child.node("feichuan").rotation.z + (waits ? 0 : 8 * way)) * degree;
  const Vec stick = Child::placeOf(child.node("roundArea")),
            pulled = stick + Vec{-std::sin(heading), std::cos(heading)} * 60;
  Input::finger(0, true, stick);
  Input::finger(0, true, pulled);
  child.player.run(2 * Player::frameLength);
  Input::finger(0, false, pulled);
}

inline void defendTurret(Child& child) {
  const std::vector<Sighted> saucers = saucersInSight(child);
  if (saucers.empty() || !child.rightly()) return;
  const float nearest = std::ranges::min(saucers, {}, &Sighted::distance).distance;
  if (nearest < 400) child.beforeInput();
  if (nearest < 260 && child.node("changeTitle").active()) child.steer(Key::Enter);
  if (child.byRemote) turnByTaps(child, saucers);
  else turnByStick(child, saucers);
}

}  // namespace app

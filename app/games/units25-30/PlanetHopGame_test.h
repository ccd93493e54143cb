// A child who launches when the nose points at the next planet, a little to the side away from a black hole.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline void hopPlanets(Child& child) {
  const Node& ship = child.node("spaceShip");
  const Node& level = child.node("level");
  const float before = ship.rotation.z;
  child.player.frame();
  if (!ship.running() || ship.position.x > -200) return;
  Vec aim;
  float aside = 0;
  for (const Node* thing : level.children()) {
    const Vec place = level.position + thing->position;
    if (!thing->running() || place.x < -100 || place.x > 640) continue;
    if (thing->name().starts_with("planet")) aim = place;
    if (thing->name().starts_with("blackHole")) aside = place.y > 0 ? -130 : 130;
  }
  const Vec way = aim + Vec{0, aside} - ship.position;
  const double wanted = angleOf(way) + (child.rightly() ? 0 : 150);
  const double turning = std::remainder(ship.rotation.z - before, 360);  // in a frame
  if (std::abs(std::remainder(ship.rotation.z + 90 + turning - wanted, 360)) < 4) child.steer(Key::Enter);
}

}  // namespace app

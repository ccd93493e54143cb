// How a game's player puts the search ring on a place of its area, and confirms.
#pragma once
#include "app/games/common/SearchRing.h"
#include "app/gameshell/Child.h"

namespace app {

inline void ringPlace(Child& child, Node& ring, Vec place) {
  constexpr float closeEnough = 24;
  constexpr int mostPresses = 200;
  if (!child.byRemote) {
    child.beforeInput();
    return child.player.drag(Child::placeOf(ring), ring.parent()->frame().out(place) * World::unit);
  }
  for (int presses = 0; presses < mostPresses; ++presses) {
    const Vec way = place - ring.position;
    const bool isAcross = std::abs(way.x) > closeEnough;
    if (!isAcross && std::abs(way.y) <= closeEnough) return child.steer(Key::Enter);
    if (isAcross) child.hold(way.x < 0 ? Key::Left : Key::Right, 0.05);
    else child.hold(way.y < 0 ? Key::Down : Key::Up, 0.05);
  }
  throw std::runtime_error("no key leads the ring there");
}

}  // namespace app

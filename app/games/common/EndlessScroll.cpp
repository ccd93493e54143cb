/*
 * Wraps the distance passed and lays the children edge to edge from it, taking the first one's
 * size for all.
 */
#include "app/games/common/EndlessScroll.h"

#include <cmath>

#include "engine/clock.h"

namespace app {

void EndlessScroll::Advance(float way) {
  const std::vector<Node*>& parts = node().children();
  const float length = downwards ? parts.front()->size.y : parts.front()->size.x;
  passed = std::remainder(passed + way, length);
  // Three parts of length 100 with 30 passed stand at -130, -30 and 70.
  float place = -length * float(parts.size() - 1) / 2 - passed;
  for (Node* part : parts) {
    part->position = downwards ? Vec{0, place} : Vec{place, 0};
    place += length;
  }
}

void EndlessScroll::update() {
  if (speed != 0) Advance(speed * float(Time::delta));
}

COMPONENT(EndlessScroll)

}  // namespace app

/*
 * Turns each click on the node into a place in the node's own units, keeps it until GetPosition
 * fetches it, and hands it to the listener.
 */
#include "app/games/common/TestClick.h"

#include <utility>

#include "engine/world.h"

namespace app {

// The exchange leaves resetPos behind, so a second call with no tap between gives {10000, 10000}.
Vec TestClick::GetPosition() { return std::exchange(basePosition, resetPos); }

Vec TestClick::PlaceOf(const Pointer& finger) const { return node().frame().in(finger.place * (1 / World::unit)); }

void TestClick::wake() {
  node().solid = true;
  Touch& touch = node().add<Touch>();
  touch.atOnce = atOnce;
  touch.down.add([this] { down(); });
  touch.click.add([this] {
    basePosition = PlaceOf(Input::pointer());
    complete(basePosition);
  });
}

COMPONENT(TestClick)

}  // namespace app

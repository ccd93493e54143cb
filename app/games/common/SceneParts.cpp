/*
 * Gives small scene components their timed or one-off effects: growing, hiding, flashing,
 * sweeping, noting a contact and slanting. Timed ones start a tween and a delayed callback
 * together, so the delay has to outlast the tween it follows.
 */
#include "app/games/common/SceneParts.h"

#include <cmath>

#include "engine/contacts.h"
#include "engine/tween.h"

namespace app {

Routine ObjEnlarge::ControlObjEnlarge() {
  constexpr int steps = 5;
  // The scale runs through 0, 0.2, 0.4, 0.6, 0.8 and 1, and the first step makes the node vanish
  // before it grows.
  for (int step = 0; step <= steps; ++step) {
    node().scale = Vec{1, 1, 1} * (float(step) / steps);
    co_await seconds(0.02);
  }
}

void HideTitle::shown() {
  after(6, [this] { node().setActive(false); });
}

void Blink::PlayBlink() {
  tween(node(), 0.8).fadeTo(1);
  // The picture is opaque from 0.8 to 1 second, which is the time to change what lies behind it,
  // and clear again at 2.
  after(1, [this] { tween(node(), 1).fadeTo(0); });
}

void QuestionParticleT405L5::Show() {
  constexpr float reach = 400;
  node().setActive(true);
  tween(node(), 2.2).xTo(reach);
  after(2.3, [this] {
    // Going back to the left edge prepares the next Show, which sweeps from wherever the node
    // stands.
    node().position = {-reach, 0};
    node().setActive(false);
  });
}

void ObjectAutributControl::wake() {
  node().get<Body>().begin.add([this](Body&) { isEndPos = true; });
}

// A node cannot be sheared, but every shear is a turn, a stretch and another turn.
void ImageEx::wake() {
  // For an offset of 50 and a height of 100, half is 0.25, stretch about 1.28 and the angle about
  // 38 degrees; the child turns by about -52. The two scales multiply to 1, so the area is kept.
  // Rotation and scale set in the scene are overwritten.
  const float half = offset / node().size.y / 2;
  const float stretch = std::hypot(1.f, half) + half;
  const float degrees = std::atan(1 / stretch) / degree;
  node().rotation.z = degrees;
  node().scale = {stretch, 1 / stretch, 1};
  node().nth(0).rotation.z = degrees - 90;
}

COMPONENT(ObjEnlarge)
COMPONENT(HideTitle)
COMPONENT(ObjectAutributControl)
COMPONENT(Blink)
COMPONENT(QuestionParticleT405L5)
COMPONENT(ImageEx)
COMPONENT(TextT405L5)

}  // namespace app

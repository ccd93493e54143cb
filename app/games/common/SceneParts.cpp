#include "app/games/common/SceneParts.h"

#include <cmath>
#include <numbers>

#include "engine/contacts.h"

namespace app {

Routine ObjEnlarge::ControlObjEnlarge() {
  constexpr int steps = 5;
  for (int step = 0; step <= steps; ++step) {
    node().scale = Vec{1, 1, 1} * (float(step) / steps);
    co_await seconds(0.02);
  }
}

void HideTitle::shown() {
  after(6, [this] { node().setActive(false); });
}

void ObjectAutributControl::wake() {
  node().get<Body>().begin.add([this](Body&) { isEndPos = true; });
}

// A node cannot be sheared, but every shear is a turn, a stretch and another turn.
void ImageEx::wake() {
  const float half = offset / node().size.y / 2;
  const float stretch = std::hypot(1.f, half) + half;
  const float degrees = std::atan(1 / stretch) * 180 / std::numbers::pi_v<float>;
  node().rotation.z = degrees;
  node().scale = {stretch, 1 / stretch, 1};
  node().children().at(0)->rotation.z = degrees - 90;
}

COMPONENT(ObjEnlarge)
COMPONENT(HideTitle)
COMPONENT(ObjectAutributControl)
COMPONENT(ImageEx)
COMPONENT(TextT405L5)

}  // namespace app

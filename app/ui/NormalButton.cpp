#include "app/ui/NormalButton.h"

#include <utility>

namespace app {

void NormalButton::wake() {
  down.add([this] { Hold(true); });
  leave.add([this] { Hold(false); });
  up.add([this] { Hold(false); });  // a mouse stays over the button when it is let go
  Resize();
}

void NormalButton::Hold(bool held) {
  if (std::exchange(isHeld, held) == held) return;
  if (held) onDown();
  else onUp();
  Resize();
}

void NormalButton::Resize() {
  constexpr float resting = 0.8f;
  if (IsDownScale) node().scale = Vec{1, 1, 1} * (isHeld ? 1 : resting);
}

COMPONENT(NormalButton)

}  // namespace app

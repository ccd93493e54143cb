#include "app/gameshell/SliderTouchDrag.h"

#include <cmath>

#include "engine/input.h"
#include "engine/screen.h"

namespace app {

void SliderTouchDrag::update() {
  if (!Enable) return;
  const Pointer* finger = Input::finger(0);
  if (!finger) {
    pressed = false;
    return;
  }
  if (!pressed) {
    pressed = true;
    fired = false;
    begin = finger->began;
  }
  const Vec way = finger->place - begin;
  const float enough = Screen::size().x * 0.05f;
  if (fired || way.x * way.x + way.y * way.y <= enough * enough) return;
  fired = true;  // one swipe a press
  const bool isAcross = std::abs(way.x) > std::abs(way.y);
  if (isAcross && way.x > 0) right();
  else if (isAcross) left();
  else if (way.y > 0) up();
  else down();
}

COMPONENT(SliderTouchDrag)

}  // namespace app

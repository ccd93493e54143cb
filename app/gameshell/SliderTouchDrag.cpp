#include "app/gameshell/SliderTouchDrag.h"

#include <cmath>

#include "engine/input.h"
#include "engine/screen.h"

namespace app {

void SliderTouchDrag::update() {
  if (!Enable) return;
  const Pointer* finger = Input::finger(0);
  if (!finger) return void(pressed = false);
  if (!pressed) pressed = true, fired = false, begin = finger->began;
  const Vec way = finger->place - begin;
  const float enough = Screen::size().x * 0.05f;
  if (fired || way.x * way.x + way.y * way.y <= enough * enough) return;
  fired = true;  // one swipe a press
  if (std::abs(way.x) > std::abs(way.y)) way.x > 0 ? right() : left();
  else way.y > 0 ? up() : down();
}

COMPONENT(SliderTouchDrag)

}  // namespace app

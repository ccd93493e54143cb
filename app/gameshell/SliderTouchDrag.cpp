/*
 * Turns the way of each finger since it went down into one of four signals. A finger that has
 * swiped is ignored until it is lifted, so a long drag counts once.
 */
#include "app/gameshell/SliderTouchDrag.h"

#include <cmath>

#include "engine/screen.h"

namespace app {

void SliderTouchDrag::update() {
  if (!Enable) return;
  for (int number = 0; number < Input::mostFingers; ++number) {
    const Pointer* finger = Input::finger(number);
    if (!finger) hasSwiped[number] = false;
    else if (!hasSwiped[number]) hasSwiped[number] = Swipe(finger->place - finger->began);
  }
}

bool SliderTouchDrag::Swipe(Vec way) {
  // On a screen 1280 wide this is 64; squares are compared to spare the root.
  const float enough = Screen::size().x * 0.05f;
  if (way.x * way.x + way.y * way.y <= enough * enough) return false;
  // An exact diagonal counts as up or down.
  const bool isAcross = std::abs(way.x) > std::abs(way.y);
  if (isAcross && way.x > 0) right();
  else if (isAcross) left();
  else if (way.y > 0) up();
  else down();
  return true;
}

COMPONENT(SliderTouchDrag)

}  // namespace app

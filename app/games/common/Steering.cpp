#include "app/games/common/Steering.h"

#include <cmath>

#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/OtherEx.h"

namespace app {

static const MobileInputView& keysOf(const Steering& steering) {
  return steering.node("MobileInputView").get<MobileInputView>();
}
static Cell wayOn(const MobileInputView& keys, bool (MobileInputView::*is)(InputKeyCode) const) {
  using enum InputKeyCode;
  return {(keys.*is)(Right) - (keys.*is)(Left), (keys.*is)(Down) - (keys.*is)(Up)};
}

void Steering::wake() {
  Mechanic::wake();
  const Ref<Node> area = node().find("swipeArea");
  if (!area) return;
  OtherEx::Add<SlideContent>(area)->beginSlide = [this] { swiped = Input::pointer().place - Input::pointer().began; };
}

void Steering::update() {
  if (Held() != Cell() || Step() != Cell() || Fired()) game().Acted();
}

Cell Steering::Pressed() const {
  return game().IsControl() ? wayOn(keysOf(*this), &MobileInputView::GetKeyDown) : Cell();
}
Cell Steering::Held() const { return game().IsControl() ? wayOn(keysOf(*this), &MobileInputView::GetKey) : Cell(); }
Vec Steering::Swiped() const { return game().IsControl() ? swiped : Vec(); }
bool Steering::Fired() const { return game().IsControl() && keysOf(*this).GetKeyDown(InputKeyCode::Attack); }
bool Steering::Firing() const { return game().IsControl() && keysOf(*this).GetKey(InputKeyCode::Attack); }

Vec Steering::Heading() const {
  const Cell held = Held();
  const Vec way = {float(held.column), float(-held.row)};
  return directionOf(way);
}

Cell Steering::Step() const {
  static const Cell ways[] = {Cell::right, Cell::up, Cell::left, Cell::down};  // by Way
  if (Swiped() != Vec()) return ways[int(wayOf(Swiped()))];
  const Cell way = Pressed();
  return way.column && way.row ? Cell() : way;
}

COMPONENT(Steering)

}  // namespace app

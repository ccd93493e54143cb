#include "app/games/common/Steering.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/gameshell/MobileInputView.h"
#include "app/gameshell/OtherEx.h"
#include "engine/world.h"

namespace app {

static Cell stepOf(Vec stroke) {
  static const Cell ways[] = {Cell::right, Cell::up, Cell::left, Cell::down};  // by Way
  return stroke == Vec() ? Cell() : ways[int(wayOf(stroke))];
}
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
  GestureTouch& touch = area->add<GestureTouch>();  // the swipes take it up as soon as they wake
  OtherEx::Add<SlideContent>(area)->beginSlide = [this] { swiped = Input::pointer().place - Input::pointer().began; };
  touch.click.add([this] {
    const Vec place = Input::pointer().place * (1 / World::unit);
    if (!IsNearAKey(place)) tapped = place;
  });
}
bool Steering::IsNearAKey(Vec place) const {  // which a small finger has missed
  return std::ranges::any_of(node("MobileInputView").children(), [place](const Node* key) {
    return key->running() && lengthOf(key->frame().in(place)) < key->size.x;
  });
}

void Steering::update() {
  if (Held() != Cell() || Step() != Cell() || Fired()) game().Acted();
  if (game().GetPause()) return;
  KeepEarly();
  DimKeys();
}
void Steering::late() {
  swiped = {};
  tapped = {};
  due = {};
  wasOpen = game().TakesPresses();
  if (!game().IsControl()) return;
  shutSince = Time::now;
  due = early.Take().value_or(Cell());
}
void Steering::Clear() {
  Mechanic::Clear();
  due = {};
}

void Steering::KeepEarly() {
  if (wasOpen) return;  // the game has it already
  const Cell way = swiped != Vec() ? stepOf(swiped) : wayOn(keysOf(*this), &MobileInputView::GetKeyDown);
  const bool all = game().choices.keepsOrder || Time::now - shutSince < PressTime::moveLasts;
  early.keepsOrder = early.takesRepeats = all;  // one step after the other; else the last
  if (way != Cell() && !Input::isSlip(true)) early.Keep(way);
}

void Steering::DimKeys() {
  constexpr double fading = 0.25;  // seconds
  constexpr float shut = 0.45f;
  if (game().TakesPresses()) shutSince = Time::now;
  Node& keys = node("MobileInputView");
  const float step = float(Time::delta / fading);
  const bool looksShut = Time::now - shutSince > PressTime::moveLasts;
  keys.alpha = looksShut ? std::max(shut, keys.alpha - step) : std::min(1.f, keys.alpha + step);
}

Cell Steering::Pressed() const {
  if (due != Cell()) return due;
  return game().IsControl() ? wayOn(keysOf(*this), &MobileInputView::GetKeyDown) : Cell();
}
Cell Steering::Held() const { return game().IsControl() ? wayOn(keysOf(*this), &MobileInputView::GetKey) : Cell(); }
std::optional<Vec> Steering::Tapped() const { return game().IsControl() ? tapped : std::nullopt; }
Vec Steering::Swiped() const { return game().IsControl() ? swiped : Vec(); }
bool Steering::Fired() const { return game().IsControl() && keysOf(*this).GetKeyDown(InputKeyCode::Attack); }

Vec Steering::Heading() const {
  const Cell held = Held();
  const Vec way = {float(held.column), float(-held.row)};
  return directionOf(way);
}

Cell Steering::Step() const {
  if (Swiped() != Vec()) return stepOf(Swiped());
  const Cell way = Pressed();
  return way.column && way.row ? Cell() : way;
}

COMPONENT(Steering)

}  // namespace app

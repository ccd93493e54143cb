#include "app/gameshell/OtherEx.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/world.h"

namespace app {

static Vec inWorld(Vec place) { return place * (1 / World::unit); }
static Vec inside(const Node& node, Vec place) { return node.frame().in(inWorld(place)); }

// The touch outlives a gesture whose place another has taken, and must then call it no more.
template <class Act> static auto whileAlive(Component* gesture, Act act) {
  return [gesture = Ref(gesture), act](auto... given) -> void {
    if (gesture && !gesture->ended()) act(given...);
  };
}

Way wayOf(Vec stroke) {
  const float across = std::abs(stroke.x), along = std::abs(stroke.y);
  if (stroke.x < 0 && across >= along) return Way::Left;
  if (stroke.y > 0 && along >= across) return Way::Up;
  return across >= along ? Way::Right : Way::Down;
}

// ---- drag ----

void DragContent::wake() {
  Gesture::wake();
  Allow(dragAble);
  touch->dragBegin.add({this, &DragContent::Begin});
  touch->drag.add({this, &DragContent::Drag});
  touch->dragEnd.add({this, &DragContent::End});
  touch->earlyDrag.add(whileAlive(this, [this] { earlyDrag(); }));
}
void DragContent::Begin() {
  follows = dragAble && Take();
  if (!follows) return;
  basePosition = node().worldPosition();
  beginDrag();
}
void DragContent::Drag(Vec place) {
  if (!follows || !dragAble) return;
  node().setWorldPosition(inWorld(place));
  onDrag();
}
void DragContent::End() {
  if (!std::exchange(follows, false)) return;
  Release();
  if (touch->running()) endDrag();  // hidden or shut in mid-drag, it was not dropped
  if (!autoBack || ended()) return;
  Allow(false);
  tween(node(), backTime).worldTo(basePosition).then([this] { Allow(dragAble); });
}

void DragContent::DropAt(Vec worldPlace) {
  if (follows) return;  // a finger has taken it again
  Begin();
  Drag(worldPlace * World::unit);
  End();
}

void UpdateDragContent::wake() {
  Gesture::wake();
  Allow(false);
  basePosition = node().worldPosition();
  touch->slop = false;
  touch->down.add(whileAlive(this, [this] { Report(Input::pointer().place); }));
  touch->drag.add({this, &UpdateDragContent::Report});
}
void UpdateDragContent::Report(Vec place) {
  const Vec now = inWorld(place);
  if (squaredLength(now - basePosition) > 0) onDrag(basePosition = now);
}

void UIDragMover::wake() {
  Gesture::wake();
  touch->dragBegin.add(whileAlive(this, [this] {
    dragging = IsInterable;
    targetPosition = node().worldPosition();
    offset = targetPosition - inWorld(Input::pointer().began);
  }));
  touch->drag.add(whileAlive(this, [this](Vec place) { targetPosition = inWorld(place) + offset; }));
  touch->dragEnd.add(whileAlive(this, [this] { dragging = false; }));
}
void UIDragMover::update() {
  dragging = dragging && IsInterable;
  const Vec now = node().worldPosition();
  if (dragging) node().setWorldPosition(now + (targetPosition - now) * 0.5f);
}

// ---- long press ----

void LongPressContent::wake() {
  Gesture::wake();
  touch->down.add(whileAlive(this, [this] {
    presses = true;
    began = Time::now;
    beginPress();
  }));
  touch->up.add({this, &LongPressContent::End});
  touch->leave.add({this, &LongPressContent::End});
}
void LongPressContent::update() {
  if (currentPressTime() <= maxPressTime) return;
  onPress();
  End();
}
void LongPressContent::End() {
  if (std::exchange(presses, false)) endPress();
}

// ---- swipe ----

void SlideContent::wake() {
  Gesture::wake();
  touch->steers = true;
  touch->dragBegin.add({this, &SlideContent::Begin});
  touch->drag.add(whileAlive(this, [this](Vec) {
    if (slides) onSlide(Input::pointer().moved);
  }));
  touch->dragEnd.add({this, &SlideContent::End});
}
void SlideContent::Begin() {
  slides = Take();
  if (slides) beginSlide();
}
void SlideContent::End() {
  if (!std::exchange(slides, false)) return;
  Release();
  if (!touch->running()) return;
  const Vec stroke = Input::pointer().place - Input::pointer().began;
  endSlide(stroke);
  endSlideWay(wayOf(stroke));
}

// ---- cross ----

void CrossAreaContent::wake() {
  Node& area = node("effectArea");
  area.solid = true;
  Touch& touch = area.own<Touch>();
  touch.slop = false;
  touch.down.add(whileAlive(this, [this] {
    onPointerDown();
    const Vec from = inside(node("effectArea"), Input::pointer().place);
    if (lengthOf(from) < maskRadius) return;
    held = int(wayOf(from));
    arms[held].onDown();
  }));
  touch.drag.add({this, &CrossAreaContent::Press});
  touch.up.add({this, &CrossAreaContent::Let});
}
void CrossAreaContent::Press(Vec place) {
  const Vec from = inside(node("effectArea"), place);
  if (lengthOf(from) < maskRadius) return;
  const int way = int(wayOf(from)), before = std::exchange(held, way);
  arms[way].onPressed();
  if (before < 0 || way == before) return;
  arms[before].onUp();
  arms[way].onDown();
}
void CrossAreaContent::Let() {
  if (const int before = std::exchange(held, -1); before >= 0) arms[before].onUp();
  onPointerUp();
}
void CrossAreaContent::update() {
  if (held >= 0) arms[held].onHover(float(Time::delta));
}

// ---- joystick ----

void RoundContent::wake() {
  Gesture::wake();
  touch->slop = false;
  touch->steers = true;
  touch->down.add(whileAlive(this, [this] {
    pulls = Take();
    if (pulls) {
      back.stop();
      onPointerDown();
      Pull(Input::pointer().place);  // a finger that rests on one of its arrows steers, too
    }
  }));
  touch->drag.add({this, &RoundContent::Pull});
  touch->up.add({this, &RoundContent::Let});
}
void RoundContent::Pull(Vec place) {
  if (!pulls) return;
  const Vec from = inside(node(), place);
  const float far = lengthOf(from);
  lastDirection = far > 0 ? from * (1 / far) : Vec{};
  strength = std::min(far / maxDistance, 1.f);
  if (frontObject) frontObject->position = lastDirection * std::min(far, maxDistance);
  onDirectionChange(lastDirection, strength);
}
void RoundContent::Let() {
  if (!std::exchange(pulls, false)) return;
  Release();
  strength = 0;
  onDirectionChange({}, 1);
  onPointerUp();
  if (frontObject && autoReturn) back = tween(frontObject, returnTime).moveTo({});
}
void RoundContent::update() {
  if (strength > 0) onDirection(lastDirection, strength);
}

// ---- curves ----

Tween flyInArc(Component& by, Ref<Node> what, Vec to, double seconds, float yOffset) {
  const Vec from = what->worldPosition();
  const Vec top = (from + to) * 0.5f + Vec{0, yOffset * lengthOf(to - from)};
  return by.tween(what, seconds).ease(Ease::Linear).vary(0, 1, [=](float t) {
    const Vec a = from + (top - from) * t, b = top + (to - top) * t;
    what->setWorldPosition(a + (b - a) * t);
  });
}

Routine fling(Component& by, Ref<Node> what, Vec point1, Vec point2, Vec point3) {
  constexpr double step = 0.1;  // seconds
  for (int i = 1; i < 10 && what; ++i) {
    const float v = float(i) / 10;
    const Vec a = point1 + (point2 - point1) * v, b = point2 + (point3 - point2) * v, way = a + (b - a) * v;
    const float head = angleFromUp(way);
    by.tween(what, step).turnTo({0, 0, head});
    co_await by.tween(what, step).ease(Ease::Linear).worldTo(what->worldPosition() + way);
  }
}

}  // namespace app

#include "app/games/common/SearchRing.h"

#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/ui/InputMgr.h"
#include "engine/world.h"

namespace app {

static constexpr std::pair<Key, Vec> ringKeys[] = {
    {Key::Up, {0, 1}}, {Key::Down, {0, -1}}, {Key::Right, {1, 0}}, {Key::Left, {-1, 0}}};

void SearchRing::wake() {
  Mechanic::wake();
  Node& area = *node().parent();
  area.solid = true;
  Touch& touch = area.add<Touch>();
  touch.down.add([this] {
    follows = running() && game().IsControl();
    isOnRing = squaredLength(PlaceOfFinger() - node().position) < radius * radius;
    Follow();
  });
  touch.drag.add([this](Vec) { Follow(); });
  touch.up.add([this] {
    Follow();
    isTap = distanceBetween(Input::pointer().place, Input::pointer().began) < Input::slip;
    if (std::exchange(follows, false)) Confirm();
    isTap = false;
  });
}

bool SearchRing::Holds(const Node& thing) const {
  return squaredLength(node().parent()->frame().in(thing.worldPosition()) - node().position) < radius * radius;
}

void SearchRing::Put(Vec place) {
  const Vec most = node().parent()->size * 0.5f - Vec{radius, radius};
  node().position = {std::clamp(place.x, -most.x, most.x), std::clamp(place.y, -most.y, most.y)};
}

void SearchRing::Follow() {
  if (!follows || !game().IsControl()) return;
  game().Acted();
  Put(PlaceOfFinger());
}
Vec SearchRing::PlaceOfFinger() const {
  return node().parent()->frame().in(Input::pointer().place * (1 / World::unit));
}

void SearchRing::Confirm() {
  if (!game().IsControl()) return;
  game().Acted();
  confirmed();
}

void SearchRing::update() {
  if (!game().IsControl()) {
    lastDir = {};
    return SoundMove(false);
  }
  Input::focus = {};  // the keys are the ring's, and lead to no button
  MoveControl();
  if (InputMgr::GetKeyDown(KeyCodeInput::Enter)) Confirm();
}

Vec SearchRing::HeldWay() const {
  Vec sum;
  for (const auto& [key, way] : ringKeys) {
    if (!Input::held(key) && !Input::pressed(key)) continue;
    if (!diagonal) return way;
    sum += way;
  }
  return sum;
}

void SearchRing::MoveControl() {
  const Vec way = HeldWay();
  const Vec before = std::exchange(lastDir, way);
  const bool isLetGo = before != Vec() && way != before;
  currentHodingTime = way == Vec() || isLetGo ? 0 : currentHodingTime + Time::delta;
  const bool glides = currentHodingTime > maxHodingTime;
  if (isLetGo) Put(node().position + before * tapStep);
  if (glides) Put(node().position + way * (moveSpeed * float(Time::delta)));
  if (way != Vec()) game().Acted();
  SoundMove(isLetGo || glides);
}

void SearchRing::SoundMove(bool moves) {
  if (moveSound.empty() || moves == Sound::playing(moveSound)) return;
  if (moves) SoundMgr::Instance()->PlayClip(moveSound, true);
  else SoundMgr::Instance()->StopClip(moveSound);
}

COMPONENT(SearchRing)

}  // namespace app

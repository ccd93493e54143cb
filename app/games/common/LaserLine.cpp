#include "app/games/common/LaserLine.h"

namespace app {

Tween LaserLine::Play(Ref<Node> org, Ref<Node> tar) {
  constexpr double moveSpeed = 2;
  const double distance = distanceBetween(tar->worldPosition(), org->worldPosition());
  return Play(org, tar, distance / (moveSpeed + 2 * distance));
}

Tween LaserLine::Play(Ref<Node> org, Ref<Node> tar, double moveTime) {
  Clear();
  const Vec from = node().frame().in(org->worldPosition());
  const Vec to = node().frame().in(tar->worldPosition());
  beam = tween(node(), moveTime).ease(Ease::Linear);
  beam.vary(0, 1, [=, this](float part) { Draw(from, from + (to - from) * part); });
  return beam.then([=, this] { ShowEffect(from, to); });
}

void LaserLine::Draw(Vec from, Vec to) {
  node("xian1").setActive(from != to);
  for (Node* line : node("xian1").children()) line->get<Shape>().points = {from, to};
}

void LaserLine::ShowEffect(Vec from, Vec to) {
  constexpr double afterglow = 0.15, sparkling = 0.7;  // seconds
  for (const auto& [name, place] : {std::pair("effect1", from), {"effect2", to}}) {
    node(name).position = place;
    node(name).setActive(true);
  }
  after(afterglow, [this] { node("xian1").setActive(false); });
  after(sparkling, {this, &LaserLine::HideEffect});
}

void LaserLine::HideEffect() { node().hideChildren(); }

void LaserLine::Clear() {
  stopAll();
  beam.stop();
  HideEffect();
}

COMPONENT(LaserLine)

}  // namespace app

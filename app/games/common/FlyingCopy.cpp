/*
 * Sends a clone of a thing to a target, where Keep leaves it, Vanish shrinks it away or SendBack
 * returns it, each acting on the copy of the latest Fly.
 */
#include "app/games/common/FlyingCopy.h"

namespace app {

static float widthSeen(const Node& node) { return lengthOf(node.frame().x); }

Tween FlyingCopy::Fly(Node& thing, Node& target, double seconds, float scale) {
  origin = thing;
  goal = target;
  copy = thing.clone(node());
  copy->setActive(true);
  copy->touchable = copy->interactable = false;
  // Makes up for the parents' different scales: a thing seen at 2 in a node seen at 0.5 starts at
  // 4.
  copy->scale = Vec{1, 1, 1} * (widthSeen(thing) / widthSeen(node()));
  copy->setWorldPosition(thing.worldPosition());
  flight = tween(copy, seconds).worldTo(target.worldPosition()).scaleTo(scale);
  return flight;
}

void FlyingCopy::Keep() {
  flight.finish();
  // Under its new parent the copy is out of Clear()'s reach.
  copy->moveTo(goal);
}

Tween FlyingCopy::Vanish() {
  constexpr double shrinking = 0.3;  // seconds
  return Dismiss(tween(copy, shrinking).scaleTo(0));
}

Tween FlyingCopy::SendBack(double seconds) {
  flight.stop();
  return Dismiss(tween(copy, seconds).worldTo(origin->worldPosition()));
}

Tween FlyingCopy::Dismiss(Tween leaving) {
  // Holds this very copy, since a later Fly replaces the member.
  return leaving.then([gone = copy] { gone->destroy(); });
}

void FlyingCopy::Clear() {
  // Walks a copy of the list, as destroying may change the children.
  for (const Ref<Node>& left : std::vector<Ref<Node>>(node().children().begin(), node().children().end()))
    left->destroy();
}

COMPONENT(FlyingCopy)

}  // namespace app

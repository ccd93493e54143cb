#include "app/gameshell/Child.h"

namespace app {

PLAYER(T24L3) {
  auto& seen = child.memory<std::map<Node*, std::string>>();
  const std::vector<Node*> places = child.node("ps").children();
  child.waitUntil([&] {
    for (Node* place : places)
      if (!place->child("dangban").active()) seen[place] = Child::picture(*place);
    return child.reads("是谁");
  });
  Node* framed = *std::ranges::min_element(places, {}, [&](Node* place) {
    return squaredLength(place->worldPosition() - child.node("outlineObj").worldPosition());
  });
  child.pick([&](Node& card) { return Child::picture(card) == seen[framed]; });
}

}  // namespace app

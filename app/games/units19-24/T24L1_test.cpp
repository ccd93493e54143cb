#include "app/gameshell/Child.h"

namespace app {

// Hops on free cells from key to key; or, to err, onto a fish or past the keys.
PLAYER(T24L1) {
  const Ref<Node> button = child.choices().front();
  const std::vector<Node*> cells = Child::shown(child.node("dixing")).at(0)->child("rote").children();
  const auto distance = [&](Node* cell) {
    return squaredLength(cell->position - child.node("xiaoxing_spine").position);
  };
  const size_t here = size_t(std::ranges::min_element(cells, {}, distance) - cells.begin());
  size_t steps = 6;
  for (size_t far = 1; far <= 6 && here + far < cells.size(); ++far) {
    std::string lies;
    for (const Node* item : child.node("items").children())
      if (item->position == cells[here + far]->position && item->scale.x == 1) lies = item->name();
    const bool isWanted = lies.starts_with(child.rightly() ? "key" : "fish");
    if (isWanted || lies.empty()) steps = far;
    if (isWanted) break;
  }
  const Node& lamp = child.node("tiban/" + std::to_string(steps) + "/lit");
  child.waitUntil([&] { return !lamp.active(); });
  child.waitUntil([&] { return lamp.active(); });
  child.press(*button);
}

}  // namespace app

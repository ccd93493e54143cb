/*
 * Keeps a fixed list of places and a changing list of what stands on each, both filled by Set, and
 * turns a cycle into one tween for each container.
 */
#include "app/games/common/Containers.h"

#include <algorithm>

namespace app {

int Containers::Span(const Cycle& cycle) { return std::ranges::max(cycle) - std::ranges::min(cycle); }

void Containers::Set(std::vector<Ref<Node>> containers) {
  standing = std::move(containers);
  places.clear();
  for (const Ref<Node>& container : standing) places.push_back(container->position);
}

Tween Containers::Move(const Cycle& cycle, double seconds) {
  // The old order is still needed while the new one is written: {0, 2} puts the container of 0 on
  // 2, then that of 2 on 0.
  const std::vector<Ref<Node>> before = standing;
  Tween last;
  for (size_t i = 0; i < cycle.size(); ++i) {
    const size_t from = size_t(cycle[i]), to = size_t(cycle[(i + 1) % cycle.size()]);
    standing.at(to) = before.at(from);
    // They all take equally long, so the last tween stands for the whole move.
    last = Send(before[from], places[from], places[to], seconds);
  }
  return last;
}

Tween Containers::Send(Ref<Node> container, Vec from, Vec to, double seconds) {
  const bool passesInFront = to.x > from.x;
  const Vec aside = {0, passesInFront ? -arc : arc};
  if (passesInFront) container->toFront();
  else container->setIndex(0);
  // The sine is 0 at both ends and 1 halfway, so start and goal stay exact.
  return tween(container, seconds).ease(Ease::InOutSine).vary(0, 1, [=](float t) {
    container->position = from + (to - from) * t + aside * std::sin(t * pi);
  });
}

COMPONENT(Containers)

}  // namespace app

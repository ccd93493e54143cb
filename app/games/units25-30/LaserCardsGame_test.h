// A child who remembers every card that it has seen, and turns a pair as soon as it knows one.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline void matchLaserCards(Child& child) {
  auto& seen = child.memory<std::map<Ref<Node>, std::string>>();
  const auto twinOf = [&](Ref<Node> card) {
    for (const Ref<Node>& other : child.open())
      if (other != card && seen.contains(card) && seen.contains(other) && seen[other] == seen[card]) return other;
    return Ref<Node>();
  };
  const auto unseen = [&] {
    for (const Ref<Node>& card : child.open())
      if (!seen.contains(card)) return card;
    return Ref<Node>();
  };
  const auto turn = [&](Ref<Node> card) {
    child.press(*card);
    child.wait(0.15);
    if (card->child("face").running()) seen[card] = Child::picture(*card);
  };
  const Child::Nodes cards = child.open();
  if (cards.empty() || !child.rightly()) return;
  const auto known = std::ranges::find_if(cards, [&](Ref<Node> card) { return bool(twinOf(card)); });
  const Ref<Node> first = known != cards.end() ? *known : unseen();
  if (!first) return;  // the last two are on their way
  turn(first);
  if (const Ref<Node> second = twinOf(first) ? twinOf(first) : unseen()) turn(second);
}

}  // namespace app

// A child who waits until all crocodiles are in sight, and tries their numbers in the equation.
#pragma once
#include "app/games/units19-24/Equation_test.h"

namespace app {

inline void pickCrocodile(Child& child) {
  constexpr float inSight = 570;
  child.waitUntil([&] {
    const Child::Nodes open = child.open();
    return !open.empty() && std::ranges::all_of(child.node("eyus").children(), [](Node* eyu) {
      return !eyu->interactable || eyu->position.x < inSight;
    });
  });
  child.pick([&](Node& eyu) { return equationHolds(child.node("timu"), std::stoi(Child::text(eyu))); });
}

}  // namespace app

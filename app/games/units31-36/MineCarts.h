// Answers that ride in mine carts (treasure.lua).
#pragma once
#include "engine/random.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

// One cart, drawn by lot, takes the right picture, and the others the wrong ones in their order. Answers that cart.
inline Ref<Node> RandomCorrectPos(Node& carts, const std::string& right, const std::vector<std::string>& wrong) {
  Node* const correct = carts.children()[size_t(Random::between(0, int(carts.children().size()) - 1))];
  size_t next = 0;
  for (Node* cart : carts.children()) imageOf(cart->child("picture")) = cart == correct ? right : wrong.at(next++);
  return correct;
}

}  // namespace app

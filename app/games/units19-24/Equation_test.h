// Reads an equation from the screen.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

// Is it true with this number for its "?"? Each visible child is a number or a sign.
inline bool equationHolds(const Node& slots, int number) {
  int balance = 0, side = 1, sign = 1;
  for (const Node* slot : slots.children()) {
    if (!slot->active()) continue;
    const std::string word = Child::text(*slot);
    if (word == "=") side = -1;
    if (word == "=" || word == "+" || word == "-") sign = word == "-" ? -1 : 1;
    else balance += side * sign * (word == "?" ? number : std::stoi(word));
  }
  return balance == 0;
}

}  // namespace app

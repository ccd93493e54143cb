// A child who watches the guard, and taps the buttons that move as he did.
#pragma once
#include "app/gameshell/Child.h"
#include "engine/anim.h"
#include "engine/lists.h"

namespace app {

// Plays the part of a child in the dance game. repeatTheDance first lets watchTheDance note the
// guard's moves, then presses the button that shows each of them, found by its running animation.
// The notes lie in the child's memory, so they outlast a single call.
inline std::vector<std::string> watchTheDance(Child& child) {
  std::vector<std::string>& seen = child.memory<std::vector<std::string>>();
  child.waitUntil([&] {
    const std::string move = child.node("shouwei_spine").anim().current();
    // A frame away from the centre empties the notes, so moves of an earlier showing don't stand
    // before the new ones.
    if (child.node("kuang1").position != Vec()) seen.clear();
    else if (move.size() == 1 && !isAmong(seen, move)) seen.push_back(move);
    return !child.open().empty() && child.node("tiban").position.y == -265;
  });
  child.choices();  // it has a look
  return seen;
}

inline Node& buttonOfMove(const Child& child, const std::string& move) {
  for (const Ref<Node>& button : Child::shown(child.node("tiban")))
    if (button->child("dancer").anim().current() == move) return *button;
  throw std::runtime_error("no button shows the move " + move);
}

inline void repeatTheDance(Child& child) {
  std::vector<std::string> moves = watchTheDance(child);
  if (!child.rightly()) std::swap(moves.front(), moves.back());
  for (const std::string& move : moves) {
    // A second tap would take the number back.
    if (buttonOfMove(child, move).child("order").active()) continue;
    child.press(buttonOfMove(child, move));
    child.wait(0.1);
  }
}

}  // namespace app

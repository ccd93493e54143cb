// Someone with the remote, who finds the way from one control to another.
#pragma once
#include <deque>
#include <map>

#include "engine/player.h"

namespace app {
using namespace eng;

struct ArrowKey {
  Key key;
  const char* name;
  Vec way;
};
inline constexpr ArrowKey arrows[] = {
    {Key::Up, "Up", {0, 1}}, {Key::Down, "Down", {0, -1}}, {Key::Left, "Left", {-1, 0}}, {Key::Right, "Right", {1, 0}}};

struct KeyStep {
  Key key;
  Ref<Node> to;
};
inline std::deque<KeyStep> wayBetween(Ref<Node> from, Ref<Node> to) {  // the shortest; empty: there is none
  std::map<Ref<Node>, std::deque<KeyStep>> known = {{from, {}}};
  for (std::deque<Ref<Node>> next = {from}; !next.empty(); next.pop_front()) {
    for (const auto& arrow : arrows) {
      const Ref<Node> neighbour = Input::neighbour(next.front(), arrow.way);
      if (!neighbour || known.contains(neighbour)) continue;
      std::deque<KeyStep>& way = known[neighbour] = known[next.front()];
      way.push_back({arrow.key, neighbour});
      if (neighbour == to) return way;
      next.push_back(neighbour);
    }
  }
  return {};
}

inline Ref<Node> controlFrom(Node* node) {  // itself or the nearest above
  for (; node; node = node->parent())
    if (const Ref<Touch> touch = Input::touchOf(*node); touch && touch->selectable()) return node;
  return {};
}

// Walks to the control that shows this node, and presses OK. False: no keys lead there.
inline bool chooseByRemote(Player& child, Node& shown) {
  constexpr int mostPresses = 40;
  constexpr double pause = 0.25;  // seconds; lists follow the focus meanwhile
  Ref<Node> goal = controlFrom(&shown);
  if (!goal) goal = controlFrom(Input::hit(Player::placeOf(shown)));
  for (int presses = 0; goal && presses < mostPresses; ++presses) {
    if (Input::focus == goal) {
      child.press(Key::Enter);
      return true;
    }
    const std::deque<KeyStep> way = wayBetween(Input::focus, goal);
    if (way.empty()) return false;
    child.press(way.front().key);
    child.run(pause);
  }
  return false;
}

}  // namespace app

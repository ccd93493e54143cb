// A child who compares the strip with the board, and goes for the nearest thing that it has not found yet.
#pragma once
#include "app/gameshell/Child.h"
#include "app/gameshell/LessonGame.h"

namespace app {

inline Node& searchedBoard(Child& child) { return *Child::shown(child.node("tiList")).at(0); }

inline Child::Nodes soughtThings(Child& child) {
  Child::Nodes things;
  for (const Node* slot : searchedBoard(child).child("tiban").children())
    for (Node* thing : searchedBoard(child).child("Btns").children())
      if (thing->interactable && Child::picture(*thing) == Child::picture(*slot)) things.push_back(thing);
  return things;
}

inline void findPictures(Child& child) {
  const Node& ring = child.node("guangquan_lv");
  child.waitForControl();
  child.wait(0.4);
  const Child::Nodes things = soughtThings(child);
  if (things.empty() || !child.hasControl()) return;
  if (!child.rightly() && child.byRemote) return child.steer(Key::Enter);
  if (!child.rightly()) return child.player.tapAt({-20, 55});  // where nothing lies
  Node& nearest =
      *std::ranges::min(things, {}, [&](Ref<Node> it) { return squaredLength(it->position - ring.position); });
  if (!child.byRemote) return child.press(nearest);
  const Vec way = nearest.position - ring.position;
  child.hold(way.x < 0 ? Key::Left : Key::Right, std::abs(way.x) / 350);
  child.hold(way.y < 0 ? Key::Down : Key::Up, std::abs(way.y) / 350);
  child.steer(Key::Enter);
}

}  // namespace app

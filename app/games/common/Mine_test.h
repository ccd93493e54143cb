// A miner who lets the claw down when it points at ore or a crystal, and digs a stone away only when all else is
// hidden.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

struct SeenMine {
  struct Thing {
    Vec place;  // from the pulley
    bool isStone;
  };
  std::vector<Thing> things;

  explicit SeenMine(const Child& child) {
    for (const std::string_view kind : {"shitouParent", "kuangshiParent", "shuijingParent"})
      for (const Node* slot : child.node(kind).children())
        if (!Child::shown(*slot).empty())
          things.push_back({slot->position - child.node("ropeRoot").position, kind == "shitouParent"});
  }

  // What a claw of that reach meets first; null: nothing.
  const Thing* firstAt(float degrees, float reach) const {
    const Vec way = {std::sin(degrees * degree), -std::cos(degrees * degree)};
    const Thing* first = nullptr;
    for (const Thing& thing : things) {
      const bool isMet = std::abs(thing.place.x * way.y - thing.place.y * way.x) < reach;
      if (isMet && (!first || dot(thing.place, way) < dot(first->place, way))) first = &thing;
    }
    return first;
  }
  const Thing* surelyAt(float degrees) const {
    const Thing* first = firstAt(degrees, 30);
    return first == firstAt(degrees, 50) ? first : nullptr;
  }
  bool showsTreasure() const {
    for (float degrees = -63; degrees <= 63; degrees += 3)
      if (const Thing* thing = surelyAt(degrees); thing && !thing->isStone) return true;
    return false;
  }
};

inline void digForTreasure(Child& child) {
  const Node& rope = child.node("rope");
  const float before = rope.rotation.z;
  child.player.frame();
  const float turn = rope.rotation.z - before;
  if (turn == 0 || std::abs(turn) > 5 || !child.rightly()) return child.wait(0.1);
  const SeenMine mine(child);
  const SeenMine::Thing* aim =
      mine.surelyAt(rope.rotation.z + (child.byRemote ? 0 : turn));  // a tap ends a frame later
  if (aim && (!aim->isStone || !mine.showsTreasure())) child.steer(Key::Enter);
}

}  // namespace app

// A child who keeps its eyes on the cages in which it has seen an animal.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline void followCages(Child& child) {
  auto& followed = child.memory<std::set<Ref<Node>>>();
  child.waitUntil([&] {
    for (const Node* level : child.node("levelParent").children())
      for (Node* cage : level->children())
        if (cage->child("door").pose.scale.y < 0.5f && cage->child("animal").running()) followed.insert(cage);
    return !child.open().empty();
  });
  child.pickAny([&](Node& cage) { return followed.contains(cage); });
}

}  // namespace app

// A child who watches the lamps, and then presses what it saw.
#pragma once
#include <deque>

#include "app/gameshell/Child.h"

namespace app {

// Notes each lamp as it comes on during the show, then presses one remembered lamp per call, so
// the memory must last from call to call. A dark moment in between lets the same lamp count twice.
inline void repeatDoorCode(Child& child) {
  struct Watched {
    std::deque<Ref<Node>> lamps;
    Ref<Node> lit;
  };
  Watched& watched = child.memory<Watched>();
  while (child.open().empty()) {
    Ref<Node> lit;
    for (Node* lamp : child.node("TiList").children().back()->child("nodes").children())
      if (lamp->child("Image").running()) lit = lamp;
    // Forgets what shone outside the show, such as the replay after a mistake.
    if (!child.reads("看好")) watched.lamps.clear();
    else if (lit && lit != watched.lit) watched.lamps.push_back(lit);
    watched.lit = lit;
    child.wait(0.01);
  }
  child.choices();
  const Ref<Node> next = watched.lamps.empty() ? child.open().front() : watched.lamps.front();
  child.pick([&](Node& lamp) { return next == lamp; });
  if (!watched.lamps.empty()) watched.lamps.pop_front();
}

}  // namespace app

// On a ship, a shot or an enemy, which tells its game what happens to it.
#pragma once
#include <stdexcept>

#include "engine/geometry.h"
#include "engine/node.h"

namespace app {
using namespace eng;

template <class Game> class GamePiece : public Component {
 protected:
  Game& instance() const {
    for (const Node* above = &node(); above; above = above->parent())
      if (const Ref<Game> game = above->has<Game>()) return *game;
    throw std::logic_error(node().name() + " lies in no game of its own");
  }
};

// The direction from one place to another: 0 is to the right, and up to 180 it turns against the clock.
inline float Angle_360(Vec from, Vec to) { return angleOf(to - from); }

}  // namespace app

// On a ship, a shot or an enemy, which tells its game what happens to it.
#pragma once
#include "engine/geometry.h"
#include "engine/node.h"

namespace app {
using namespace eng;

template <class Game> class GamePiece : public Component {
 protected:
  Game& instance() const {
    Node* above = &node();
    while (!above->has<Game>()) above = above->parent();
    return *above->has<Game>();
  }
};

// The direction from one place to another: 0 is to the right, and up to 180 it turns against the clock.
inline float Angle_360(Vec from, Vec to) { return angleOf(to - from); }

}  // namespace app

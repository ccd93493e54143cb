// Puffs and sparks, of which several may show at once.
#pragma once
#include "engine/routine.h"

namespace app {
using namespace eng;

// A copy of the hidden model plays there for a second.
inline Node& playEffect(Node& model, Vec worldPlace) {
  Node& copy = model.clone(model.parent());
  copy.setWorldPosition(worldPlace);
  copy.setActive(true);
  copy.add<Component>().after(1, [&copy] { copy.destroy(); });
  return copy;
}

}  // namespace app

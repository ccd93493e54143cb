#include "app/games/common/Mechanic.h"

#include <stdexcept>

namespace app {

void Mechanic::wake() { game().layerCleared.add({this, &Mechanic::Clear}); }

LessonGame& Mechanic::game() const {
  for (const Node* at = &node(); at; at = at->parent())
    if (const Ref<LessonGame> found = at->has<LessonGame>()) return *found;
  throw std::logic_error(node().name() + " belongs into the scene of a game");
}

}  // namespace app

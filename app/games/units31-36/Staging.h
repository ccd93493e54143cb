// Small things that the games of units 34 to 36 do with their scenes.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app::Staging {

inline Node& Spawn(const Node& original, Node& parent, Vec place = {}) {
  Node& made = original.clone(parent);
  made.position = place;
  made.setActive(true);
  return made;
}
inline void Restart(Node& effect) {  // its entrance or its burst comes once more
  effect.setActive(false);
  effect.setActive(true);
}

}  // namespace app::Staging

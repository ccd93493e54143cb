// Small movements with which a game puts its things on the stage, for any frame:
//
//   Staging::growIn(*this, card).delay(0.3);
//   co_await Staging::pulse(*this, chosen);
#pragma once
#include "app/core/SoundMgr.h"
#include "app/gameshell/LessonGame.h"
#include "engine/particles.h"

namespace app::Staging {

inline Node& spawn(const Node& original, Node& parent, Vec place = {}) {
  Node& made = original.clone(parent);
  made.position = place;
  made.setActive(true);
  return made;
}
inline void restart(Node& effect) {  // its entrance or its burst comes once more
  effect.setActive(false);
  effect.setActive(true);
}

// By the scene's own clips.
inline void enter(Node& thing) {
  thing.setActive(true);
  thing.anim().play("ruchang");
}
inline void vanish(Ref<Node> thing) {
  thing->anim().play("xiaoshi").then([thing] { thing->setActive(false); });
}

inline Tween pulse(Component& game, Ref<Node> thing, double time = 0.25, float size = 1.25f) {
  thing->scale = {1, 1, 1};
  return game.tween(thing, time).scaleTo(size).ease(Ease::Linear).yoyo();
}
inline Tween growIn(Component& game, Ref<Node> thing, double time = 0.2) {
  thing->scale = {0, 0, 1};
  thing->setActive(true);
  return game.tween(thing, time).scaleTo(1).ease(Ease::InCubic);
}
inline Tween stretchIn(Component& game, Ref<Node> thing, double time) {
  thing->scale = {0, 1, 1};
  return game.tween(thing, time).scaleTo(1).ease(Ease::Linear);
}

}  // namespace app::Staging

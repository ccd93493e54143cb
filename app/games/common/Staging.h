// Small movements with which a game puts its things on the stage, for any frame:
//
//   Staging::GrowIn(*this, card).delay(0.3);
//   co_await Staging::Pulse(*this, chosen);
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

// By the scene's own clips.
inline void Enter(Node& thing) {
  thing.setActive(true);
  thing.anim().play("ruchang");
}
inline void Vanish(Ref<Node> thing) {
  thing->anim().play("xiaoshi").then([thing] { thing->setActive(false); });
}

inline Tween Pulse(Component& game, Ref<Node> thing, double time = 0.25, float size = 1.25f) {
  thing->scale = {1, 1, 1};
  return game.tween(thing, time).scaleTo(size).ease(Ease::Linear).yoyo();
}
inline Tween GrowIn(Component& game, Ref<Node> thing, double time = 0.2) {
  thing->scale = {0, 0, 1};
  thing->setActive(true);
  return game.tween(thing, time).scaleTo(1).ease(Ease::InCubic);
}
inline Tween StretchIn(Component& game, Ref<Node> thing, double time) {
  thing->scale = {0, 1, 1};
  return game.tween(thing, time).scaleTo(1).ease(Ease::Linear);
}

}  // namespace app::Staging

// A battle that answers decide: figures walk in, strike each other and fall. They and their shots are parts of
// battle.lua, and stand in frames that are not moved against each other.
//
//   Battle::enter(*this, hero, home, -300, 2);
//   co_await Battle::strike(*this, hero, dragon, node("shot"));
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app::Battle {

inline void idle(Node& figure) { figure.anim().play("daiji", Loop); }

// It walks to its place from so far beside it.
inline Tween enter(Component& game, Ref<Node> figure, Vec place, float from, double time) {
  figure->setActive(true);
  figure->position = place + Vec{from, 0};
  figure->anim().play("zou", Loop);
  return game.tween(figure, time).moveTo(place).ease(Ease::Linear).then([figure] { idle(*figure); });
}

inline void launch(Node& shot, Vec from) {
  shot.position = from;
  shot.child("flying").setActive(true);
  shot.child("burst").setActive(false);
  shot.setActive(true);
}

inline void burst(Component& game, Ref<Node> shot) {
  constexpr double lasts = 0.5;  // seconds
  shot->child("flying").setActive(false);
  shot->child("burst").setActive(true);
  game.after(lasts, [shot] { shot->setActive(false); });
}

// Where a burst would look like a hit.
inline void bounceOff(Component& game, Ref<Node> shot, float way) {
  game.tween(shot, 0.5).xTo(shot->position.x + way).ease(Ease::Linear);
  game.tween(shot, 0.25).yTo(shot->position.y + 90).yoyo();
  game.after(0.5, [shot] {
    if (shot) shot->setActive(false);
  });
}

// Until the shot has landed. What it does there is the game's matter.
inline Routine strike(Component& game, Ref<Node> striker, Ref<Node> target, Ref<Node> shot, double flight = 0.5) {
  striker->anim().playThenLoop("gongji", "daiji");
  launch(*shot, striker->position);
  co_await game.tween(shot, flight).moveTo(target->position).ease(Ease::InQuad);
  burst(game, shot);
}

}  // namespace app::Battle

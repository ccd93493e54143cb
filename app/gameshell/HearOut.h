// The voice tells what to do, and the things to choose from stand there already. Who listens is given so much time; a
// press on one of them ends it and counts at once, also one that came before.
//
//   SetChoices(*cards);
//   Ask("哪个是圆的？", introduction());
//   co_await hearOut(*this, 4);      // seconds
#pragma once
#include <memory>

#include "app/gameshell/LessonGame.h"

namespace app {

inline Routine hearOut(LessonGame& game, double most) {
  const auto pressed = std::make_shared<bool>(game.choices.HasEarly());
  const Handler<> hurry = [pressed] { *pressed = true; };
  const std::vector<Ref<Node>> things = game.choices.All();
  for (const Ref<Node>& thing : things) thing->get<Button>().early.add(hurry);
  for (double left = most; left > 0 && !*pressed; left -= Time::delta) co_await nextFrame();
  for (const Ref<Node>& thing : things)
    if (thing) thing->get<Button>().early.remove(hurry);
}

}  // namespace app

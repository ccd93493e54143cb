// What the players of these games share.
#pragma once
#include "app/gameshell/Child.h"
#include "app/gameshell/LessonGame.h"

namespace app {

// The name of the one child that shows, or nothing.
inline std::string shownIn(const Node& group) {
  const Child::Nodes shown = Child::shown(group);
  return shown.empty() ? "" : shown.front()->name();
}

// By finger the thing is dragged there; by remote it is pressed.
inline void bring(Child& child, Node& thing, Node& goal) {
  if (child.byRemote) child.press(thing);
  else child.carry(thing, goal);
}

}  // namespace app

// For players of boards on which every cell is a button.
#pragma once
#include "app/indie/IndiePlay_test.h"

namespace app {

// With a remote, the focus is first walked to the cell, one key at a time along the longer
// distance: 30 across and 80 up gives Up. The walk ends after 80 steps or without a focus, and the
// cell is pressed all the same.
inline void pressCell(Child& child, Node& cell) {
  constexpr int mostSteps = 80;
  for (int steps = 0; child.byRemote && Input::focus != cell && Input::focus && steps < mostSteps; ++steps) {
    const Vec way = Child::placeOf(cell) - Child::placeOf(*Input::focus);
    if (std::abs(way.x) > std::abs(way.y)) child.player.press(way.x > 0 ? Key::Right : Key::Left);
    else child.player.press(way.y > 0 ? Key::Up : Key::Down);
  }
  child.press(cell);
}

// Text that does not start with a number gives 0.
inline int numberOn(const Node& label) { return std::atoi(Child::text(label).c_str()); }

inline std::string textField(Node& view, const char* name) {
  Value field;
  getField(*view.has<IndieGameView>(), name, field);
  return field.text();
}

}  // namespace app

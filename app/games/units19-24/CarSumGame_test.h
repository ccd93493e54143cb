// A driver who works the sum out, and heads for its box as soon as that is in sight.
#pragma once
#include <sstream>

#include "app/gameshell/Child.h"

namespace app {

// Reading an int takes the sign along, so "12+5=?" yields 12 and +5, then stops at "=", with 17 as
// the sum.
inline int valueOfSum(const std::string& written) {
  std::istringstream terms(written);
  int sum = 0;
  for (int term = 0; terms >> term;) sum += term;
  return sum;
}

inline void steerIntoAnswer(Child& child) {
  constexpr float sameLane = 76, inSight = 700;
  const std::string written = Child::text(child.node("sumBoard"));
  if (!child.see("sumBoard") || !written.ends_with("?")) return;
  const Node& car = child.node("car");
  Ref<Node> goal;
  for (Node* box : child.node("bombBox").children()) {
    const float x = box->position.x + box->parent()->position.x;
    // Waits until every box is switched on and near enough, and gives up once one is within 288 of
    // the car, where the game closes steering.
    if (!box->active() || x > inSight || x < car.position.x + 288) return;
    if ((std::stoi(Child::text(*box)) == valueOfSum(written)) == child.rightly()) goal = box;
  }
  ASSERT_TRUE(goal) << "no box shows " << written;
  const float off = goal->position.y - car.position.y;
  if (std::abs(off) < sameLane) return;
  // Lanes count as 152 apart, so an offset of 304 takes two presses.
  for (long lanes = std::lround(std::abs(off) / (2 * sameLane)); lanes > 0; --lanes)
    child.steer(off > 0 ? Key::Up : Key::Down);
  child.wait(0.5);
}

}  // namespace app

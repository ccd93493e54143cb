// A runner who judges how soon the next thing arrives, and jumps early or ducks.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline void runPastBarriers(Child& child) {
  constexpr float behind = -58, highKey = 150;
  const Node& rabbit = child.node("Mimile");
  Ref<Node> next;
  for (const Ref<Node>& item : Child::shown(child.node("Barriers")))
    if (item->position.x - rabbit.position.x > behind && (!next || item->position.x < next->position.x)) next = item;
  if (!next || rabbit.position.y > 0 || !child.rightly() || !child.see("Up")) return;

  // The speed is measured, not known: one frame is played and the way covered is divided by its
  // time. A barrier that does not come nearer gives no positive speed, and nothing is pressed.
  const float before = next->position.x;
  const double then = Time::now;
  child.player.frame();
  const double speed = (before - next->position.x) / (Time::now - then);
  if (speed <= 0) return;
  // Seconds until the barrier is 58 ahead of the runner, and until it is 58 past. With a gap of
  // 258 and a speed of 200 that is 1 and 1.58.
  const double reachedIn = (next->position.x - rabbit.position.x + behind) / speed;
  const double passedIn = (next->position.x - rabbit.position.x - behind) / speed;
  const bool isHigh = next->name().starts_with("rock") || next->position.y > highKey;
  if (isHigh && passedIn < 1.3) child.steer(Key::Up);
  if (next->name().starts_with("hive") && reachedIn < 0.2) child.hold(Key::Down, passedIn + 0.05);
}

}  // namespace app

// A child who compares the robots, and takes one that looks like no other.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

inline std::string partsShown(const Node& of) {
  std::string parts;
  for (const Node* part : of.children())
    if (part->active()) parts += part->name() + "(" + partsShown(*part) + ")";
  return parts;
}

inline void findOddRobot(Child& child) {
  const Child::Nodes robots = child.choices();
  std::map<std::string, int> looks;
  for (const Ref<Node>& robot : robots) ++looks[partsShown(robot->child("obj"))];
  child.pickAny([&](Node& robot) { return looks[partsShown(robot.child("obj"))] == 1; });
  child.wait(0.6);
}

}  // namespace app

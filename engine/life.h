// For the engine's own files: the passes over the scene that make up a frame.
#pragma once
#include "engine/node.h"

namespace eng {

struct Life {
  static void start();                                            // first-frame hooks that are due
  static void each(const char* name, void (Component::*hook)());  // of everything that runs, in wake order
  static void each(Node& below, void (Component::*f)());
  static void collect();              // carries out what was destroyed
  static void fitShown(Node& below);  // as Node::fit, but what is hidden waits until it is shown
  static Node& makeRoot();
};
struct ContactPass {
  static void step();
};
struct InputPass {
  static bool awaitsCalm(Vec place);  // a press there would still count for what stood there before
  static void open(Node& root);
  static void handle();
  static void stepDone();
  static void frameDone();
  static void clear();
};

}  // namespace eng

// Whether a child still hears what to do. In a lesson's first round nothing comes at it before that is over, and no
// clock runs; a finger or a key ends it at once.
#pragma once
#include <utility>

#include "engine/input.h"

namespace app {
using namespace eng;

class Listening {
 public:
  // Who lost by looking on has not understood: it hears and sees once more what to do.
  void BeginRound() {
    if (!hasActed) hasHeard = hasSeen = false;
    goesOn = actsAlready = false;
  }
  void Begin() {  // once, and not for a child that has pressed what it saw
    if (!std::exchange(hasHeard, true) && !actsAlready) goesOn = true;
  }
  bool TakeShowing() { return !std::exchange(hasSeen, true); }  // the hand shows the gesture now: once
  void End() { goesOn = false; }
  bool EndByPress() {  // true: it was that press which ended it
    hasActed = actsAlready = true;
    return std::exchange(goesOn, false);
  }
  bool isOn() const { return goesOn; }
  bool isUndisturbed() const {
    if (!goesOn || Input::fingersDown() > 0) return false;
    for (int key = 0; key < int(Key::Count); ++key)
      if (Input::pressed(Key(key))) return false;
    return true;
  }

 private:
  bool goesOn = false, hasHeard = false, hasSeen = false;
  bool hasActed = false;     // has touched or pressed anything at all,
  bool actsAlready = false;  // in this round
};

}  // namespace app

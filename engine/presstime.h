// All times by which the engine and the frames of the games tell presses apart, in seconds. Who changes one runs
// FILTER='*Press.*' ./test, for what one kind of child gains here another may lose.
#pragma once

namespace eng {

struct PressTime {
  // one tap, or several
  static constexpr double oneClick = 0.1;   // of a button on a page
  static constexpr double jerk = 0.15;      // nobody lifts a finger on purpose for less
  static constexpr double keyLasts = 0.2;   // calm counts from a finger's lifting, and from so long after a key
  static constexpr double pause = 0.35;     // who takes less between two taps has not looked: it taps on
  static constexpr double doubleTap = 0.4;  // on one spot: a slip
  static constexpr double keyRow = 0.5;     // between quick keys, with arrows among them
  static constexpr double waitsFor = 1;     // a finger that may still mean something else; then it rests
  static constexpr double tapRow = 1.5;     // who still taps on one spot then means what has come up meanwhile
  static constexpr double handRests = 3;    // a finger beside others

  // what is new, until a child has seen it
  static constexpr double ringLed = 0.1;  // a game may lead the ring by itself in the frame after an arrow key
  static constexpr double ringSeen = 0.35;
  static constexpr double thingSeen = 0.5;
  static constexpr double fallSeen = 0.6;  // where a figure that fell stands now
  static constexpr double pageSeen = 0.9;  // a page that came unasked
  static constexpr double atLast = 2;      // who taps on and on is heard again then

  // what was answered
  static constexpr double refusal = 0.9;    // the same once more is no new answer
  static constexpr double moveLasts = 0.9;  // input that is shut for longer looks so
  static constexpr double judging = 2;      // of a place in a picture; and so long a right answer is fresh
};

}  // namespace eng

// Which question stands in a game. A press counts for the question that the child saw when it pressed, or not at all.
// That is judged once, as a finger or OK comes down on the game's stage: what is not heard there has never happened.
// The times are those of PressTime:
//
//   after that                who is heard                                         what was pressed before
//   something new has shown   who has paused, from `thingSeen` on;                 lapses
//                             at once, where a child knows it from before
//   it has opened             the same, and from `atLast` on everybody             is taken
//   a press was meant for it  everybody, until the next answer                     counts
//   it was right              who has paused; on the same thing only when it is    lapses as it opens again,
//                             open, and for `judging` only after `refusal`         unless the answer goes on
//   it was missed             who has paused; on the same thing after `refusal`    lapses
//   that was only a step      who has paused; everybody, once it opens again       counts
#pragma once
#include <cmath>

#include "engine/clock.h"
#include "engine/input.h"

namespace app {
using namespace eng;

class StandingQuestion {
 public:
  int number() const { return count; }
  bool Hears(const Pointer& press, double thingShownAt);
  // Where it fell: on what was taken last, on something else where the tap before fell, or elsewhere.
  enum class Spot { Taken, Tapped, Elsewhere };
  bool IsSameAnswer(const Node& on, Spot spot, bool isBeingJudged = false) const;

  void Show();                              // something new of it
  void Remember() { shownAt = -HUGE_VAL; }  // all that it asks for was seen before
  void Open();
  void GoOn() { isMeant = true; }  // that was only a part of the answer
  void Answer();                   // it stands until another one shows, for that may have been wrong
  void Take();                     // a move of several, which may be an answer
  void Refuse() { wasRefused = true; }
  void Lapse();  // what was pressed before no longer counts
  void Keep();   // a press, until it opens
  bool keepsPress() const { return isKept; }
  bool hasOpenedSince(const Pointer& press) const { return openedAt > press.since; }
  bool isJustTaken() const { return Time::realNow < takenAt + PressTime::judging; }
  bool isOpenLong() const { return Time::realNow >= std::max(openedAt, takenAt) + PressTime::atLast; }
  bool goesOn() const { return isMeant && openedAt < HUGE_VAL; }
  bool isAnswered() const { return wasAnswered; }
  bool isRefused() const { return wasRefused; }

 private:
  int count = 1;
  bool isMeant = true;       // a press was, and so are those that follow
  bool wasAnswered = false;  // and nothing new has shown
  bool wasRefused = false;   // what was taken last
  bool isKept = false;
  double shownAt = -HUGE_VAL, openedAt = HUGE_VAL, takenAt = -HUGE_VAL;  // on the real clock
};

}  // namespace app

#include "app/gameshell/StandingQuestion.h"

#include <algorithm>

#include "engine/clock.h"

namespace app {

bool StandingQuestion::Hears(const Pointer& press, double thingShownAt) {
  constexpr double untilSeen = 0.5;  // seconds
  const double showsSince = std::max(shownAt, thingShownAt);
  const bool hasLooked = !press.tapsOn() && press.row >= showsSince + untilSeen;
  const bool isHeard = isMeant || hasLooked || press.since >= std::max(openedAt, showsSince) + Input::atLast;
  if (openedAt < HUGE_VAL) isMeant = isHeard;  // else only if it is kept
  return isHeard;
}

void StandingQuestion::Show() {
  isMeant = false;
  wasAnswered = false;
  shownAt = Time::realNow;
  openedAt = HUGE_VAL;
}
void StandingQuestion::Lapse() {
  ++count;
  isKept = false;
}
void StandingQuestion::Open() {
  wasAnswered = isKept = false;
  openedAt = std::min(openedAt, Time::realNow);
}
// An arrow key was not judged at the door.
void StandingQuestion::Keep() {
  isMeant = Hears(Input::pointer(), -HUGE_VAL);
  isKept = true;
}
void StandingQuestion::Answer() {
  isMeant = false;
  wasAnswered = true;
  openedAt = HUGE_VAL;
}

}  // namespace app

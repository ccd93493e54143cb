#include "app/gameshell/StandingQuestion.h"

#include <algorithm>

#include "engine/clock.h"

namespace app {

bool StandingQuestion::Hears(const Pointer& press, double thingShownAt) {
  constexpr double untilSeen = 0.5;  // seconds
  const double showsSince = std::max(shownAt, thingShownAt);
  const bool isForTheLast = press.tapsOn() && press.since < std::max(openedAt, showsSince) + Input::atLast;
  const bool isHeard = isMeant || (!isForTheLast && press.since >= showsSince + untilSeen);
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
void StandingQuestion::Answer() {
  isMeant = false;
  wasAnswered = true;
  openedAt = HUGE_VAL;
}

}  // namespace app

#include "app/gameshell/StandingQuestion.h"

#include <algorithm>

#include "engine/clock.h"

namespace app {

bool StandingQuestion::Hears(const Pointer& press) {
  constexpr double untilSeen = 0.5, atLast = 2;  // seconds, after it has shown and has opened
  const bool isForTheLast = press.tapsOn() && press.since < openedAt + atLast;
  return isMeant |= !isForTheLast && press.since >= shownAt + untilSeen;
}

void StandingQuestion::Show() {
  ++count;
  isMeant = false;
  wasAnswered = false;
  shownAt = Time::realNow;
  openedAt = HUGE_VAL;
}
void StandingQuestion::Open() {
  wasAnswered = false;
  openedAt = std::min(openedAt, Time::realNow);
}
void StandingQuestion::Answer() {
  isMeant = false;
  wasAnswered = true;
  openedAt = HUGE_VAL;
}

}  // namespace app

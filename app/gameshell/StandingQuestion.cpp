#include "app/gameshell/StandingQuestion.h"

#include <algorithm>

#include "engine/clock.h"

namespace app {

bool StandingQuestion::Hears(const Pointer& press, double thingShownAt) {
  const double showsSince = std::max(shownAt, thingShownAt);
  const bool hasLooked = !press.tapsOn() && press.row >= showsSince + PressTime::thingSeen;
  const bool isHeard = isMeant || hasLooked || press.since >= std::max(openedAt, showsSince) + PressTime::atLast;
  if (openedAt < HUGE_VAL) isMeant = isHeard;  // else only if it is kept
  return isHeard;
}
// Who presses again what was taken has not answered anew while that is being judged, right after that, or without a
// pause. Nor has who taps on at one place, where meanwhile something else has come under the finger.
bool StandingQuestion::IsSameAnswer(const Node& on, Spot spot, bool isBeingJudged) const {
  const Pointer& press = Input::pointer();
  bool isSame = spot != Spot::Elsewhere && press.tapsOn();
  if (spot == Spot::Taken) isSame |= isBeingJudged || (wasRefused && press.calm < PressTime::refusal);
  const char* why =
      spot == Spot::Taken ? "the same once more is no new answer" : "who taps on has not seen what is new";
  if (isSame) Input::tellUnheard(&on, why);
  return isSame;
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
void StandingQuestion::Take() {
  wasRefused = false;
  takenAt = Time::realNow;
}

}  // namespace app

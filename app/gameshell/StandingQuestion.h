// Which question stands in a game. What a child does counts for the question that it saw when it did so, or not at all:
//
//   an answer       ends the question, and from then on nobody hears the child
//   a miss          leaves it standing, unless the game then sets out anew
//   the next one    begins with its first thing or word that is shown, or as the input opens
//
// Nobody sees a miss or a new question at once, least of all while its things still slide or pop in: who presses then
// is still tapping on after the answer.
#pragma once
#include <cmath>
#include <utility>

#include "engine/clock.h"
#include "engine/input.h"

namespace app {
using namespace eng;

class StandingQuestion {
 public:
  int number() const { return state == Answered ? 0 : count; }  // 0: none stands
  // Whether this press was made for it, and not still for the one before. Who has kept still for a while presses at
  // once what it has been waiting for.
  bool isSeen(double when = Input::pointer().since) const {
    constexpr double untilSeen = 0.6, still = 4;  // seconds
    const Pointer& press = Input::pointer();
    const bool hasWaited = press.calm >= still && press.since >= answeredAt + still;
    return when >= shownAt + untilSeen || (press.tapsSince >= beganAt && hasWaited);
  }

  bool hasComeAmidTaps() const { return Input::pointer().tapsSince < beganAt; }
  // Who taps on then has hardly looked yet.
  bool isTappedOn() const {
    constexpr double untilLookedAt = 1.2;  // seconds
    return hasComeAmidTaps() && Input::pointer().since < shownAt + untilLookedAt && answeredAt <= beganAt;
  }

  bool isShown() const { return state == Shown; }
  void ShowNext() {
    ++count;
    state = Shown;
    isNew = true;
    Begin();
  }
  bool mayComeIn() const { return isNew; }  // once it has been open, its things only move
  void ComesIn() { shownAt = Time::realNow; }
  void Begin() { beganAt = shownAt = Time::realNow; }  // anew, as long as nothing of it is there
  void SetOutNext() {                                  // whatever is shown first begins it once more
    ShowNext();
    state = SetOut;
  }
  // Who may choose again at once has only taken a step, as of a number that is typed.
  bool isStep() const { return state == Answered && Time::frame <= chosenIn + 1; }
  void Open() {
    if (state == Answered && !isStep()) ShowNext();
    state = Shown;
    if (std::exchange(isNew, false)) Input::asksAnew();  // also who taps on and on is heard once by each question
  }
  void GoOn() { state = Shown; }

  void End() {
    state = Answered;
    chosenIn = -1;
    if (std::isfinite(answeredAt)) answeredAt = Time::realNow;
  }
  void Answer() {
    answeredAt = Time::realNow;
    End();
  }
  void Choose() {
    Answer();
    chosenIn = Time::frame;
  }
  void Miss() {
    ++count;
    state = SetOut;
    Begin();  // nobody sees at once that it was one
    answeredAt = Time::realNow;
  }
  void ShowMiss() {  // where something has led up to it
    if (state == SetOut) Miss();
  }

 private:
  enum { SetOut, Shown, Answered } state = Shown;
  int count = 1;
  double beganAt = -HUGE_VAL, shownAt = -HUGE_VAL, answeredAt = -HUGE_VAL;  // on the real clock
  bool isNew = true;                                                        // it has not been open yet
  long chosenIn = -1;                                                       // the frame
};

}  // namespace app

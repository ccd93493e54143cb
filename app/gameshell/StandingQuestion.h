// Which question stands in a game. What a child does counts for the question that it saw when it did so, or not at all:
//
//   an answer       ends the question, and from then on nobody hears the child
//   a miss          leaves it standing, unless the game then sets out anew
//   the next one    begins with its first thing or word that is shown, or as the input opens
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
  // Whether this press was made for it. Who taps on after an answer still means that.
  bool isSeen() const { return number() > 0 && Input::pointer().since >= shownAt + untilSeen; }

  bool isShown() const { return state == Shown; }
  void ShowNext() {
    ++count;
    if (hasAnswered) shownAt = Time::realNow;
    state = Shown;
    isNew = true;
    Input::showsAnew();
  }
  void SetOutNext() {  // whatever is shown first begins it once more
    ShowNext();
    state = SetOut;
  }
  // Who may choose again at once has only taken a step, as of a number that is typed.
  void Open() {
    if (state == Answered && Time::frame > chosenIn + 1) ShowNext();
    state = Shown;
    if (std::exchange(isNew, false)) Input::asksAnew();  // also who taps on and on is heard once by each question
  }
  void GoOn() { state = Shown; }
  void End() {
    state = Answered;
    chosenIn = -1;
  }
  void Answer() {
    End();
    hasAnswered = true;
  }
  void Choose() {
    Answer();
    chosenIn = Time::frame;
  }
  void Miss() {
    ++count;
    state = SetOut;
    hasAnswered = true;
  }

 private:
  static constexpr double untilSeen = 0.8;  // seconds

  enum { SetOut, Shown, Answered } state = Shown;
  int count = 1;
  double shownAt = -HUGE_VAL;  // on the real clock; the first one was never taken for another
  long chosenIn = -1;          // the frame
  bool isNew = true;           // it has not been open yet
  bool hasAnswered = false;    // any
};

}  // namespace app

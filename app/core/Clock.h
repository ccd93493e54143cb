// A count-down that its owner feeds with time. It tells each whole second and, once, its end.
#pragma once
#include <cmath>
#include <stdexcept>

#include "engine/handler.h"

namespace app {
using namespace eng;

template <class T> class ObservedValue {  // tells when it changes
 public:
  explicit ObservedValue(T initialValue) : currentValue(std::move(initialValue)) {}
  Signal<> OnValueChange;
  const T& Value() const { return currentValue; }
  void SetValue(T value) {
    if (value == currentValue) return;
    currentValue = std::move(value);
    OnValueChange();
  }

  // ---- for others: nothing in the app calls these ----
  void SetSilently(T value) { currentValue = std::move(value); }

 private:
  T currentValue;
};

class Clock {
 public:
  explicit Clock(double startTime = 0) { Reset(startTime); }
  Signal<> OnClockExpired;
  Signal<>& OnSecondsChanged() { return timeInSeconds.OnValueChange; }
  bool IsPaused = true;  // until Unpause()
  void Pause() { IsPaused = true; }
  void Unpause() { IsPaused = false; }

  void Reset(double startTime) {
    if (startTime < 0) throw std::invalid_argument("Must be non-negative: startTime");
    time = startTime;
    isDone = false;
    timeInSeconds.SetValue(Rounded());
  }
  void Update(double deltaTime) {
    if (IsPaused || isDone) return;
    AddTime(-deltaTime);
    timeInSeconds.SetValue(Rounded());
  }
  void AddTime(double seconds) {  // also while it is paused
    if ((time += seconds) > rest) return;
    time = 0;
    isDone = true;
    OnClockExpired();
  }
  bool IsDone() const { return isDone; }
  double Time() const { return time; }
  int TimeInSeconds() const { return timeInSeconds.Value(); }  // rounded up

 private:
  static constexpr double rest = 1e-9;  // what frames that add up to a second may leave of it
  int Rounded() const { return int(std::ceil(time - rest)); }
  double time = 0;
  bool isDone = false;
  ObservedValue<int> timeInSeconds{0};
};

}  // namespace app

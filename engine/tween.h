// Tweens: a value that moves over some seconds.
//
//   tween(panel, 0.7).moveTo({-2560, 0}).then([this] { NextGame(); });
//   co_await tween(card, 0.1).scaleTo(1.2f).yoyo();
//
// Tweens advance in the order in which they were made, so of two that move one value the later
// wins. They end exactly on their target. They go on while their node is hidden and end, without
// completing, with the node or the component that made them.
#pragma once
#include "engine/routine.h"

namespace eng {

struct Color;

enum class Ease : uint8_t {
  Linear,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InSine,
  OutSine,
  InOutSine,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce,
};
float eased(Ease ease, float t);

class Tween {
 public:
  Tween() = default;
  // What moves; several of them move together.
  Tween& moveTo(Vec place);  // local
  Tween& moveBy(Vec way);
  Tween& xTo(float x);
  Tween& yTo(float y);
  Tween& worldTo(Vec place);
  Tween& scaleTo(Vec scale);
  Tween& scaleTo(float scale) { return scaleTo({scale, scale, scale}); }
  Tween& turnTo(Vec degrees);  // the short way
  Tween& turnBy(Vec degrees);
  Tween& fadeTo(float alpha);
  Tween& colorTo(const Color& color);              // of its picture, text or shape
  Tween& through(const std::vector<Vec>& places);  // in one smooth line, at an even speed; local
  Tween& shake(Vec width, int times = 5);          // about its place, ever less
  Tween& vary(float from, float to, Handler<float> set);

  // How it moves; unless told otherwise once, Ease::OutQuad, on scaled time.
  Tween& ease(Ease ease);
  Tween& delay(double seconds);   // start values are taken after it
  Tween& repeat(int times = -1);  // each from the start; -1 without end
  Tween& yoyo(int legs = 2);      // there and back; an odd number ends there; -1 without end
  Tween& unscaled();
  Tween& speed(double factor);

  Tween& then(Handler<> done);  // several are called in turn
  void stop();                  // where it is, without completing
  void finish();                // at its target, completing
  bool running() const;
  operator Wait() const { return {Wait::EndOf, 0, state_.id()}; }

  static inline double globalSpeed = 1;
  // Those that move this node or one below it, and were made in that frame or later.
  static void stopAll(const Node& below, long sinceFrame = 0);

 private:
  friend class Component;
  friend class World;
  struct State;
  explicit Tween(Ref<State> state) : state_(state) {}
  Tween& lane(int property, Vec to, bool relative = false);
  static void advanceAll();
  Ref<State> state_;
};

}  // namespace eng

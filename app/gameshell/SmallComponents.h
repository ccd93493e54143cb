// Small things that a game's scene may carry, whatever its frame.
#pragma once
#include "engine/input.h"
#include "engine/particles.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

struct GestureRegistry {              // those of OtherEx.h, taken away before their things go
  static void Remove(Node& thing);    // all that it has
  static void Clear(Node& anywhere);  // all in the scene in which this node stands
};

// A swipe on its node reads like an arrow key, for the rest of the frame in which it ends.
class TouchHelper : public Component {
 public:
  static Ref<TouchHelper> Instance() { return instance; }  // the one that woke last
  static bool GetKeyDown(Key key);
  void wake() override { instance = this; }
  void start() override;
  void destroyed() override { GestureRegistry::Clear(node()); }

 private:
  static inline Ref<TouchHelper> instance;
  std::vector<Key> KeyDownList;
  long swipedIn = -1;  // frame
};

// Holds back the effects below it for half a second, lets them run again, and hides.
class EffectHandle : public Component {
 public:
  OPERATIONS(Component, DelayChangeShader)
  Routine DelayChangeShader();
};

// The mark of a right or wrong answer: the clips "O" and "X" of its node.
class OXOX : public Component {
 public:
  Handler<> OnFinish;  // for its owner to call
  OPERATIONS(Component, AnswerCorrect, AnswerError, OnAnswerEnd)
  void AnswerCorrect() { Show("O", 1); }
  void AnswerError() { Show("X", 1); }
  void OnAnswerEnd() { Show("X", 0); }  // stands still at its beginning

 private:
  void Show(const char* clip, double speed);
};

struct XiaoXingView {
  static void ShowXiaoXingModel(Ref<Node> model, bool isShow) {
    if (model) model->scale = isShow ? Vec{1, 1, 1} : Vec{};
  }
};

}  // namespace app

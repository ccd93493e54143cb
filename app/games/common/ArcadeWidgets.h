// Small things that arcade games put into their scenes. They hold no rules.
#pragma once
#include "app/gameshell/MobileInputView.h"
#include "app/ui/NormalButton.h"
#include "engine/tween.h"

namespace app {

// Up to three things that were collected: its children, which light up one after the other.
class TopUI : public Component {
 public:
  void Add();
  void Reset() { Show(0); }
  bool IsSuccess() const { return index == most; }
  void start() override { Show(index); }

 private:
  static constexpr int most = 3;
  void Show(int lit);
  int index = 0;
};

// A board that slides into view and out again.
class Tiban : public Component {
 public:
  Vec EnterPosition, ExitPosition;
  double Duration = 0.5;
  FIELDS(Component, EnterPosition, ExitPosition, Duration)
  Handler<> OnEnterFinish, OnExitFinish;
  Tween Enter();
  Tween Exit();
};

// The keys on the screen one by one, for a game that binds its own actions to them. Those that its steering{} does not
// show are absent.
class MobileControl : public MobileInputView {
 public:
  static inline Ref<MobileControl> Instance;  // the first that is alive
  Ref<NormalButton> ButtonUp, ButtonDown, ButtonLeft, ButtonRight, ButtonReturn, ButtonReplay;
  void SetActive(bool visible) { node().setActive(visible); }
  void wake() override;
};

}  // namespace app

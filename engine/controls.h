// Controls that a page is built from, beside the buttons of input.h.
#pragma once
#include "engine/input.h"

namespace eng {

// A window on content larger than itself. It takes over a drag that began on a button inside, glides on, springs
// back at the ends, follows wheel and focus. The content is its child "content", or its first child.
class ScrollView : public Touch {
 public:
  bool horizontal = false, vertical = true;
  float snap = 0;  // rest only at multiples of this many units; 0: anywhere
  FIELDS(Touch, horizontal, vertical, snap)

  Node& content();
  Vec offset() const;  // how far the content has been moved, 0 at its start
  Vec range();         // the largest offset
  void scrollTo(Vec offset, double seconds = 0);
  void show(Node& inside, double seconds = 0.2);  // scrolls as little as needed
  bool moving() const;
  Signal<> moved{this}, rested{this};

  void wake() override;
  void update() override;
  void late() override;
  void hidden() override {
    held_ = false;
    speed_ = {};
  }
  bool takesDrag() const override;  // along the way it can scroll
  bool wheel(Vec notches) override;
  bool catches() override;  // a finger stops it, and chooses nothing by that

 private:
  void pull(Vec way);
  void letGo();
  void place();
  Vec offset_, speed_, target_, pulled_, shown_;  // pulled: by the finger in this frame
  double left_ = 0;
  size_t rows_ = 0;
  bool held_ = false, wasMoving_ = false;
  Ref<Node> content_, focus_;
};

class Slider : public Button {
 public:
  float value = 0, lowest = 0, highest = 1, step = 0;
  Ref<Node> knob, filled;  // moved and cut to the value, when the scene has them
  FIELDS(Button, value, lowest, highest, step)
  Signal<float> changed{this};
  void set(float value, bool tell = true);
  void wake() override;
  void late() override;
  bool takesDrag() const override { return true; }
  bool arrow(Key key) override;
};

// Two states; several with one group name exclude each other. The children "on" and "off" show the state.
class Toggle : public Button {
 public:
  bool on = false;
  std::string group;  // among the toggles below the same parent
  FIELDS(Button, on, group)
  Signal<bool> changed{this};
  void set(bool on, bool tell = true);
  void wake() override;
};

// One line, or several, that the user writes, with the system's input method. The child "text" shows it.
class TextInput : public Button {
 public:
  std::string text, hint;
  int most = 0;  // characters; 0: any number
  enum Kind : uint8_t { Anything, Digits, Password } kind = Anything;
  friend constexpr int membersOf(Kind) { return Password + 1; }
  bool lines = false;
  FIELDS(Button, text, hint, most, kind, lines)
  Signal<std::string> changed{this}, entered{this};  // at each change; at Enter or when the focus leaves
  void set(std::string text, bool tell = true);
  bool writing() const;  // has the focus: the window brings up the system's input method
  void typed(std::string_view more) override;
  bool arrow(Key key) override;
  void wake() override;
  void update() override;
  void hidden() override;
};

}  // namespace eng

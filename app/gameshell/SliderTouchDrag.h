// One press and move of the finger, anywhere on the screen, is a swipe to the left, right, up or down.
#pragma once
#include "app/core/AppPart.h"
#include "engine/input.h"

namespace app {

class SliderTouchDrag : public Component {
 public:
  bool Enable = true;
  void RegisterLeftSliderAction(Handler<> action) { left.add(std::move(action)); }
  void RegisterRightSliderAction(Handler<> action) { right.add(std::move(action)); }
  void RegisterUpSliderAction(Handler<> action) { up.add(std::move(action)); }
  void RegisterDownSliderAction(Handler<> action) { down.add(std::move(action)); }
  void update() override;

 private:
  bool Swipe(Vec way);  // false: the finger has not come far enough
  Signal<> left{this}, right{this}, up{this}, down{this};
  bool hasSwiped[Input::mostFingers] = {};  // since that finger went down
};

}  // namespace app

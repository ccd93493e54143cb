// The bar beside a long text: shows where the reader is, and lets the remote scroll what has no controls of its own.
#include <algorithm>

#include "engine/controls.h"

namespace app {
using namespace eng;

class KeyScrollbar : public Button {
 public:
  Ref<ScrollView> view;
  Ref<Node> thumb;
  FIELDS(Button, view, thumb)

  void wake() override {
    drag.add([this](Vec) { ScrollBy(-Input::pointer().moved.y / Travel() * view->range().y, 0); });
  }

  bool arrow(Key key) override {
    constexpr float step = 160;
    constexpr double gliding = 0.15;
    const float offset = view->offset().y;
    const bool canMove = key == Key::Down ? offset < view->range().y : key == Key::Up && offset > 0;
    if (canMove) ScrollBy(key == Key::Down ? step : -step, gliding);
    return canMove;
  }

  void late() override {
    const float range = view->range().y;
    node().interactable = range > 0;
    node().alpha = range > 0;
    if (range > 0) thumb->position.y = (0.5f - std::clamp(view->offset().y / range, 0.f, 1.f)) * Travel();
  }

 private:
  float Travel() const { return node().size.y - thumb->size.y; }
  void ScrollBy(float way, double seconds) { view->scrollTo({0, view->offset().y + way}, seconds); }
};
COMPONENT(KeyScrollbar)

}  // namespace app

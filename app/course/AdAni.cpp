// Three pictures that take turns in one window.
#include "engine/clock.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

class AdAni : public Component {
 public:
  Ref<Node> items;  // the row that slides
  std::vector<Ref<Picture>> adItems;
  float duration = 3;  // seconds from step to step
  FIELDS(Component, items, adItems, duration)

  void update() override {
    timer += Time::delta;
    if (timer <= duration || sliding.running()) return;
    timer = 0;
    Step();
  }

 private:
  void Step() {
    constexpr float width = 700;
    const Vec rest = items->position;
    sliding = tween(items, 0.25).xTo(rest.x - width).then([=, this] {
      std::swap(adItems.at(0)->image, adItems.at(1)->image);
      std::swap(adItems.at(1)->image, adItems.at(2)->image);
      items->position = rest;
    });
  }

  double timer = 0;
  Tween sliding;
};
COMPONENT(AdAni)

}  // namespace app

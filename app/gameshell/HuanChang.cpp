// The wipe between two scenes of a game: a coloured sheet that leaves the screen along a slanted edge. The game
// activates its node, and changes the scene behind it at once.
#include "engine/tween.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

struct HuanChang : Component {
  double aniTime = 1;
  FIELDS(Component, aniTime)

  void shown() override {
    Set(1);
    tween(node(), aniTime).ease(Ease::Linear).vary(1, 0, {this, &HuanChang::Set}).then([this] {
      node().setActive(false);
    });
  }
  void Set(float progress) {
    constexpr float side = 1200, half = 700, slant = 300;  // more than any screen shows
    const float edge = side + slant - progress * 2 * (side + slant);
    node().get<Shape>().points = {
        {edge + slant, half}, {side + 2 * slant, half}, {side + 2 * slant, -half}, {edge - slant, -half}};
  }
};
COMPONENT(HuanChang)

}  // namespace app

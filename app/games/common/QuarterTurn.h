// A picture that is turned clockwise by quarters until it stands right. What it counts changes at once; the picture
// follows.
//
//   QuarterTurn tile = {.picture = node("Image")};
//   tile.Jumble(*this, 0.5);
//   tile.Turn(*this, 0.2).then([this] { if (std::ranges::all_of(tiles, &QuarterTurn::IsRight)) Decide(true); });
#pragma once
#include "engine/random.h"
#include "engine/tween.h"

namespace app {
using namespace eng;

struct QuarterTurn {
  enum Likeness { Always = 1, AfterHalfATurn = 2, AfterAWholeTurn = 4 };

  Ref<Node> picture;                      // stands right without rotation
  Likeness looksAlike = AfterAWholeTurn;  // Always: it does not matter how it stands
  int quarters = 0;                       // since it stood right; more than four after several rounds
  Tween turning = {};

  bool IsRight() const { return quarters % looksAlike == 0; }

  // A turn that is still under way gives way to this one, without completing.
  Tween Turn(Component& by, double seconds, int more = 1) {
    constexpr float clockwise = -90;  // degrees
    quarters += more;
    turning.stop();
    turning = by.tween(picture, seconds).turnBy({0, 0, clockwise * float(quarters) - picture->rotation.z});
    return turning;
  }
  Tween Jumble(Component& by, double seconds) { return Turn(by, seconds, Random::between(1, 3)); }
};

}  // namespace app

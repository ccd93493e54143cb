// Where the hand and the marks stand, so that they hide nothing that the child needs to see.
#pragma once
#include <optional>

#include "engine/node.h"

namespace app {
using namespace eng;

constexpr Vec fromFingertip = {16, -48};  // to the middle of a hand that points upwards

struct HandPose {
  Vec place;  // in world units
  float angle = 0;
};
// Its finger touches the target's lower right, clear of a digit or a picture, or another corner when the palm would
// hide something else that can be touched, such as the next key.
HandPose handOn(const Node& target, const Node& stage);
// For a hand that is to touch none of them, nor anything else: it reaches from below between things in a row, and from
// the side between those in a column. None if the screen is too full, or if only what has been found lies between them.
std::optional<HandPose> placeBeside(const std::vector<Ref<Node>>& targets, const Node& stage);

// Scenes are written for a screen of 1280 x 720. On another one a place on a key that keeps to the screen's edge, or on
// a joystick, has moved with it.
Vec onThisScreen(Vec place, const Node& scene);

struct Area {  // in canvas units from the middle of the screen
  float xMin = 0, yMin = 0, xMax = 0, yMax = 0;
  bool operator==(const Area&) const = default;
};

// Where a bubble may stand that explains the targets: beside them, and over as little else as can be, least of all over
// what can be touched. None if it is too large for that.
struct Spot {
  Vec place;
  float cost = 0;
};
std::optional<Spot> placeWords(Vec size, const std::vector<Area>& targets, const Node& scene);
bool hidesNone(Vec place, Vec size, const std::vector<Area>& targets);

// Puts a mark near what was judged, or near the middle, where it covers least of the stage's things and choices.
void placeMark(Node& mark, Ref<Node> judged, const Node& stage);

}  // namespace app

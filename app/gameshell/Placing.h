// Where the hand and the marks stand, so that they hide nothing that the child needs to see.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

constexpr Vec fromFingertip = {16, -48};  // to the middle of the hand

// In world units. Its finger touches the lower right, clear of a digit or a picture.
Vec HandPlace(const Node& target, const Node& stage);
std::vector<Vec> HandPlaces(std::vector<Ref<Node>> targets, const Node& stage);  // in the order of reading

// Scenes are written for a screen of 1280 x 720. On another one a place on a key that keeps to the screen's edge, or on
// a joystick, has moved with it.
Vec OnThisScreen(Vec place, const Node& scene);

// Puts a mark near what was judged, or near the middle, where it covers least of the stage's things and choices.
void PlaceMark(Node& mark, Ref<Node> judged, const Node& stage);

}  // namespace app

// A car on a ring road that is driven against the clock's hands. It keeps to the road: a way that leads off it only
// shakes the car. These rules know no nodes.
#pragma once
#include <algorithm>
#include <cmath>
#include <optional>

#include "app/gameshell/OtherEx.h"

namespace app {

// Drive takes the wish of the moment and Pass lets time work on what is under way. Both take
// seconds, and a turn or bump begun by Drive ends only through Pass.
class RingRoadCar {
 public:
  static constexpr Vec startPlace = {-543, -277};
  // From rest, top speed takes one second; from top speed, the car stops in 0.3 seconds.
  static constexpr float topSpeed = 153.6f, acceleration = 153.6f, deceleration = 512;
  static constexpr int offRoad = -1;

  Vec place = startPlace;
  float angle = 0, speed = 0;
  Way lastCarDir = Way::Right;

  // From the lower left corner on: corners are even, the roads between them odd.
  int area() const {
    constexpr int areas[3][3] = {{0, 1, 2}, {7, offRoad, 3}, {6, 5, 4}};
    constexpr float cornerX = 490, cornerY = 215;
    // Each pair of comparisons adds up to 0, 1 or 2, for row and column. The start (-543, -277)
    // gives 0 and 0, area 0; (0, -277) gives column 1, the lower road.
    return areas[(place.y > -cornerY) + (place.y > cornerY)][(place.x > -cornerX) + (place.x > cornerX)];
  }
  bool isTurning() const { return turnLeft > 0; }
  bool isBumping() const { return bumpLeft > 0; }
  bool isSlowing() const { return slows; }
  // Swings along the bump's axis and dies away with the time left: the width is 6 at first and 0
  // at the end.
  Vec shake() const { return bumpAxis * (bumpWidth * bumpLeft * std::sin(bumpLeft * bumpRate)); }

  void BackToStart() {
    place = startPlace;
    // Clearing turnLeft matters, since a turn still running would pull the car back to its corner.
    angle = turnLeft = bumpLeft = 0;
    lastCarDir = Way::Right;
  }

  // What goes on by itself: slowing down, a turn, a bump.
  void Pass(float seconds) {
    if (slows) speed = std::max(0.f, speed - deceleration * seconds);
    bumpLeft = std::max(0.f, bumpLeft - seconds);
    if (!isTurning()) return;
    turnLeft = std::max(0.f, turnLeft - seconds);
    // Falls from 1 to 0. Halfway through a turn from 0 to 90 degrees it is 0.25, so the angle is
    // 67.5; at the end place and angle are exactly the corner's.
    const float toGo = 1 - eased(Ease::OutQuad, 1 - turnLeft / turnTime);
    place = corner.place + (turnedFrom - corner.place) * toGo;
    angle = corner.angle - turnSize * toGo;
  }

  void Drive(std::optional<Way> way, float seconds) {
    if (isBumping()) return;
    if (!way) {
      // The car keeps rolling while it slows, and goes on slowing until its present direction is
      // asked for again.
      slows = true;
    } else if (isTurning()) {
      return;
    } else if (way == lastCarDir) {
      slows = false;
      speed = std::min(topSpeed, speed + acceleration * seconds);
    } else {
      Steer(*way);
    }
    // Asked again because Steer may just have begun a turn or a bump, and neither goes with a step
    // forward.
    if (!isTurning() && !isBumping()) Move(seconds);
  }

 private:
  static constexpr float turnTime = 0.5f, bumpTime = 0.5f, bumpWidth = 12, bumpRate = 60;
  static constexpr Vec lowest = {-556, -277}, highest = {555, 280};
  static constexpr Vec directions[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};  // by Way
  struct Corner {
    float angle;
    Vec place;
  };
  static constexpr Corner corners[] = {{0, {-545, -277}}, {90, {551, -248}}, {180, {551, 278}}, {270, {-553, 261}}};
  enum Reaction { Accept, Ignore, Bump, Turn };

  static bool IsAcross(Way way) { return way == Way::Left || way == Way::Right; }
  // Takes angles as they stand, without wrapping; finished turns leave 0, 90, 180 or 270.
  bool Faces(float degrees) const { return std::abs(angle - degrees) < 1; }

  Reaction ReactionTo(Way way) const {
    const bool across = IsAcross(way);
    const auto acceptIf = [](bool fits) { return fits ? Accept : Bump; };
    // On the lower road, up or down shakes the car only if it last drove across; if it came down
    // the left road, the wish is passed over.
    const Reaction offLowerRoad = IsAcross(lastCarDir) ? Bump : Ignore;
    switch (area()) {
      case 0:
        if (way == Way::Right) return lastCarDir == Way::Left ? Accept : Turn;
        return across ? acceptIf(lastCarDir == Way::Right) : offLowerRoad;
      case 1: return across ? Accept : offLowerRoad;
      case 2:
        // The first Up at this corner turns the car; once it faces 90 degrees, Up is accepted as
        // its direction. The corners below work alike.
        if (way == Way::Up && !Faces(90)) return Turn;
        return acceptIf(way == Way::Right || across != Faces(90));
      case 4:
        if (way == Way::Left && Faces(90)) return Turn;
        return acceptIf(across != Faces(90));
      case 6:
        if (way == Way::Down) return Faces(270) ? Accept : Turn;
        return acceptIf(across == Faces(180));
      case 5: return acceptIf(across);
      case offRoad: return Ignore;
      default: return acceptIf(!across);
    }
  }

  void Steer(Way way) {
    const Reaction reaction = ReactionTo(way);
    // Only the lower left corner takes the new direction as the turn begins. Elsewhere lastCarDir
    // stays until the same way is asked for after the turn.
    if (reaction == Accept || (reaction == Turn && area() == 0)) lastCarDir = way;
    if (reaction == Bump) BumpAlong(way);
    if (reaction != Turn) return;
    // Only the even areas answer Turn, so halving gives 0 to 3.
    corner = corners[area() / 2];
    turnedFrom = place;
    // Takes the shorter way round: from 270 to 0 it is +90, not -270.
    turnSize = std::remainder(corner.angle - angle, 360.f);
    turnLeft = turnTime;
  }

  void BumpAlong(Way way) {
    bumpAxis = directions[int(way)];
    bumpLeft = bumpTime;
  }

  void Move(float seconds) {
    const Vec wanted = place + directions[int(lastCarDir)] * (speed * seconds);
    place = {std::clamp(wanted.x, lowest.x, highest.x), std::clamp(wanted.y, lowest.y, highest.y)};
    // At x = 550, a step of 15 to the right is cut off at 555 and shakes the car.
    if (place != wanted) BumpAlong(lastCarDir);
  }

  Corner corner = {};
  Vec turnedFrom, bumpAxis;
  float turnSize = 0, turnLeft = 0, bumpLeft = 0;
  bool slows = false;
};

}  // namespace app

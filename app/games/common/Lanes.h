// Something that keeps to one of a few lanes, and changes by one with each key or swipe, and towards a finger's tap.
// The scene has a steering{}.
//
//   node { "rocket", run = { Lanes = { places = { -240, -50, 140 } } } }        Ref<Lanes> rocket among the FIELDS
//   rocket->Put(1);
//   rocket->moved = [this] { Say("Whoosh"); };
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class Lanes : public Mechanic {
 public:
  std::vector<float> places;  // y of the lanes from the bottom up or, side by side, x from the left
  bool sideBySide = false;
  double secondsALane = 0.27;
  bool followsTap = false;  // to the lane that is tapped, however far it is, in the time of one
  FIELDS(Mechanic, places, sideBySide, secondsALane, followsTap)

  Handler<> moved;                  // a change has begun
  int lane() const { return now; }  // from 0; during a change, the new one
  int LaneAt(float place) const;    // that lies nearest to it
  void Put(int lane);               // at once
  void Move(int by);                // not beyond the outer lanes
  void Halt() { change.stop(); }    // where it is
  void update() override;

 private:
  int WayTo(Vec worldPlace) const;
  float& place() const { return sideBySide ? node().position.x : node().position.y; }
  int now = 0;
  Tween change;
};

}  // namespace app

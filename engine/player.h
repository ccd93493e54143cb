// A child that plays on virtual time: taps, drags and presses keys through the same events as the window, and
// reads what is on the screen. Tests and the robot use it.
#pragma once
#include <functional>

#include "engine/clock.h"
#include "engine/input.h"
#include "engine/world.h"

namespace eng {

class Player {
 public:
  explicit Player(World& world) : world_(world) {}
  static constexpr double frameLength = 1. / 60;
  std::function<void()> eachFrame;  // what the app does around a frame, when it does anything

  // How it taps, once it has looked at a new page: for one to three tenths of a second. A small child's finger lies
  // long on the glass, slips, taps twice, on and on, or together with the next one.
  // On keys that steer it is brisk.
  enum Hand : uint8_t { Sure, Brisk, Slow, Slipping, Twice, OnAndOn, TwoFingers } hand = Sure;
  int finger = 0;  // 0 is the mouse, 1 to 9 touch the screen

  void frame();
  void run(double seconds);
  bool until(double atMost, const std::function<bool()>& done);  // false: it did not come about in time

  // The node that shows this text or has this name or path, if a child can see it now; absent otherwise.
  Ref<Node> see(std::string_view what) const;
  bool tap(std::string_view what);  // false: nothing there can be touched
  void tap(Node& node);             // in its middle, whatever lies there
  void tapAt(Vec place);            // canvas units from the middle of the screen
  void drag(Vec from, Vec to, double seconds = 0.3);
  void drag(Node& from, Node& to, double seconds = 0.3);
  void press(Key key);

  std::string screen() const;            // the texts and controls that can be seen, one a line: for messages
  static Vec placeOf(const Node& node);  // the middle of its rectangle, in canvas units

 private:
  void look();
  double pressLasts();
  int presses = 0;
  World& world_;
};

}  // namespace eng

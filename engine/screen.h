// The window and what is drawn in it. Without one (tests, the robot) the app runs the same and can still be
// drawn to a file.
#pragma once
#include <string>

#include "engine/pictures.h"
#include "engine/world.h"

namespace eng {

struct Screen {
  // 1280 x 720 canvas units are always seen whole; wider or taller windows show more at the sides or above.
  // A width of 0 is for what suits the display. False: there is none.
  static bool open(const std::string& title, int w, int h, bool fullScreen = false);
  static void openHidden(int w = 1280, int h = 720);  // draws off screen; made on first use when nobody calls it
  static void close();
  static Vec size();     // of what is seen, in canvas units
  static Vec display();  // in pixels, as large as it can; size() where there is none

  // Handles what the window brings (fingers, mouse, wheel, keys, text, controllers, size), runs one frame, and
  // draws if anything has changed. False: the window was closed.
  static bool frame(World& world);
  static bool draw(World& world);                              // false: nothing has changed since the last time
  static bool save(World& world, const std::string& pngFile);  // what is on the screen now
  static bool save(Node& node, int w, int h, const std::string& pngFile);  // the node alone, in so many pixels
  static PictureHold capture(Node& node, std::string id);                  // the node and all below it, as a picture
  static inline Signal<> focused{nullptr};                                 // the window has come to the front
  static inline Signal<> left{nullptr};                                    // it has gone to the background
  static void grey(bool on);  // all without colours, as on a day of mourning
  // A page that nobody touches gets fewer pictures a second after a while. Games and films call this to keep all sixty.
  static void keepLively();
  static void redraw();  // the next draw happens in any case
};

}  // namespace eng

// For a frame in which something is put together that nobody should see half made.
#pragma once
#include "engine/clock.h"

namespace eng {

struct LastPicture {
  static void keep() { keptIn = Time::frame; }  // the window goes on showing it, for this frame only
  static void release() { keptIn = never; }
  static bool isKept() { return keptIn == Time::frame; }

 private:
  static constexpr long never = -1;
  static inline long keptIn = never;
};

}  // namespace eng

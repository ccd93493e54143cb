// Things that follow the wall clock, such as a film that is decoded. While one exists, whoever runs the app on virtual
// time must not run ahead of it.
#pragma once

namespace app {

class RealTime {
 public:
  RealTime() { ++holders; }
  ~RealTime() { --holders; }
  RealTime(const RealTime&) = delete;
  static bool IsNeeded() { return holders > 0; }

 private:
  static inline int holders = 0;
};

}  // namespace app

// What the app costs, and how that compares with its goals.
#pragma once
#include <chrono>
#include <string>
#include <vector>

namespace eng {

class World;

struct Measure {
  static double memory();               // megabytes, with a fair part of what is shared with other programs
  static double memoryOf(int process);  // the same of another program
  static double ownMemory();            // without that part, which changes as those programs come and go
  static double pictures();             // the megabytes of it that are decoded pictures
  static double processor();            // seconds of work so far, of all threads
  static double thread();               // of the one that asks
  // How much it would take to draw all of the screen now, counted in pixels. Far quicker than drawing it.
  static double drawingWork(World& world);
};

class Stopwatch {
 public:
  double seconds() const { return std::chrono::duration<double>(Clock::now() - begun_).count(); }

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point begun_ = Clock::now();
};

struct Figure {
  std::string what;
  double ours, goal;
  std::string unit;
  bool moreIsBetter = false;
  std::string whose = {};  // where it is the worst of many
  bool good() const { return moreIsBetter ? ours >= goal : ours <= goal; }
};
std::string table(const std::vector<Figure>& figures);  // what | ours | goal, and whose; marks what misses its goal

}  // namespace eng

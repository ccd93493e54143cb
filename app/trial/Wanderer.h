// A child that taps and presses at random through the whole app, day after day, while the service fails now and then.
// It prefers what it has tried least, so it gets everywhere; a parent beside it mostly answers the lock.
#pragma once
#include <map>
#include <random>
#include <set>

#include "app/core/Driver.h"

namespace app {

class Wanderer {
 public:
  Wanderer(Driver& robot, uint64_t seed) : robot_(robot), chance_(seed) {}

  // For so many seconds of the app's time. Returns what went wrong: an error, a dead end, or growing memory; or "".
  std::string roam(double seconds);
  std::string report() const;  // where it has been

 private:
  void move();
  void tapSomething();
  void mindService();
  void mindDays();
  void mindWay();
  void mindMemory() const;
  void perform(const std::string& line);
  bool chanceOf(double part) { return between(0, 1) < part; }
  double between(double least, double most) { return std::uniform_real_distribution(least, most)(chance_); }
  Vec anyPlace() { return {float(between(-630, 630)), float(between(-350, 350))}; }

  Driver& robot_;
  std::mt19937_64 chance_;  // its own, so that it takes no draw from the games
  double time_ = 0;         // since it began, over all restarts
  double nextFault_ = 120, nextDay_ = 0, lastOnMap_ = 0;
  enum { Healthy, Failing, Recovering } service_ = Healthy;
  std::map<std::string, int> tried_;  // how often each control of each page
  std::set<std::string> pages_;
  std::vector<double> memory_;  // at each visit to the map
  std::vector<std::string> trail_;
};

}  // namespace app

// A child that taps and presses at random through the whole app, day after day, while the service fails now and then.
// It prefers what it has tried least, so it gets everywhere; a parent beside it mostly answers the lock. Chance alone
// would not get far in the course, so a member is credited with a unit each day, and is now and then sent from the map
// into a game that it has not seen. After a while away from the map it looks for the way back, and must find it.
//
// Ten hours take minutes: it draws each page when it first comes there, and otherwise in glances and short spells; and
// only some of its films are decoded.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <random>
#include <set>

#include "app/core/Driver.h"
#include "app/ui/ScriptedFilm_test.h"

namespace app {

class Wanderer {
 public:
  Wanderer(Driver& robot, uint64_t seed, double seconds);  // for so long, by the app's time
  ~Wanderer();

  std::string roam();          // returns what went wrong: errors, dead ends, or growing memory; or ""
  std::string report() const;  // where it has been

 private:
  void move();
  void goBack();
  void tapSomething();
  bool isAbsorbed() const { return time_ < absorbedUntil_; }  // in a game, which it does not want to leave
  bool isEarly() const { return time_ < length_ / 3; }
  bool staysGuest() const;  // for so long nobody pays, so that it sees what a guest sees
  bool isTiredOfGame() const;
  bool isHomesick() const;  // it looks for the way back to the map
  void hurry();
  void restart();
  void mindService();
  void mindDays();
  void mindWay();
  void mindGame(const std::string& page, const std::string& game);
  void mindCourse();
  void mindScreen();
  void mindFilms();
  void mindMemory();
  void judgeMemory();
  void perform(const std::string& line);
  void complain(const std::string& what);
  bool chanceOf(double part) { return between(0, 1) < part; }
  double between(double least, double most) { return std::uniform_real_distribution(least, most)(chance_); }
  Vec anyPlace() { return {float(between(-630, 630)), float(between(-350, 350))}; }

  Driver& robot_;
  std::mt19937_64 chance_;  // its own, so that it takes no draw from the games
  const double length_;
  const std::function<void()> usualPace_;
  double time_ = 0;  // since it began, over all restarts
  double nextFault_ = 120, nextDay_ = 0, nextSpell_ = 60, nextRealFilm_ = 0, nextWeighing_ = 0;
  double lastOnMap_ = 0, absorbedUntil_ = 0;
  double outing_ = 60;  // for so long it likes to be away from the map
  enum { Healthy, Failing, Recovering } service_ = Healthy;
  bool isRestartDue_ = false, isUnitDue_ = false, wasMember_ = false;
  int restarts_ = 0, faults_ = 0, pictures_ = 0, films_ = 0, realFilms_ = 0;
  std::optional<ScriptedFilms> scripted_;
  std::string here_;             // the page on top, or the game that it runs
  std::string game_, gamePage_;  // the last one since it left the map, and the page that ran it
  int movesHere_ = 0;            // since it came there
  std::map<size_t, int> tried_;  // how often each control of each page, by the hash of its name
  std::set<std::string> pages_, games_, drawn_;
  std::vector<std::string> errands_;  // games to be sent into
  std::array<double, 4> leastHeap_;   // on the map, in each quarter of its time; megabytes
  std::vector<std::string> trail_, complaints_;
};

}  // namespace app

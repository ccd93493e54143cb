// What the tests over all games share.
#pragma once
#include "app/gameshell/Child.h"
#include "app/gameshell/Recording_test.h"
#include "app/trial/Everything.h"
#include "engine/measure.h"
#include "engine/screen.h"

namespace app::everyGame {

inline uint64_t seed() { return getenv("SEED") ? std::stoull(getenv("SEED")) : 1; }

// Finds a game's busiest moment. Ten times a second it counts the pixels that the screen would take; whenever they are
// more than ever, and every ten seconds, it times the frame with all of the screen drawn.
class Pace {
 public:
  explicit Pace(std::string game) : game(std::move(game)) {}
  ~Pace() {
    if (isWanted)
      std::printf("pace %s: %.1f ms a picture at its slowest, %.1f MB of pictures\n", game.c_str(), slowest * 1000,
                  pictures);
  }
  void eachFrame(World& world) {
    if (!isWanted) return;
    rules = std::min(rules, Measure::thread() - frameBegun);
    if (frames == 0) Screen::draw(world);  // opens the screen
    if (++frames % countedEvery == 0) look(world);
    frameBegun = Measure::thread();
  }

 private:
  static constexpr int countedEvery = 6, timedEvery = 600;  // frames

  void look(World& world) {
    constexpr double clearlyMore = 1.03;
    const double work = Measure::drawingWork(world);
    pictures = std::max(pictures, Measure::pictures());
    const bool isBusiest = work > mostWork * clearlyMore;
    if (isBusiest) mostWork = work;
    if (isBusiest || frames % timedEvery == 0) timeFrame(world);
    rules = HUGE_VAL;
  }
  void timeFrame(World& world) {  // the quickest of a few tries, for other programs take their turns, too
    constexpr int mostTries = 5;
    double quickest = HUGE_VAL;
    for (int tries = 0; tries < mostTries && quickest > slowest; ++tries) {
      const Stopwatch watch;
      Screen::redraw();
      Screen::draw(world);
      quickest = std::min(quickest, rules + watch.seconds());
    }
    slowest = std::max(slowest, quickest);
  }

  const std::string game;
  const bool isWanted = getenv("PACE");
  int frames = 0;
  double frameBegun = 0;    // by the work done: between frames the robot sleeps while the service is asked
  double rules = HUGE_VAL;  // seconds of a frame without drawing; the least of late, as the player thinks in some
  double mostWork = 0, slowest = 0, pictures = 0;
};

#define FOR_GAMES(Suite, firstUnit, lastUnit)                                                \
  GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(Suite);                                      \
  INSTANTIATE_TEST_SUITE_P(Every, Suite, testing::ValuesIn(builtGames(firstUnit, lastUnit)), \
                           [](auto& info) { return info.param; })

}  // namespace app::everyGame

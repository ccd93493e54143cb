// What the tests over all games share.
#pragma once
#include "app/gameshell/Child.h"
#include "app/trial/Everything.h"
#include "engine/measure.h"
#include "engine/screen.h"

namespace app::everyGame {

inline uint64_t seed() { return getenv("SEED") ? std::stoull(getenv("SEED")) : 1; }

// Every few seconds it runs a few frames in a row and draws each of them whole, and tells the slowest of these moments.
// The first frames of each also load what the game has shown meanwhile, so the quickest one stands for it.
class Pace {
 public:
  explicit Pace(std::string game) : game(std::move(game)) {}
  ~Pace() {
    if (isWanted)
      std::printf("pace %s: %.1f ms a picture at its slowest, %.0f MB\n", game.c_str(), slowest * 1000, memory);
  }
  void eachFrame(World& world) {
    constexpr int period = 200, inARow = 4;  // frames
    const int place = frames++ % period;
    if (!isWanted || place >= inARow) return;
    Screen::redraw();
    Screen::draw(world);
    const double length = std::exchange(sinceLast, {}).seconds();
    quickest = place == 0 ? length : std::min(quickest, length);
    if (place < inARow - 1) return;
    slowest = std::max(slowest, quickest);
    memory = std::max(memory, Measure::memory());
  }

 private:
  const std::string game;
  const bool isWanted = getenv("PACE");
  int frames = 0;
  Stopwatch sinceLast;
  double quickest = 0, slowest = 0, memory = 0;
};

#define FOR_GAMES(Suite, firstUnit, lastUnit)                                                \
  GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(Suite);                                      \
  INSTANTIATE_TEST_SUITE_P(Every, Suite, testing::ValuesIn(builtGames(firstUnit, lastUnit)), \
                           [](auto& info) { return info.param; })

}  // namespace app::everyGame

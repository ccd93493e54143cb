// What comes along in a run, one item after the other. Plain rules, without nodes.
#pragma once
#include <cmath>

#include "engine/random.h"

namespace app {

class RunnerCourse {
 public:
  enum Item { Rock, Hive, LowKey, HighKey };
  static constexpr double jumpTime = 1.8, clearEnd = 5;  // seconds; nothing comes in the last ones

  static bool HasRoom(double timeLeft) { return timeLeft > clearEnd + slack / 2; }

  // Every run holds the three keys that pass it, and no row of jumps that is too close to be made.
  Item Next(double timeLeft, double interval) {
    const int afterThis = int((timeLeft - clearEnd - slack) / interval);
    Item item = Item(eng::Random::between(Rock, LowKey));
    if (item == LowKey && currentBornKeyCount >= bornKeyCount) item = Rock;
    else if (item != LowKey && currentBornCount > 3 && currentBornKeyCount < bornKeyCount) item = ForcedKey();
    if (currentBornKeyCount + afterThis < keysNeeded) item = LowKey;
    currentBornKeyCount += item == LowKey;
    ++currentBornCount;

    const bool needsRest = interval < jumpTime + slack && jumpsInRow == mostJumps;
    if (item == Rock && needsRest) item = Hive;
    if (item == LowKey && !needsRest) item = Item(eng::Random::between(LowKey, HighKey));
    jumpsInRow = item == Rock || item == HighKey ? jumpsInRow + 1 : 0;
    return item;
  }

 private:
  static constexpr int bornKeyCount = 4, keysNeeded = 3, mostJumps = 3;
  static constexpr double slack = 0.1;  // seconds that slow frames may cost

  Item ForcedKey() {
    currentBornCount = 0;
    return LowKey;
  }
  int currentBornKeyCount = 0, currentBornCount = 0, jumpsInRow = 0;
};

}  // namespace app

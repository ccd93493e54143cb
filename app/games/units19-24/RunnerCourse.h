// What comes along in a run, one item after the other. Plain rules, without nodes.
#pragma once
#include <cmath>

#include "engine/random.h"

namespace app {

class RunnerCourse {
 public:
  enum Item { Rock, Hive, LowKey, HighKey };
  static constexpr double clearEnd = 5;  // the last seconds, in which nothing comes

  static bool HasRoom(double timeLeft) { return timeLeft > clearEnd + slack / 2; }

  // A rock, a hive or a key, evenly; but every run holds the three keys that pass it.
  Item Next(double timeLeft, double interval) {
    const int afterThis = int((timeLeft - clearEnd - slack) / interval);
    Item item = Item(eng::Random::between(Rock, LowKey));
    if (item == LowKey && currentBornKeyCount >= bornKeyCount) item = Rock;
    else if (item != LowKey && currentBornCount > 3 && currentBornKeyCount < bornKeyCount) item = ForcedKey();
    if (currentBornKeyCount + afterThis < keysNeeded) item = LowKey;
    currentBornKeyCount += item == LowKey;
    ++currentBornCount;
    return item == LowKey ? Item(eng::Random::between(LowKey, HighKey)) : item;
  }

 private:
  static constexpr int bornKeyCount = 4, keysNeeded = 3;
  static constexpr double slack = 0.1;  // seconds that slow frames may cost

  Item ForcedKey() {
    currentBornCount = 0;
    return LowKey;
  }
  int currentBornKeyCount = 0, currentBornCount = 0;
};

}  // namespace app

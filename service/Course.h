// How the service and the app alike count the course: unit 3, level 2 is stage 12.
#pragma once

namespace app {

constexpr int levelsOfAUnit = 5;

// That a battle can ask of one level.
constexpr int roundsOfALevel(int unit) {
  constexpr int firstLongUnit = 37, rounds = 3, longRounds = 10;
  return unit < firstLongUnit ? rounds : longRounds;
}

}  // namespace app

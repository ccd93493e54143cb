#pragma once
#include "engine/random.h"

namespace app {

inline float randomReal(float least, float most) {  // both included
  constexpr int steps = 100000;
  return least + (most - least) * float(eng::Random::between(0, steps)) / steps;
}

constexpr double beat = 1.0 / 30;  // what happens bit by bit keeps this pace, however fast pictures are drawn

}  // namespace app

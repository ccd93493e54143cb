// Three numbers joined by plus or minus, and results to choose from. It knows no nodes.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/lists.h"
#include "engine/random.h"

namespace app {
using namespace eng;

struct ChainSum {
  int a, b, c;  // what is taken away is below 0
  int result() const { return a + b + c; }

  // Set 1 adds up to about 20, set 2 takes away from less than 30, any other does both below 50.
  static ChainSum CreateQuestion(int set) {
    if (set == 1) {
      const int a = Random::between(1, 19), b = Random::between(1, 19 - a);
      return {a, b, Random::between(1, 19 - a - b)};
    }
    if (set == 2) {
      const int a = Random::between(2, 29);  // from 1, two numbers cannot be taken
      const int b = Random::between(1, a - 1);
      return {a, -b, -Random::between(1, a - b - 1)};
    }
    const int a = Random::between(1, 49);
    if (a % 2 == 1) {
      const int b = Random::between(1, a - 1);
      return {a, -b, Random::between(1, 49 - (a - b))};
    }
    const int b = Random::between(1, 49 - a);
    return {a, b, -Random::between(1, a + b - 1)};
  }

  std::vector<int> createAnswer(size_t count) const {  // the result and others near it, in random order
    std::vector<int> options = {result()};
    while (options.size() < count) {
      const int other = Random::between(std::max(result() - 10, 0), result() + 9);
      if (!isAmong(options, other)) options.push_back(other);
    }
    std::swap(options.front(), Random::pick(options));
    return options;
  }
};

}  // namespace app

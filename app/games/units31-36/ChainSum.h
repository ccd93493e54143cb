// Three numbers joined by plus or minus, and results to choose from. It knows no nodes.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/random.h"

namespace app {

struct ChainSum {
  int a, b, c;  // what is taken away is below 0
  int result() const { return a + b + c; }

  // Set 1 adds up to about 20, set 2 takes away from less than 30, any other does both below 50.
  static ChainSum CreateQuestion(int set) {
    if (set == 1) {
      const int a = Draw(1, 20), b = Draw(1, 20 - a);
      return {a, b, Draw(1, 20 - a - b)};
    }
    if (set == 2) {
      const int a = Draw(3, 30), b = Draw(1, a);  // from less than 3, two numbers cannot be taken
      return {a, -b, -Draw(1, a - b)};
    }
    const int a = Draw(1, 50);
    if (a % 2 == 1) {
      const int b = Draw(1, a);
      return {a, -b, Draw(1, 50 - (a - b))};
    }
    const int b = Draw(1, 50 - a);
    return {a, b, -Draw(1, a + b)};
  }

  std::vector<int> createAnswer(size_t count) const {  // the result and others near it, in random order
    std::vector<int> options = {result()};
    while (options.size() < count) {
      const int other = Draw(std::max(result() - 10, 0), result() + 10);
      if (std::ranges::count(options, other) == 0) options.push_back(other);
    }
    std::swap(options.front(), eng::Random::pick(options));
    return options;
  }

 private:
  static int Draw(int least, int below) { return eng::Random::between(least, std::max(least, below - 1)); }
};

}  // namespace app

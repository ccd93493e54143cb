// A row that is mixed by five swaps of two different things never lies in its order, for their number is odd.
#pragma once
#include <utility>
#include <vector>

#include "engine/random.h"

namespace app {

template <class T> void mixBySwaps(std::vector<T>& row) {
  constexpr int swaps = 5;
  for (int i = 0; i < swaps; ++i) {
    const std::vector<int> pair = eng::Random::distinct(2, 0, int(row.size()) - 1);
    std::swap(row[size_t(pair[0])], row[size_t(pair[1])]);
  }
}

}  // namespace app

// Rows that are mixed by swaps. Five of two different things never leave a row in its order, for their number is odd;
// five that may also swap a thing with itself leave much of a long row where it lay.
#pragma once
#include <utility>
#include <vector>

#include "engine/random.h"

namespace app {

template <class T> void mixLoosely(std::vector<T>& row, size_t swaps = 5) {
  for (size_t i = 0; i < swaps; ++i) std::swap(eng::Random::pick(row), eng::Random::pick(row));
}

template <class T> void mixBySwaps(std::vector<T>& row) {
  constexpr int swaps = 5;
  for (int i = 0; i < swaps; ++i) {
    const std::vector<int> pair = eng::Random::distinct(2, 0, int(row.size()) - 1);
    std::swap(row[size_t(pair[0])], row[size_t(pair[1])]);
  }
}

}  // namespace app

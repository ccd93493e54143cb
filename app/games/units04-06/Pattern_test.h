// How a player goes on with a row that repeats itself.
#pragma once
#include <string>
#include <vector>

namespace app {

// What belongs at that place. The row begins with its whole pattern; a gap is an empty text.
inline std::string patternAt(const std::vector<std::string>& row, size_t place) {
  for (size_t period = 1;; ++period) {
    bool repeats = true;
    for (size_t i = period; i < row.size(); ++i) repeats = repeats && (row[i].empty() || row[i] == row[i % period]);
    if (repeats) return row[place % period];
  }
}

}  // namespace app

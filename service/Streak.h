// How the service and the app alike count matches in a row: wins upwards from 1, losses downwards from -1.
#pragma once
#include <algorithm>

namespace app {

inline int streakAfter(int streak, bool isWon) { return isWon ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1; }

}  // namespace app

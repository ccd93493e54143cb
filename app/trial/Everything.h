// All that was built and packed, for whoever goes through everything.
#pragma once
#include <string>
#include <vector>

namespace app {

constexpr int lastLessonUnit = 400, lastChallengeUnit = 600, lastUnit = 699;

std::vector<std::string> builtGames(int firstUnit, int lastUnit);  // "T1L1", ...
std::vector<std::string> allScreens();                             // "ShopPanel", ...
std::vector<std::string> packedScreens();                          // those that can be opened by name

}  // namespace app

// What the servers call a level: "QB1009900012" is unit 3, level 2. Neither number is bound to the course, for
// challenges and games that stand alone have units of their own.
#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

#include "service/Course.h"

namespace app {

struct StageUtility {
  static std::string GetGameCode(int unit, int level) {
    constexpr size_t digits = 4;
    const std::string grade = std::to_string((int64_t(unit) - 1) * levelsOfAUnit + level);
    return "QB100990" + std::string(digits - std::min(grade.size(), digits), '0') + grade;
  }
};

}  // namespace app

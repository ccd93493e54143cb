// A grade counts the levels of the course: unit 3, level 2 is grade 12. Scores, prizes and game codes go by it.
#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "app/core/Log.h"
#include "engine/random.h"
#include "service/Course.h"

namespace app {

struct GradeTool {
  static constexpr int levels = levelsOfAUnit;
  static inline int (*maxOpenUnit)() = [] { return 42; };  // the course's stage manager takes it over
  static int ToGradeFromUnitAndLevel(int unit, int level) {
    return (std::max(unit, 1) - 1) * levels + (level < 1 || level > levels ? 1 : level);
  }
  static int ToGameGrade(int unit, int level) { return ToGradeFromUnitAndLevel(unit, level); }
  static int ToUnitByGrade(int grade) { return (std::max(grade, 1) - 1) / levels + 1; }
  static int ToLevelByGrade(int grade) { return grade < 1 ? 0 : (grade - 1) % levels + 1; }

  static std::string ToGameName(int unit, int level) {
    return "T" + std::to_string(unit) + "L" + std::to_string(level);
  }
  static std::string ToGameCode(const std::string& grade);  // "23": "QB1009900023"
  static int ToGameGrade(std::string gameCode);             // 0 when it is none
};

struct RandomTool {
  // Different elements in random order; empty when there are not so many.
  template <class T> static std::vector<T> GetRandomRange(std::vector<T> from, int getCount) {
    const size_t count = size_t(std::max(getCount, 1));
    if (from.size() < count) {
      Log::Error(from.empty() ? "GetRandomRange：随机容器为空，出错！" : "GetRandomRange：随机数值溢出，出错！");
      return {};
    }
    Random::shuffle(from);
    from.resize(count);
    return from;
  }
};

}  // namespace app

// A month of the calendar. Seasons and rankings each last one.
#pragma once
#include <cstdlib>
#include <string>

#include "service/Call.h"

namespace app::service {

inline constexpr int monthsInYear = 12;

struct Month {
  int months;  // since the year 0

  static Month now(Call& call) {
    return {std::atoi(call.time("%Y").c_str()) * monthsInYear + std::atoi(call.time("%m").c_str()) - 1};
  }
  Month before(int count = 1) const { return {months - count}; }
  Month next() const { return {months + 1}; }
  int inYear() const { return months % monthsInYear + 1; }
  int countedFrom(int year) const { return months - year * monthsInYear + 1; }  // its January is 1
  std::string name() const {                                                    // "2026-03"
    return std::to_string(months / monthsInYear) + (inYear() < 10 ? "-0" : "-") + std::to_string(inYear());
  }
};

}  // namespace app::service

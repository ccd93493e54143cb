// A day of the calendar, as profiles hold it: "2016-3-7".
#pragma once
#include <optional>
#include <string>

#include "app/core/DateTime.h"

namespace app {

struct Birthday {
  int year = 0, month = 0, day = 0;

  static Birthday Of(DateTime date) {
    // The parts go through text: "03" becomes 3.
    return {std::stoi(date.Text("%Y")), std::stoi(date.Text("%m")), std::stoi(date.Text("%d"))};
  }
  static Birthday Today() { return Of(DateTime::Now()); }
  static std::optional<Birthday> Read(const std::string& text) {
    DateTime date;
    return DateTime::Parse(text, date) ? std::optional(Of(date)) : std::nullopt;
  }

  std::string Stored() const { return std::to_string(year) + "-" + std::to_string(month) + "-" + std::to_string(day); }
  std::string YearAndMonth() const { return std::to_string(year) + "年" + std::to_string(month) + "月"; }
  // For a child of 2016-3-7 this gives 7 on 2024-2-28 and already 8 on 2024-3-1, as only the month
  // is compared.
  int AgeOn(Birthday today) const { return today.year - year - (today.month < month); }  // the day does not count
  // Compares the fields as declared, so year, month, day must keep this order for earlier days to
  // be smaller.
  auto operator<=>(const Birthday&) const = default;
};

}  // namespace app

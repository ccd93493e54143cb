#include "engine/measure.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "engine/files.h"

namespace eng {

static double megabytes(const std::string& kind) {
  std::string text;
  Files::read("/proc/self/smaps_rollup", text);
  const size_t at = text.find("\n" + kind + ":");
  return at == text.npos ? 0 : atof(text.c_str() + at + kind.size() + 2) / 1024;
}
double Measure::memory() { return megabytes("Pss"); }
double Measure::ownMemory() { return megabytes("Private_Dirty"); }
double Measure::processor() {
  timespec used{};
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &used);
  return double(used.tv_sec) + double(used.tv_nsec) / 1e9;
}

static std::string amount(double value, const std::string& unit) {
  char digits[32];
  snprintf(digits, sizeof digits, value < 999.5 ? "%.3g" : "%.0f", value);
  return digits + (" " + unit);
}
std::string table(const std::vector<Figure>& figures) {
  using Row = std::array<std::string, 3>;
  std::vector<Row> rows = {{"what", "ours", "goal"}};
  for (const Figure& figure : figures)
    rows.push_back({figure.what + (figure.whose.empty() ? "" : " (" + figure.whose + ")"),
                    amount(figure.ours, figure.unit), amount(figure.goal, figure.unit)});
  size_t width[3] = {};
  for (const Row& row : rows)
    for (size_t i = 0; i < 3; ++i) width[i] = std::max(width[i], row[i].size());

  std::string text;
  for (size_t i = 0; i < rows.size(); ++i) {
    const auto& [what, ours, goal] = rows[i];
    text += what + std::string(width[0] - what.size(), ' ') + " | " + std::string(width[1] - ours.size(), ' ') + ours +
            " | " + std::string(width[2] - goal.size(), ' ') + goal;
    text += i > 0 && !figures[i - 1].good() ? "  missed\n" : "\n";
  }
  return text;
}

}  // namespace eng

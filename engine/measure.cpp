#include "engine/measure.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "engine/draw.h"
#include "engine/files.h"
#include "engine/world.h"

namespace eng {

static double megabytes(const std::string& kind, const std::string& process = "self") {
  std::string text;
  Files::read("/proc/" + process + "/smaps_rollup", text);
  const size_t at = text.find("\n" + kind + ":");
  return at == text.npos ? 0 : atof(text.c_str() + at + kind.size() + 2) / 1024;
}
double Measure::memory() { return megabytes("Pss"); }
double Measure::memoryOf(int process) { return megabytes("Pss", std::to_string(process)); }
double Measure::ownMemory() { return megabytes("Private_Dirty"); }
double Measure::pictures() { return double(StoredPicture::decodedBytes()) / (1 << 20); }

static double secondsOf(clockid_t clock) {
  timespec used{};
  clock_gettime(clock, &used);
  return double(used.tv_sec) + double(used.tv_nsec) / 1e9;
}
double Measure::processor() { return secondsOf(CLOCK_PROCESS_CPUTIME_ID); }
double Measure::thread() { return secondsOf(CLOCK_THREAD_CPUTIME_ID); }

static double pixelsOf(const DrawList& list, const DrawCommand& command) {
  constexpr double forEachTriangle = 100;  // what setting it up takes, in pixels
  const Box& clip = command.clip;
  if (command.kind != DrawCommand::Draw) return double(clip.w) * clip.h;
  const auto corner = [&](int number) {
    const SDL_FPoint at = list.vertices[size_t(command.vertex + list.indices[size_t(command.index + number)])].position;
    return Vec{std::clamp(at.x, float(clip.x), float(clip.x + clip.w)),
               std::clamp(at.y, float(clip.y), float(clip.y + clip.h))};
  };
  double pixels = 0;
  for (int first = 0; first + 2 < command.indices; first += 3) {
    const Vec one = corner(first + 1) - corner(first), other = corner(first + 2) - corner(first);
    pixels += forEachTriangle + std::abs(one.x * other.y - one.y * other.x) / 2;
  }
  return pixels;
}
double Measure::drawingWork(World& world) {
  constexpr double unmixed = 0.25;  // a pixel that is not mixed of four of a picture's takes so much of the time
  DrawList list;
  world.canvas().fit();
  drawTree(world.canvas(), currentView(), list);
  StoredPicture::frameDone();
  double work = 0;
  for (const DrawCommand& command : list.commands)
    work += pixelsOf(list, command) * (command.texture.handle && !command.exact ? 1 : unmixed);
  return work;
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

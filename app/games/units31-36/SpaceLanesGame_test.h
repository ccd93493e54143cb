// A pilot who sees how fast things grow, and thinks a second ahead in steps of a tenth.
#pragma once
#include <optional>

#include "app/gameshell/Child.h"

namespace app {

struct DepthPilot {
  static constexpr float step = 0.1f, shipY = -230;
  struct Course {  // the ship glides to its lane within a second, ever slower
    int lane = 0;  // -1 to 1
    float from = 0, since = 1;
    float xAfter(float time) const {
      const float rest = 1 - std::min(1.f, since + time);
      return float(300 * lane) + (from - float(300 * lane)) * rest * rest;
    }
    Course turned(int by) const { return by == 0 ? *this : Course{lane + by, xAfter(0), 0}; }
  };
  struct Thing {
    Vec place;
    float radius;
  };
  Course course;
  double courseAt = 0;
  std::vector<Thing> things;
  float growth = 1;  // in a second all is e to this power times as far out

  bool isClear(const Course& on, float now, float margin) const {
    for (float time = 0; time < step; time += step / 5) {
      const float times = std::exp(growth * (now + time));
      for (const auto& [place, radius] : things) {
        const Vec way = place * times - Vec{on.xAfter(time), shipY};
        if (place.y * times > 2 * shipY && squaredLength(way) < std::pow(37 + 8 + radius * times + margin, 2.f))
          return false;
      }
    }
    return true;
  }
  // The first of some moves that keep the ship clear: as few as may be, and at most so many.
  std::optional<int> firstMove(const Course& on, float now, int moves, float margin) const {
    if (now > 0.75f) return 0;
    for (const int by : {0, on.lane > 0 ? -1 : 1, on.lane > 0 ? 1 : -1}) {
      Course next = on.turned(by);
      if ((by != 0 && moves == 0) || std::abs(next.lane) > 1 || !isClear(next, now, margin)) continue;
      next.since += step;
      if (firstMove(next, now + step, moves - (by != 0), margin)) return by;
    }
    return {};
  }
  int bestMove() const {
    for (const float margin : {40.f, 14.f, 4.f, -6.f})
      for (const int moves : {0, 1, 2, 8})
        if (const std::optional<int> by = firstMove(course, 0, moves, margin)) return *by;
    return 0;
  }

  void look(Child& child) {
    const Node& sky = child.node("zhangAiParent");
    const Ref<Node> watched = sky.children().size() > 2 ? sky.children()[2] : nullptr;
    const float before = watched ? watched->position.y : 0;
    child.player.frame();
    if (watched && before != 0) growth = std::log(watched->position.y / before) / float(Player::frameLength);
    things.clear();
    for (const Node* thing : sky.children())
      if (thing->position.y < 0) things.push_back({thing->position, 0.31f * thing->size.x * (thing->scale.x - 0.05f)});
    course.since += float(Time::now - std::exchange(courseAt, Time::now));
  }
};

inline void flyIntoTheDepth(Child& child) {
  DepthPilot& pilot = child.memory<DepthPilot>();
  const Node& ship = child.node("feiChuan");
  if (ship.position.y != DepthPilot::shipY || !child.rightly()) {  // without a move the middle lane is soon hit
    pilot = {};
    return child.wait(0.1);
  }
  const double began = Time::now;
  pilot.look(child);
  if (const int by = pilot.bestMove(); by != 0) {
    child.beforeInput();
    if (child.byRemote) child.player.press(by < 0 ? Key::Left : Key::Right);
    else child.player.drag({}, {float(160 * by), 0}, 0.03);
    pilot.course = pilot.course.turned(by);
  }
  while (Time::now - began < DepthPilot::step - 0.005 && Time::scale > 0) child.player.frame();
}

}  // namespace app

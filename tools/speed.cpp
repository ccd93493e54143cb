// Frames a second without drawing, and records a second.
#include <chrono>
#include <cstdio>

#include "engine/anim.h"
#include "engine/input.h"
#include "engine/tween.h"
#include "engine/ui.h"
#include "engine/world.h"

using namespace eng;

struct Mover : Component {
  void update() override { node().rotation.z += float(Time::delta) * 90; }
  Routine wander() {
    for (;;) co_await tween(node(), 0.5).moveBy({10, 0}).yoyo();
  }
  void start() override { wander(); }
};

template <class F> static void measure(const char* what, const char* unit, int times, F f) {
  const auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < times; ++i) f();
  const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
  printf("%s: %.0f %s a second\n", what, times / took.count(), unit);
}

struct Row {
  std::string name;
  int rank = 0, score = 0;
  bool own = false;
  std::vector<int> stars;
  FIELDS(Record, name, rank, score, own, stars)
};

int main() {
  for (const bool all : {false, true}) {
    World world;
    Value clips;
    parseJson(R"({"daiji": {"loop": true, "y": [0,0, 1,8, 2,0]}})", clips);
    for (int i = 0; i < 1000; ++i) {
      Node& node = world.canvas().add("n" + std::to_string(i));
      node.size = {10, 10};
      node.solid = true;
      node.add<Picture>();
      if (!all) continue;
      node.add<Mover>();
      node.add<Anim>().clips = clips;
      node.anim().play("daiji", Loop);
    }
    measure(all ? "1000 objects, each with a routine, a tween, an update and a clip" : "1000 pictures at rest",
            "frames", 2000, [&] { world.frame(1. / 60); });
  }
  std::vector<Row> rows(1000, {"somebody", 7, 100, true, {1, 2, 3}});
  struct Reply {
    std::vector<Row> data;
    FIELDS(Record, data)
  } reply{rows};
  Reply back;
  const std::string text = toJson(reply);
  measure("reading replies of 1000 records", "replies", 200, [&] { fromJson(back, text); });
  measure("writing them", "replies", 200, [&] { toJson(reply); });
  return back.data.size() != 1000;
}

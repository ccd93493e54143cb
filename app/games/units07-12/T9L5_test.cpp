#include "app/gameshell/Child.h"

namespace app {
namespace {

struct Seen {   // a lane's shape
  float ahead;  // of the plane; below 0 it has passed
  bool fits;    // what the strip shows now, and once the shape that flies there has come
};
using Sky = std::array<Seen, 3>;  // from the top

std::string shownOnStrip(Child& child, int place) {
  const Child::Nodes left = Child::shown(child.node("objClip"));
  return place < int(left.size()) ? Child::picture(*left[size_t(place)]) : "";
}
Sky look(Child& child) {
  std::array<Node*, 3> shapes;
  for (size_t lane = 0; lane < shapes.size(); ++lane) shapes[lane] = &child.node("shape" + std::to_string(lane));
  const auto fliesOff = [](const Node* shape) { return shape->scale.x < 1; };
  const std::string now = shownOnStrip(child, 0), then = shownOnStrip(child, std::ranges::any_of(shapes, fliesOff));
  Sky sky;
  for (size_t lane = 0; lane < sky.size(); ++lane) {
    const Node& shape = *shapes[lane];
    const float ahead = -(shape.parent()->position.x + shape.position.x);
    const std::string picture = Child::picture(shape);
    sky[lane] = {fliesOff(&shape) ? HUGE_VALF : ahead, picture == now && picture == then};
  }
  return sky;
}

// What it is worth to be in a lane while the shapes come nearer by a stride: half of what they do during a change.
int worthOf(const Seen& shape, int strides) {
  constexpr float stride = 65, berth = 118;
  constexpr int crash = -1000, gain = 5;
  const float ahead = shape.ahead - stride * float(strides);
  if (ahead - stride > berth || ahead < -berth) return 0;
  return shape.fits ? gain : crash;
}

// The lane to be in next, on the best way of the next seconds.
int bestLane(const Sky& sky, int lane) {
  constexpr int lookAhead = 16, aChange = 2;  // strides
  std::array<int, 3> later[aChange] = {}, now = {};
  int next = lane;
  for (int strides = lookAhead; strides >= 0; --strides) {
    for (int from = 0; from < 3; ++from) {
      now[size_t(from)] = worthOf(sky[size_t(from)], strides) + later[0][size_t(from)];
      if (from == lane) next = lane;
      for (const int to : {from - 1, from + 1}) {
        if (to < 0 || to > 2) continue;
        int value = later[1][size_t(to)] - 1;
        for (int passed = 0; passed < aChange; ++passed)
          value += worthOf(sky[size_t(from)], strides + passed) + worthOf(sky[size_t(to)], strides + passed);
        if (value <= now[size_t(from)]) continue;
        now[size_t(from)] = value;
        if (from == lane) next = to;
      }
    }
    later[1] = std::exchange(later[0], now);
  }
  return next;
}

}  // namespace

PLAYER(T9L5, .stumbles = true) {
  const Node& plane = child.node("airCraft");
  child.waitUntil([&] { return plane.running() && plane.position.x == 0 && std::fmod(plane.position.y, 224) == 0; });
  Sky sky = look(child);
  if (!child.rightly())
    for (Seen& shape : sky) shape.fits = !shape.fits;
  const int lane = 1 - int(plane.position.y / 224), next = bestLane(sky, lane);
  if (next != lane) child.steer(next < lane ? Key::Up : Key::Down);
}

TEST(T9L5, CountsEachOfItsTwentySevenPictures) {
  GamePlayer play("T9L5");
  Child child(play);
  play.run(3);
  EXPECT_NEAR(play.game->timerCount, 3, 0.1);  // the title counts as play
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 6 + 9 + 12);
}

TEST(T9L5, InABattleTheFirstWrongHitEndsPlay) {
  GamePlayer play("T9L5", {.pkIndex = 1});
  Child child(play);
  while (!play.heard("T9L5Shock") && !play.over()) child.answer(false);
  const Vec place = child.node("shape1").position;
  play.run(2);
  EXPECT_EQ(child.node("shape1").position, place);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app

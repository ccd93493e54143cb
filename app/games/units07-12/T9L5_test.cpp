#include "app/gameshell/Child.h"

namespace app {
namespace {

struct Seen {   // a lane's shape
  float ahead;  // of the plane; below 0 it has passed
  bool isWanted;
};
using Sky = std::array<Seen, 3>;  // from the top

std::string wantedNow(Child& child) {
  for (const Node* slot : child.node("objClip").children())
    if (slot->active()) return Child::picture(*slot);
  return "";
}
Sky look(Child& child) {
  Sky sky;
  for (size_t lane = 0; lane < sky.size(); ++lane) {
    const Node& shape = child.node("shape" + std::to_string(lane));
    const bool isFlyingOff = shape.scale.x < 1;
    sky[lane] = {isFlyingOff ? HUGE_VALF : -(shape.parent()->position.x + shape.position.x),
                 Child::picture(shape) == wantedNow(child)};
  }
  return sky;
}

constexpr float stride = 130, berth = 125;  // how far the shapes come during a change of lanes; how near one may be

// What the best way is worth that goes from one lane to another after so many strides.
int worth(const Sky& sky, int from, int to, int strides) {
  constexpr int lookAhead = 7, crash = -1000;
  const float gone = stride * float(strides);
  int value = from == to ? 0 : -1;
  for (const int lane : {from, to}) {
    const Seen& shape = sky[size_t(lane)];
    if (shape.ahead - gone - stride > berth || shape.ahead - gone < -berth) continue;
    value += !shape.isWanted ? crash : from == to && shape.ahead - gone > 0 ? 20 : 0;
  }
  if (strides == lookAhead) return value;
  int best = worth(sky, to, to, strides + 1);
  if (to > 0) best = std::max(best, worth(sky, to, to - 1, strides + 1));
  if (to < 2) best = std::max(best, worth(sky, to, to + 1, strides + 1));
  return value + best;
}

}  // namespace

PLAYER(T9L5, .stumbles = true) {
  const Node& plane = child.node("airCraft");
  child.waitUntil([&] { return plane.running() && plane.position.x == 0 && std::fmod(plane.position.y, 224) == 0; });
  Sky sky = look(child);
  if (!child.rightly())
    for (Seen& shape : sky) shape.isWanted = !shape.isWanted;
  const int lane = 1 - int(plane.position.y / 224);
  const int stay = worth(sky, lane, lane, 0);
  const int up = lane > 0 ? worth(sky, lane, lane - 1, 0) : INT_MIN;
  const int down = lane < 2 ? worth(sky, lane, lane + 1, 0) : INT_MIN;
  if (std::max(up, down) >= stay) child.steer(up > down ? Key::Up : Key::Down);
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

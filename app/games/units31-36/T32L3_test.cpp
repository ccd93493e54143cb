/*
 * Plays the river fight by key presses and reads the outcome from the health cells and the lanes.
 * One test loses hit by hit, one fires a single shot, and the last steers the bear by the
 * positions of the things around it.
 */
#include "app/games/common/HealthCells.h"
#include "app/games/units31-36/RiverGame_test.h"
#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T32L3, .stumbles = true) { fightTheWitch(child); }

TEST(T32L3, TheFifthHitLosesAndTheFightBeginsAgain) {
  GamePlayer play("T32L3");
  Child child(play);
  const HealthCells& health = child.node("soldierHealth").get<HealthCells>();
  play.run(4.3);
  std::vector<int> cells = {health.left()};
  while (play.game->errorCount == 0) {
    child.answer(false);
    if (health.left() != cells.back()) cells.push_back(health.left());
  }
  EXPECT_EQ(cells, (std::vector{20, 16, 12, 8, 4, 0}));
  play.run(3.3);
  EXPECT_EQ(health.left(), 20);
}

TEST(T32L3, AHitCostsTheWitchOneCellAndDrivesHerFromHerLane) {
  GamePlayer play("T32L3");
  play.run(4.8);
  play.press(Key::Enter);
  play.run(1.9);
  EXPECT_EQ(play.game->node("enemyHealth").get<HealthCells>().left(), 19);
  EXPECT_NE(riverLane(play.game->node("enemy")), 1);
}

TEST(T32L3, IsWonByLooking) {
  expectWonByLooking("T32L3", [](Child& child) {
    constexpr float farOff = 1000;
    int& lane = child.memory<int>();  // from 0, where the bear is or rows to
    const Node& bear = child.node("xiaoXing");
    if (!bear.running() || !child.node("MobileInputView").running()) {
      lane = 1;
      return SlowMove();
    }
    // Answers the distance to the nearest danger in a lane: 0 outside the three lanes, 1000 where
    // nothing comes. Lanes 0 to 2 lie at -310, -100 and 110, and a thing counts within 110 of that
    // height until it is 110 behind the bear.
    const auto clearAhead = [&](int there) {
      float clear = there < 0 || there > 2 ? 0 : farOff;
      for (const char* group : {"bulletRoot", "propSpine"})
        for (const Node* thing : child.node(group).children()) {
          const Vec way = thing->position - Vec{bear.position.x, float(210 * there - 310)};
          const bool isDanger = !thing->name().starts_with("zidan") && std::abs(way.y) < 110 && way.x > -110;
          if (isDanger) clear = std::min(clear, way.x);
        }
      return clear;
    };
    const auto row = [&](int way) {
      lane += way;
      return SlowMove{way > 0 ? Key::Up : Key::Down};
    };
    const float here = clearAhead(lane), up = clearAhead(lane + 1), down = clearAhead(lane - 1);
    const int toWitch = std::clamp(riverLane(child.node("enemy")) - lane, -1, 1);
    // Dodging comes before hunting: with 300 here, 1000 above and 200 below, the bear rows up.
    // Otherwise it follows the witch through a clear lane, or else shoots.
    if (std::max(up, down) > here) return row(up > down ? 1 : -1);
    if (toWitch != 0 && clearAhead(lane + toWitch) == farOff) return row(toWitch);
    return SlowMove{Key::Enter};
  });
}

}  // namespace app

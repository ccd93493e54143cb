/*
 * Flies the ship by drag, by key and by a pilot that looks at the nodes, and checks the lane
 * change, the new start after a crash and the win.
 */
#include "app/games/units31-36/SpaceLanesGame_test.h"
#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T33L1) { flyIntoTheDepth(child); }

TEST(T33L1, ALongSwipeMovesOneLaneAndTheEdgeRefuses) {
  GamePlayer play("T33L1");
  const Node& ship = play.game->node("feiChuan");
  play.run(5.1);
  play.drag({400, 0}, {-400, 0}, 0.5);
  play.run(1);
  // Lanes lie 300 apart, so a swipe of 800 still moves the ship by one lane.
  EXPECT_EQ(ship.position.x, -300);
  EXPECT_NEAR(std::remainder(ship.rotation.z, 360.f), -45, 0.1);
  EXPECT_FALSE(play.heard("EffectError2"));
  play.press(Key::Left);
  EXPECT_TRUE(play.heard("EffectError2"));
}

TEST(T33L1, ACrashBeginsTheFlightAgainWithItsWholeTime) {
  GamePlayer play("T33L1");
  ASSERT_TRUE(play.until(38, [&] { return play.game->errorCount == 1; }));
  EXPECT_FALSE(play.see("35 s"));
  play.run(3.6);
  EXPECT_TRUE(play.see("35 s"));
  EXPECT_TRUE(play.game->node("zhangAiParent").children().size() <= 1);
}

TEST(T33L1, IsWonByLooking) {
  expectWonByLooking("T33L1", [](Child& child) {
    constexpr float passes = 0.55f, untilThere = 1.6f, soon = 2.5f;  // in times that a thing doubles in size
    int& lane = child.memory<int>();                                 // -1 to 1, where the ship is or flies to
    const Node& ship = child.node("feiChuan");
    if (ship.position.y != DepthPilot::shipY) {
      lane = 0;
      return SlowMove();
    }
    // Tells how long a lane stays free, counted from the moment from. Lanes beyond the edge count
    // as blocked, and an empty lane is free without end.
    const auto clearFor = [&](int there, float from) {
      float clear = std::abs(there) > 1 ? 0 : HUGE_VALF;
      for (const Node* thing : child.node("zhangAiParent").children()) {
        // A thing moves outward in proportion to its size, so one at a quarter of the ship's
        // height must still double twice and until is 2. Its x times growth is where it will be on
        // arrival, which gives its lane.
        const float growth = ship.position.y / thing->position.y, until = std::log2(growth);
        if (growth <= 0 || std::lround(thing->position.x * growth / 300) != there || until + passes < from) continue;
        clear = std::min(clear, until - passes < from ? 0 : until - passes);
      }
      return clear;
    };
    const float here = clearFor(lane, 0), left = clearFor(lane - 1, untilThere), right = clearFor(lane + 1, untilThere);
    // The ship stays while its lane is free for long enough, or when neither neighbour is better.
    if (here > soon || std::max(left, right) <= here) return SlowMove();
    lane += left > right ? -1 : 1;
    return SlowMove{left > right ? Key::Left : Key::Right};
  });
}

}  // namespace app

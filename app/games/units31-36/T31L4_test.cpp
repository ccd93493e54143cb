/*
 * Plays the digging game and checks its timing: a level is judged when its time runs out, not when
 * its target is reached. Other tests look at where stones may lie and follow one empty shot down
 * and back by the claw's height and the rope's angle.
 */
#include "app/games/common/Mine_test.h"

namespace app {

PLAYER(T31L4, .handTakes = "BG") { digForTreasure(child); }

TEST(T31L4, GoesOnBeyondItsTargetAndEndsOnceAfterALongFrame) {
  GamePlayer play("T31L4");
  Child child(play);
  while (!play.see("reached")) child.answer(true);
  play.run(1);
  // The target is reached, yet nothing is counted before the time is up.
  EXPECT_EQ(play.game->currectCount, 0);
  ASSERT_TRUE(play.until(40, [&] { return Child::text(child.node("shijian")) == "1"; }));
  Time::scale = 150;  // one frame leaps over the last second
  play.frame();
  Time::scale = 1;
  play.run(1);
  // One, although a single frame jumped far past the end.
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
  play.run(2.6);
  EXPECT_TRUE(play.see("目标 2500"));
  EXPECT_EQ(Child::text(child.node("fenshu")), "0");
}

TEST(T31L4, StonesMayHideTheGoldFromTheFirstLevelOn) {
  std::set<const char*> taken;
  for (uint64_t seed = 1; seed <= 8; ++seed) {
    GamePlayer play("T31L4", {.seed = seed});
    play.run(4.5);
    const std::vector<Node*>& slots = play.game->node("shitouParent").children();
    for (const size_t slot : {0, 1, 2})
      if (!slots[slot]->children().empty()) taken.insert(std::array{"left", "middle", "right"}[slot]);
  }
  // Each of the three slots must hold something under at least one of the eight seeds.
  EXPECT_EQ(taken.size(), 3u);
}

TEST(T31L4, AnEmptyClawGoesAllTheWayAndSwingsOnFromThere) {
  GamePlayer play("T31L4");
  const Node &rope = play.game->node("rope"), &claw = play.game->node("claw");
  play.run(7.5);
  // With nothing left to catch, the claw has to run its full length.
  play.game->node("ground").hideChildren();
  play.press(Key::Left);
  play.press(Key::Enter);
  const float angle = rope.rotation.z;
  const double fired = Time::now;
  ASSERT_TRUE(play.until(3, [&] { return claw.position.y == -700; }));
  // A tap in mid-shot must change neither the timing nor the angle checked below.
  play.tapAt({});  // a shot is under way
  ASSERT_TRUE(play.until(3, [&] { return claw.position.y == -80; }));
  // From -80 to -700 is 620 each way; at 300 a second both ways take about 4.13 seconds, plus 0.4,
  // so about 4.53.
  EXPECT_NEAR(Time::now - fired, 0.4 + 2 * 620. / 300, 0.15);
  EXPECT_NEAR(rope.rotation.z, angle, 1);
  play.run(1);
  // The swing covers 130 degrees in 4 seconds, so 32.5 in this one.
  EXPECT_NEAR(rope.rotation.z, angle - 130. / 4, 2);
}

}  // namespace app

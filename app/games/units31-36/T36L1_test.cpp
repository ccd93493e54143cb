#include "app/games/units31-36/CannonGame_test.h"

namespace app {

PLAYER(T36L1, .longest = 900) { Gunner(child).turn(); }

TEST(T36L1, ThePracticeShotWaitsForTheTurnAndHitsEvenInLongFrames) {
  GamePlayer play("T36L1");
  Child child(play);
  child.waitUntil([&] { return child.reads("左边"); });
  child.hold(Key::Left, 0.05);
  child.steer(Key::Enter);
  EXPECT_EQ(Child::text(child.node("BulletNum")), "5");
  play.run(0.6);
  child.steer(Key::Enter);
  for (int i = 0; i < 10; ++i) play.world.frame(0.1);  // in each the bullet flies three times a dragon's width
  ASSERT_EQ(Child::shown(child.node("GoldGroup")).size(), 1u);
  child.hold(Key::Down, 1.1);
  EXPECT_EQ(Child::text(child.node("BulletNum")), "4");
  child.hold(Key::Down, 0.15);
  EXPECT_EQ(Child::text(child.node("BulletNum")), "5");
}

TEST(T36L1, TheCannonStopsAtItsLimitAndFiresNothingWhenEmpty) {
  GamePlayer play("T36L1", {.pkIndex = 1});
  Child child(play);
  play.run(8.6);
  child.hold(Key::Right, 2);
  EXPECT_NEAR(child.node("Pao").rotation.z, -70.7, 0.7);
  for (int shots = 0; shots < 16; ++shots) {
    EXPECT_FALSE(play.heard("T36L1BulletNone"));
    child.steer(Key::Enter);
    play.run(0.3);
  }
  EXPECT_TRUE(play.heard("T36L1BulletNone"));
  EXPECT_EQ(Child::text(child.node("BulletNum")), "0");
}

}  // namespace app

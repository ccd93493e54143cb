/*
 * Plays the cannon game through its keys and checks the practice, the cannon's limit, the empty
 * cannon and a win by a player that merely looks. That player answers each look with one slow
 * move: it turns, fires, or holds down to fetch gold when no dragon is left or the bullets are
 * out.
 */
#include "app/games/units31-36/CannonGame_test.h"
#include "app/gameshell/Skill_test.h"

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
  // Holding for 1.1 seconds does not yet bring the bullet back, 0.15 more does; untilFetched below
  // lies just above their sum.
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
  // Fifteen shots empty the cannon. The sixteenth press plays the sound, which the check at the
  // top of the loop has not heard until then.
  for (int shots = 0; shots < 16; ++shots) {
    EXPECT_FALSE(play.heard("T36L1BulletNone"));
    child.steer(Key::Enter);
    play.run(0.3);
  }
  EXPECT_TRUE(play.heard("T36L1BulletNone"));
  EXPECT_EQ(Child::text(child.node("BulletNum")), "0");
}

TEST(T36L1, IsWonByLooking) {
  expectWonByLooking("T36L1", [](Child& child) {
    constexpr double untilFetched = 1.3;
    if (child.reads("左边")) return SlowMove{Key::Left, 0.1};
    if (child.reads("发射")) return SlowMove{Key::Enter};
    Child::Nodes dragons = Child::shown(child.node("FeiLongGroup"));
    std::erase_if(dragons, [](const Ref<Node>& dragon) { return dragon->anim().current() == "siwang"; });
    if (dragons.empty() && Child::shown(child.node("GoldGroup")).empty()) return SlowMove();
    if (dragons.empty() || Child::text(child.node("BulletNum")) == "0") return SlowMove{Key::Down, untilFetched};
    const Vec nearest =
        std::ranges::min(dragons, {}, [](const Ref<Node>& dragon) { return lengthOf(dragon->position); })->position;
    const float aside = angleFromUp(nearest) - child.node("Pao").rotation.z;
    // The allowed angle shrinks with the distance, which keeps the sideways miss about the same:
    // 6.5 degrees at 400, 2.6 at 1000.
    if (std::abs(aside) * lengthOf(nearest) < 2600) return SlowMove{Key::Enter};
    return SlowMove{aside > 0 ? Key::Left : Key::Right, std::abs(aside) / 80 / Time::tempo};  // as fast as it turns
  });
}

}  // namespace app

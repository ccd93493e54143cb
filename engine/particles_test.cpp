#include "engine/particles.h"

#include <gtest/gtest.h>

#include "engine/player.h"
#include "engine/random.h"

namespace eng {
namespace {

TEST(Particles, EveryKindFliesAndComesToAnEnd) {
  World world;
  Player child(world);
  for (int kind = Particles::Stars; kind <= Particles::Hearts; ++kind) {
    Node& node = world.canvas().add("cloud");
    node.size = {600, 400};
    Particles& cloud = node.add<Particles>();
    cloud.kind = Particles::Kind(kind);
    cloud.burst();
    const size_t count = cloud.bits().size();
    const Vec before = cloud.bits()[0].place;
    child.run(0.1);
    EXPECT_FALSE(cloud.bits()[0].place == before) << kind;
    EXPECT_TRUE(child.until(10, [&] { return !cloud.playing(); })) << kind;
    EXPECT_EQ(count, 48u);  // one when it woke, one by hand

    cloud.loop = true;
    child.run(20);
    EXPECT_NEAR(double(cloud.bits().size()), cloud.count, cloud.count / 3.) << kind;
    node.destroy();
  }
}

TEST(Particles, ConfettiWithoutASizeFallsOverTheWholeScreen) {
  World world;
  Node& reward = world.canvas().add("reward");
  reward.position = {300, -200};
  Particles& confetti = reward.add<Particles>();
  confetti.kind = Particles::Confetti;
  confetti.count = 200;
  confetti.burst();
  const auto [left, right] =
      std::ranges::minmax(confetti.bits(), {}, [](const Particles::Bit& bit) { return bit.place.x; });
  EXPECT_NEAR(left.place.x + 300, -world.canvas().size.x / 2, 60);
  EXPECT_NEAR(right.place.x + 300, world.canvas().size.x / 2, 60);
}

TEST(Particles, LeaveTheGamesChanceAlone) {
  World world(7);
  const int first = Random::between(0, 1000000);
  Random::seed(7);
  world.canvas().add<Particles>().burst();
  EXPECT_EQ(Random::between(0, 1000000), first);
}

}  // namespace
}  // namespace eng

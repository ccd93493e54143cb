/*
 * Drives physics through whole world frames of 1/60 second and looks only at what game rules can
 * see: node positions, touched layers and the begin and end signals. Each test builds its scene
 * under `space`, whose Physics moves what lies below it. The balls write each meeting into `said`
 * as a sign and the other node's name; happened() hands that text over and empties it, so every
 * check covers only the time since the last one.
 */
#include "engine/physics.h"

#include <gtest/gtest.h>

#include <utility>

#include "engine/world.h"

namespace eng {
namespace {

struct RealBodies : testing::Test {
  World world;
  Node& space = world.canvas().add("space");
  Physics& physics = space.add<Physics>();
  std::string said;

  std::string happened() { return std::exchange(said, ""); }
  void pass(double seconds) {
    for (int i = 0; i < int(seconds * 60); ++i) world.frame(1.0 / 60);
  }
  Node& wall(Node& parent, const char* name, Vec at, Vec size) {
    Node& node = parent.add(name);
    node.position = at;
    node.size = size;
    node.add<Collider>();
    return node;
  }
  Node& ball(Vec at) {
    Node& node = wall(space, "ball", at, {60, 60});
    node.add<RigidBody>();
    Collider& collider = node.get<Collider>();
    collider.form = Collider::Circle;
    collider.begin.add([this](Collider& other) { said += "+" + other.node().name(); });
    collider.end.add([this](Collider& other) { said += "-" + other.node().name(); });
    return node;
  }
};

TEST_F(RealBodies, AThrowDrawsOneEvenArcHoweverTheSpaceIsShown) {
  space.position = {200, -50};
  space.scale = {0.78f, 0.78f, 1};
  physics.gravity = {0, -12.5f};
  Node& thrown = ball({-700, -200});
  thrown.get<RigidBody>().velocity = {6.3f, 11.5f};
  pass(0.5);
  for (int frame = 0; frame < 60; ++frame) {
    const float before = thrown.position.x;
    world.frame(1.0 / 60);
    ASSERT_NEAR(thrown.position.x - before, 6.3 * 72 / 60, 0.05) << "frames and steps do not go in time";
  }
  // The time is taken from the way flown, not from the frame count, so a drawing that lags a
  // little behind the steps does not count as an error. At 1.5 seconds the height should be -200 +
  // 72 * (17.25 - 14.0625) = 29.5.
  const float flown = (thrown.position.x + 700) / (6.3f * 72);
  EXPECT_NEAR(flown, 1.5, 0.05);
  EXPECT_NEAR(thrown.position.y, -200 + 72 * (11.5 * flown - 6.25 * flown * flown), 15);
}

TEST_F(RealBodies, FallThroughTriggersRestOnWallsAndFallOnWhenThoseGo) {
  wall(space, "gate", {0, 100}, {200, 20}).get<Collider>().trigger = true;
  Collider& floor = wall(space, "floor", {0, -100}, {400, 20}).get<Collider>();
  floor.layer = 1;
  Node& lower = ball({0, 200});
  pass(3);
  EXPECT_EQ(happened(), "+gate-gate+floor");
  // The floor's top is at -100 + 10 = -90, and the ball's radius is 30.
  EXPECT_NEAR(lower.position.y, -60, 1.5);
  // The argument is a set of bits: 2 stands for layer 1, the floor's, and 1 for layer 0, the
  // gate's, which was left on the way down.
  EXPECT_TRUE(lower.get<Collider>().touchesLayers(2));
  EXPECT_FALSE(lower.get<Collider>().touchesLayers(1));
  floor.setEnabled(false);
  pass(1);
  EXPECT_LT(lower.position.y, -300);
  EXPECT_EQ(happened(), "");
}

TEST_F(RealBodies, WhatComesOutOfAPoolBeginsAnew) {
  wall(space, "gate", {}, {2000, 2000}).get<Collider>().trigger = true;
  Node& reused = ball({});
  pass(1);
  reused.setActive(false);
  reused.setActive(true);
  reused.position = {100, 300};
  pass(0.1);
  // No "-gate" comes between, for hiding the ball ends the pair in silence.
  EXPECT_EQ(happened(), "+gate+gate");
  EXPECT_NEAR(reused.position.x, 100, 0.01);
  // From rest it falls about 3.5 units in 0.1 seconds; with the speed of the first second kept, it
  // would be some 70 units lower.
  EXPECT_NEAR(reused.position.y, 297, 3);
}

TEST_F(RealBodies, ALevelThatScrollsCarriesWhatStandsOnIt) {
  Node& level = space.add("level");
  physics.restFrame = level;
  Node& bowl = wall(level, "bowl", {}, {});
  bowl.get<Collider>().form = Collider::Line;
  bowl.get<Collider>().points = {{-200, 0}, {0, 0}, {200, 0}};
  Node& rider = ball({50, 40});
  pass(1);
  for (int frame = 0; frame < 60; ++frame) {
    level.position.y += 4;
    world.frame(1.0 / 60);
    ASSERT_NEAR(rider.position.y - level.position.y, 30, 1.5);
  }
}

TEST_F(RealBodies, AHandlerMayDestroyWhatItMet) {
  Node& sweeper = wall(space, "sweeper", {-300, 0}, {40, 400});
  sweeper.get<Collider>().trigger = true;
  sweeper.get<Collider>().begin.add([](Collider& other) { other.node().destroy(); });
  physics.gravity = {};
  const Ref<Node> sleeping = ball({});
  pass(2);
  sweeper.position.x = 0;
  pass(0.1);
  EXPECT_FALSE(sleeping);
  EXPECT_EQ(happened(), "");
  space.destroy();
  pass(0.1);
  EXPECT_TRUE(errors().empty());
}

}  // namespace
}  // namespace eng

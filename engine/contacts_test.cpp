#include "engine/contacts.h"

#include <gtest/gtest.h>

#include <utility>

#include "engine/world.h"

namespace eng {
namespace {

struct Meetings : testing::Test {
  World world;
  std::string said;
  std::string happened() { return std::exchange(said, ""); }
  Body& body(const char* name, Vec at, Vec size, Body::Form form = Body::Box) {
    Node& node = world.canvas().add(name);
    node.position = at;
    node.size = size;
    Body& made = node.add<Body>();
    made.form = form;
    made.tag = name;
    auto tell = [this, name](const char* what) {
      return [this, name, what](Body& other) { said += std::string(name) + what + other.tag + " "; };
    };
    made.begin.add(tell("+"));
    made.stay.add(tell("="));
    made.end.add(tell("-"));
    return made;
  }
};

TEST_F(Meetings, BeginStayAndEndUnlessOneIsGone) {
  Body& a = body("a", {}, {100, 100});
  Body& b = body("b", {90, 0}, {100, 100}, Body::Circle);
  world.frame(0.02);
  world.frame(0.02);
  EXPECT_EQ(happened(), "a+b b+a a=b b=a ");
  b.node().position.x = 101;
  world.frame(0.02);
  world.frame(0.02);
  EXPECT_EQ(happened(), "a-b b-a ");
  b.node().position.x = 90;
  world.frame(0.02);
  happened();
  b.node().setActive(false);
  world.frame(0.02);
  EXPECT_EQ(happened(), "");
  b.node().setActive(true);
  a.begin.add([&](Body& other) { other.node().destroy(); });
  world.frame(0.02);
  EXPECT_EQ(happened(), "a+b ") << "nobody hears of what was just destroyed";
  world.frame(0.02);
  EXPECT_EQ(happened(), "");
}

TEST_F(Meetings, LayersChooseWhoMeets) {
  Body& a = body("a", {}, {100, 100});
  Body& b = body("b", {}, {100, 100});
  b.layer = 3;
  a.meets = ~(1 << 3);
  world.frame(0.02);
  EXPECT_EQ(happened(), "");
}

TEST_F(Meetings, FormsTurnAndScaleWithTheirNodes) {
  const struct {
    Body::Form form;
    float turn, scale;
    Vec at;  // of a small circle
    bool touch;
  } cases[] = {
      {Body::Box, 0, 1, {55, 55}, true},      {Body::Box, 45, 1, {55, 55}, false},
      {Body::Box, 45, 1, {75, 0}, true},      {Body::Box, 0, 2, {105, 105}, true},
      {Body::Circle, 0, 1, {55, 0}, true},    {Body::Circle, 0, 1, {45, 45}, false},
      {Body::Circle, 0, 2, {75, 75}, true},   {Body::Capsule, 0, 1, {0, 55}, true},
      {Body::Capsule, 0, 1, {45, 0}, false},  {Body::Capsule, 90, 1, {55, 0}, true},
      {Body::Capsule, 90, 1, {0, 45}, false}, {Body::Polygon, 0, 1, {40, -40}, true},
      {Body::Polygon, 0, 1, {40, 40}, false}, {Body::Polygon, 180, 1, {-40, 40}, true},
      {Body::Polygon, 0, 0, {0, 0}, false},
  };
  Body& shape = body("shape", {}, {100, 100});
  Body& spot = body("spot", {}, {16, 16}, Body::Circle);
  shape.points = {{-50, -50}, {50, -50}, {-50, 50}};
  for (const auto& c : cases) {
    shape.form = c.form;
    shape.extent = c.form == Body::Capsule ? Vec{40, 100} : Vec{};
    shape.node().rotation.z = c.turn;
    shape.node().scale = Vec{1, 1, 1} * c.scale;
    spot.node().position = c.at;
    EXPECT_EQ(shape.touches(spot), c.touch) << c.form << " turned " << c.turn << " at " << c.at.x << "," << c.at.y;
  }
}

TEST_F(Meetings, RaysAndSweepsStopAtTheNearest) {
  const float unit = World::unit;
  Body& floor = body("floor", {0, -100}, {2000, 20});
  body("wall", {500, 0}, {20, 400});
  body("coin", {200, 0}, {50, 50}).trigger = true;
  Body& hero = body("hero", {0, -40}, {40, 100}, Body::Capsule);

  Contact hit = Contacts::ray({100 / unit, 0}, {900 / unit, 0});
  ASSERT_TRUE(hit.body);
  EXPECT_EQ(hit.body->tag, "wall");
  EXPECT_NEAR(hit.distance * unit, 390, 0.5);
  EXPECT_NEAR(hit.normal.x, -1, 0.01);
  EXPECT_EQ(Contacts::ray({100 / unit, 0}, {900 / unit, 0}, -1, true).body->tag, "coin");
  EXPECT_FALSE(Contacts::ray({0, 1}, {0, 9}).body);

  hit = Contacts::sweep(hero, {20, 0});  // stands on the floor, which does not stop it
  ASSERT_TRUE(hit.body);
  EXPECT_EQ(hit.body->tag, "wall");
  EXPECT_NEAR(hit.distance * unit, 470, 0.5);
  EXPECT_EQ(Contacts::sweep(hero, {0, -1}).body, &floor);
  EXPECT_FALSE(Contacts::sweep(hero, {0, 1}).body);
  EXPECT_EQ(Contacts::at({200 / unit, 0}, 0.1f).size(), 1u);
}

TEST_F(Meetings, InACrowdEachMeetsOnlyItsNeighbours) {
  int meetings = 0;
  for (int i = 0; i < 400; ++i) {
    Node& node = world.canvas().add("n");
    node.position = {float(i % 20) * 60, float(i / 20) * 60};
    node.size = {62, 62};
    node.rotation.z = float(i);
    Body& one = node.add<Body>();
    one.form = Body::Form(i % 3);
    one.begin.add([&meetings, &node](Body& other) {
      ++meetings;
      EXPECT_LT(squaredLength(other.node().position - node.position), 100 * 100);
    });
  }
  for (int i = 0; i < 5; ++i) world.frame(0.02);
  EXPECT_GE(meetings, 400);
}

}  // namespace
}  // namespace eng

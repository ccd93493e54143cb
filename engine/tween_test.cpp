#include "engine/tween.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/ui.h"
#include "engine/world.h"

namespace eng {
namespace {

struct Tweens : testing::Test {
  World world;
  Component& owner = world.canvas().add("owner").add<Picture>();
  Node& moved = world.canvas().add("moved");
  std::string said;
  void run(double seconds) {
    for (int i = 0; i < int(seconds * 60 + 0.5); ++i) world.frame(1. / 60);
  }
};

TEST_F(Tweens, EndExactlyOnTheirTarget) {
  owner.tween(moved, 1).xTo(100).ease(Ease::Linear).delay(1);
  owner.tween(moved, 1).yTo(50).yoyo(3);
  moved.position = {50, 0};
  run(1.5);
  EXPECT_NEAR(moved.position.x, 75, 0.01);  // from where it was after the delay
  run(1.5);
  EXPECT_EQ(moved.position, (Vec{100, 50}));  // an odd number of legs ends there
}

TEST_F(Tweens, ThereAndBackEndWhereTheyBegan) {
  owner.tween(moved, 1).xTo(100).yoyo();
  run(1);
  EXPECT_NEAR(moved.position.x, 100, 0.01);
  run(1.5);
  EXPECT_EQ(moved.position.x, 0);
}

TEST_F(Tweens, OfTwoThatMoveOneValueTheLaterWins) {
  owner.tween(moved, 1).xTo(0).then([&] { said += "first "; });
  owner.tween(moved, 1).xTo(10).then([&] { said += "second"; });
  run(1);
  EXPECT_EQ(moved.position.x, 10);
  EXPECT_EQ(said, "first second");
}

TEST_F(Tweens, CanBeStoppedAndFinishedFromAnywhere) {
  Tween counting;
  counting = owner.tween(moved, 1).vary(0, 1, [&](float) {
    said += "once";
    counting.stop();
  });
  run(0.5);
  EXPECT_EQ(said, "once");
  owner.tween(moved, 1).xTo(80).then([&] { said = "never"; });
  Tween::stopAll(world.canvas());
  run(2);
  EXPECT_EQ(said, "once");
  EXPECT_EQ(moved.position.x, 0);
  Tween endless = owner.tween(moved, 1).xTo(40).repeat().then([&] { said = "done"; });
  run(3.2);
  endless.finish();
  run(0.1);
  EXPECT_EQ(said, "done");
  EXPECT_EQ(moved.position.x, 40);
}

TEST_F(Tweens, PathsPassThroughTheirPointsAndShakingComesToRest) {
  float highest = 0;
  owner.tween(moved, 1).through({{100, 100}, {200, 0}}).ease(Ease::Linear);
  for (int i = 0; i < 60; ++i) {
    world.frame(1. / 60);
    if (std::abs(moved.position.x - 100) < 4) highest = moved.position.y;
  }
  EXPECT_NEAR(highest, 100, 2);
  EXPECT_EQ(moved.position, (Vec{200, 0}));

  float widest = 0;
  owner.tween(moved, 0.5).shake({20, 0}).ease(Ease::Linear);
  for (int i = 0; i < 30; ++i) {
    world.frame(1. / 60);
    widest = std::max(widest, std::abs(moved.position.x - 200));
  }
  EXPECT_GT(widest, 10);
  EXPECT_EQ(moved.position, (Vec{200, 0}));
}

TEST_F(Tweens, OneThatHasEndedMayStillBeHalted) {
  Tween march = owner.tween(moved, 0.5).xTo(100);
  run(1);
  EXPECT_NO_THROW(march.speed(0));
}

TEST_F(Tweens, ColoursOfPicturesAndTexts) {
  Text& text = moved.add<Text>();
  owner.tween(moved, 0.5).colorTo("#FF000080");
  run(0.5);
  EXPECT_EQ(text.color, Color("#FF000080"));
}

}  // namespace
}  // namespace eng

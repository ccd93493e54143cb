#include "engine/anim.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/scene.h"
#include "engine/world.h"

namespace eng {
namespace {

std::string said;
void say(const std::string& what) { said += (said.empty() ? "" : " ") + what; }

struct Marked : Component {
  void half() { say("half"); }
  void other() { say("end"); }
  OPERATIONS(Component, other, half)
};

struct Clips : testing::Test {
  World world;
  Node& node = world.canvas().add("a");
  Clips() { said.clear(); }
  Anim& withClips(Node& node, const char* text) {
    Anim& anim = node.anim();
    parseJson(text, anim.clips);
    return anim;
  }
};

TEST_F(Clips, CallMarksQueueAndLeaveThePlaceToTheCode) {
  node.add<Marked>();
  Anim& anim = withClips(node.add("body"), R"({"up": {"y": [0,0, 0.1,10], "marks": [[0.05, "half"], [0.1, "other"]]},
                                               "sway": {"x": [0,0, 0.1,5, 0.2,0], "loop": true}})");
  anim.completed.add([](std::string name) { say(name); });
  anim.node().position = {7, 7};
  anim.play("up");
  anim.queue("sway", Loop);
  EXPECT_EQ(said, "");
  for (int i = 0; i < 4; ++i) world.frame(0.05);
  EXPECT_EQ(said, "half end up");
  EXPECT_EQ(anim.current(), "sway");
  EXPECT_EQ(anim.node().position, (Vec{7, 7}));
  EXPECT_GT(anim.node().pose.offset.x, 0);
}

TEST_F(Clips, OneThatNobodyHasCompletesInTheNextFrame) {
  node.anim().play("nobody has this").then([] { say("then"); });
  EXPECT_EQ(said, "");
  world.frame(0.01);
  EXPECT_EQ(said, "then");
  EXPECT_EQ(missing().size(), 1u);
}

TEST_F(Clips, AStateGoesBackTheWayItCame) {
  Anim& anim = withClips(node, R"({"open": {"x": [0,0, 0.1,10]}})");
  anim.set("open", true);
  for (int i = 0; i < 5; ++i) world.frame(0.05);
  EXPECT_EQ(node.pose.offset.x, 10);
  anim.set("open", false);
  for (int i = 0; i < 5; ++i) world.frame(0.05);
  EXPECT_EQ(node.pose.offset.x, 0);
}

TEST_F(Clips, EveryMotionOfTheKitEndsWhereTheSceneHasTheNode) {
  node.size = {100, 100};
  for (const char* motion : {"pop", "drop", "rise", "fade", "breathe", "sway", "float", "pulse", "spin", "hop", "shake",
                             "enter", "idle", "right", "wrong", "hint"}) {
    Anim& anim = node.anim();
    anim.reset();
    double moved = 0;
    anim.play(motion);
    for (int i = 0; i < 400; ++i) {
      world.frame(0.02);
      moved = std::max({moved, std::abs(node.pose.offset.x + node.pose.offset.y) / 5., std::abs(node.pose.turn.z) / 3.,
                        std::abs(node.pose.scale.y - 1) * 60., 1. - node.pose.alpha});
    }
    EXPECT_GT(moved, 0.9) << motion;
    EXPECT_LT(std::abs(node.pose.offset.x) + std::abs(node.pose.offset.y), 0.1) << motion;
    EXPECT_NEAR(std::remainder(node.pose.turn.z, 360.f), 0, 0.1) << motion;
    EXPECT_NEAR(node.pose.scale.x + node.pose.scale.y + node.pose.alpha, 3, 0.001) << motion;
  }
  EXPECT_TRUE(missing().empty());
}

TEST_F(Clips, OneThatARoutineBeginsNeverShowsItsEndFirst) {
  struct Round : Component {
    Routine run() {
      for (;;) {
        co_await seconds(1);
        node().anim().play("drop");
      }
    }
    void start() override { run(); }
  };
  node.add<Round>();
  for (int round = 0; round < 2; ++round) {
    while (node.anim().current().empty()) world.frame(0.05);
    EXPECT_EQ(node.pose.offset.y, 420);
    while (!node.anim().current().empty()) world.frame(0.05);
    EXPECT_EQ(node.pose.offset.y, 0);
  }
}

TEST_F(Clips, AScenesMotionsPlayWheneverTheNodeIsShown) {
  Value scene;
  ASSERT_TRUE(parseJson(R"({"name": "mark", "w": 50, "h": 50, "anim": [0.1, "pop", "sway"]})", scene));
  Node& mark = world.canvas().add(makeScene(scene));
  for (int round = 0; round < 2; ++round) {
    mark.setActive(false);
    mark.setActive(true);
    world.frame(0.05);
    EXPECT_EQ(mark.pose.scale.x, 0) << "an entrance waits out of sight";
    for (int i = 0; i < 12; ++i) world.frame(0.05);
    EXPECT_FLOAT_EQ(mark.pose.scale.x, 1);
    EXPECT_GT(mark.pose.turn.z, 1);
  }
}

}  // namespace
}  // namespace eng

// The contract that games rely on: what happens in a frame, in which order, and what ends what.
#include <gtest/gtest.h>

#include <thread>
#include <utility>

#include "engine/anim.h"
#include "engine/player.h"
#include "engine/scene.h"
#include "engine/tween.h"
#include "engine/ui.h"

namespace eng {
namespace {

std::string said;  // what happened, in order
void say(const std::string& what) { said += (said.empty() ? "" : " ") + what; }
std::string happened() { return std::exchange(said, ""); }

struct Contract : testing::Test {
  World world;
  Node& node = world.canvas().add("a");
  void SetUp() override { said.clear(); }
};

struct Probe : Component {
  void wake() override { say("wake"); }
  void shown() override { say("shown"); }
  void start() override { say("start"); }
  void step() override { say("step"); }
  void update() override { say("update"); }
  void late() override { say("late"); }
  void hidden() override { say("hidden"); }
  void destroyed() override { say("destroyed"); }
};

TEST_F(Contract, AComponentLivesThroughItsHooksInOrder) {
  node.setActive(false);
  Ref<Probe> probe = node.add<Probe>();
  EXPECT_EQ(happened(), "");
  node.setActive(true);
  EXPECT_EQ(happened(), "wake shown");
  world.frame(0.021);
  EXPECT_EQ(happened(), "start step update late");
  node.setActive(false);
  world.frame(0.021);
  EXPECT_EQ(happened(), "hidden");
  node.setActive(true);
  EXPECT_EQ(happened(), "shown");
  node.destroy();
  EXPECT_TRUE(probe && probe->node().parent());  // there until the frame's end
  world.frame(0.021);
  EXPECT_EQ(happened(), "hidden destroyed");
  EXPECT_FALSE(probe);
}

TEST_F(Contract, WhatGoesBeforeItsFirstFrameStillSaysGoodbyeOnce) {
  Node& child = node.add("child");
  child.add<Probe>();
  child.destroy();
  node.destroy();
  world.frame(0.021);
  EXPECT_EQ(happened(), "wake shown hidden destroyed");

  const Ref<Probe> probe = world.canvas().add("b").add<Probe>();
  probe->destroyNow();
  EXPECT_EQ(happened(), "wake shown hidden destroyed");
  EXPECT_FALSE(probe);
}

struct Order : Component {
  void start() override {
    say("start");
    tween(node(), 0.1).moveTo({1, 0}).then([] { say("tween"); });
    node().anim().play("clip").then([] { say("clip"); });
    after(0.1, [] { say("call"); });
    wait();
    waitForDrawing();
    node().get<Button>().click.add([] { say("click"); });
  }
  Routine wait() {
    co_await seconds(0.1);
    say(node().position.x == 1 ? "routine" : "too early");
  }
  Routine waitForDrawing() {
    co_await seconds(0.1);
    co_await endOfFrame();
    say("end");
  }
  void sayLater(const char* what) const {
    if (Time::now > 0.15) say(what);
  }
  void step() override { sayLater("step"); }
  void update() override { sayLater("update"); }
  void late() override { sayLater("late"); }
};

TEST_F(Contract, WhatFallsDueInOneFrameComesInThisOrder) {
  node.size = {10, 10};
  node.solid = true;
  node.add<Button>();
  Value clips = Value::map();
  clips.add("clip", Value::map()).add("seconds", 0.1);
  node.add<Anim>().clips = clips;
  node.add<Order>();
  std::thread([] { World::post([] { say("posted"); }); }).join();
  world.frame(0.06);
  EXPECT_EQ(happened(), "posted start");
  world.frame(0.05);
  Input::finger(0, true, {});
  Input::finger(0, false, {});
  world.frame(0.05);
  EXPECT_EQ(happened(), "click step step step update tween clip call routine late end");
}

struct Named : Component {
  void update() override { say(node().name()); }
};
TEST_F(Contract, UpdatesComeInTheOrderOfWaking) {
  Node& late = node.add("late");
  late.setActive(false);
  late.add<Named>();
  world.canvas().add("early").add<Named>();
  late.setActive(true);
  world.frame(0.01);
  EXPECT_EQ(happened(), "early late");
}

struct Quitter : Component {
  void start() override {
    after(0, [] { say("call"); });
    tween(node(), 0).then([] { say("tween"); });
    later();
  }
  Routine later() {
    co_await nextFrame();
    say("routine");
  }
  void step() override {
    say("step");
    node().parent()->destroy();
    say("goes on");
  }
  void update() override { say("update"); }
  void destroyed() override { say("destroyed"); }
};
TEST_F(Contract, NothingOfADestroyedGameStartsNotEvenTheFramesSecondStep) {
  node.add("inner").add<Quitter>();
  world.frame(0.05);
  world.frame(0.05);
  EXPECT_EQ(happened(), "step goes on destroyed");
}

struct User : Component {
  Ref<Node> other;
  void update() override {
    say("try");
    other->position = {};
    say("never");
  }
};
TEST_F(Contract, AnAbsentReferenceCostsOneHookAndNotTheApp) {
  Node& other = world.canvas().add("b");
  User& user = node.add<User>();
  user.other = other;
  other.destroy();
  world.frame(0.01);
  happened();
  world.frame(0.01);
  world.frame(0.01);
  EXPECT_EQ(happened(), "try try");
  ASSERT_EQ(errors().size(), 2u);
  EXPECT_EQ(errors()[0], "User update: absent Node");
  EXPECT_EQ(user.other, Ref<Node>());
  Node& again = world.canvas().add("b");  // may lie at the same address
  EXPECT_FALSE(user.other == Ref<Node>(again));
}

struct Waiter : Component {
  int calls = 0;
  void tick() { ++calls; }
  Routine outer() {
    co_await inner(2);
    say("inner over");
    co_await seconds(0);
    say("next frame");
  }
  Routine inner(int count) {
    for (; count > 0; --count) {
      say(std::to_string(count));
      co_await nextFrame();
    }
  }
  Routine fails() {
    co_await nextFrame();
    Ref<Node>()->destroy();
  }
  Routine failsAtOnce() {
    Ref<Node>()->destroy();
    co_return;
  }
  Routine insists() {
    for (; calls < 3; ++calls) co_await failsAtOnce();
  }
};
TEST_F(Contract, ALoopOverARoutineThatThrowsLetsFramesPass) {
  node.add<Waiter>().insists();
  EXPECT_EQ(errors().size(), 1u);
  world.frame(0.01);
  EXPECT_EQ(errors().size(), 2u);
}
TEST_F(Contract, RoutinesWaitForEachOtherAndAlsoInAPause) {
  Waiter& waiter = node.add<Waiter>();
  waiter.outer();
  EXPECT_EQ(happened(), "2");  // the first step runs at once
  world.frame(0.01);
  EXPECT_EQ(happened(), "1");
  world.frame(0.01);
  EXPECT_EQ(happened(), "inner over");
  Time::scale = 0;
  waiter.after(realSeconds(0.02), [] { say("real"); });
  waiter.after(0.01, [] { say("never"); });
  world.frame(0.02);
  EXPECT_EQ(happened(), "next frame real");

  const Routine failing = waiter.fails();
  world.frame(0.01);
  EXPECT_FALSE(failing.running());
  EXPECT_EQ(errors().size(), 1u);
}

TEST_F(Contract, APauseStopsStepsOnly) {
  node.add<Probe>();
  world.frame(0.02);
  happened();
  Time::scale = 0;
  world.frame(0.3);
  EXPECT_EQ(happened(), "update late");
}

TEST_F(Contract, WhatMovesEndsWithTheComponentThatMovesIt) {
  Waiter& game = world.canvas().add("game").add<Waiter>();
  game.tween(node, 0.1).xTo(100).then([] { say("never"); });
  game.after(0.1, [] { say("never"); });
  world.frame(0.05);
  const float there = node.position.x;
  game.node().destroy();
  for (int i = 0; i < 5; ++i) world.frame(0.05);
  EXPECT_EQ(happened(), "");
  EXPECT_EQ(node.position.x, there);
}

TEST_F(Contract, HidingEndsRoutinesAndHoldsClipsButNotCallsAndTweens) {
  Waiter& waiter = node.add<Waiter>();
  const Routine counting = waiter.inner(5);
  waiter.after(0.015, [] { say("call"); });
  waiter.tween(node, 0.02).xTo(7);
  node.anim().play("ruchang").then([] { say("clip"); });
  node.setActive(false);
  EXPECT_FALSE(counting.running() || waiter.inner(1).running());
  for (int i = 0; i < 60; ++i) world.frame(0.02);
  EXPECT_EQ(happened(), "5 call");
  EXPECT_EQ(node.position.x, 7);
  node.setActive(true);
  for (int i = 0; i < 26; ++i) world.frame(0.02);
  EXPECT_EQ(happened(), "clip");
}

TEST_F(Contract, AFrameCountsAtMostAThirdOfASecond) {
  world.frame(5);
  EXPECT_DOUBLE_EQ(Time::now, 1. / 3);
}

TEST_F(Contract, NothingLeapsWhileTheMachineStumbles) {
  struct Runner : Component {
    std::vector<double> steps;
    void update() override { steps.push_back(Time::delta); }
  };
  const Runner& runner = node.add<Runner>();
  world.pass(0.3);
  EXPECT_NEAR(Time::now, 0.3, 1e-9);
  EXPECT_LT(std::ranges::max(runner.steps), 0.13);
  world.pass(5);
  EXPECT_NEAR(Time::now, 0.3 + 1. / 3, 1e-9);
}

TEST_F(Contract, CallsAreClearedByNamingThemAgain) {
  Waiter& waiter = node.add<Waiter>();
  waiter.every(0.01, {&waiter, &Waiter::tick});
  waiter.after(0.03, {&waiter, &Waiter::tick});
  world.frame(0.01);
  EXPECT_EQ(waiter.calls, 1);
  waiter.cancel({&waiter, &Waiter::tick});
  world.frame(0.1);
  EXPECT_EQ(waiter.calls, 1);
  waiter.every(0.03, {&waiter, &Waiter::tick});
  for (int i = 0; i < 6; ++i) world.frame(0.1);
  EXPECT_EQ(waiter.calls, 21);  // once for each period that passed
  const Handler<> lambda = [] {}, copy = lambda, other = [] {};
  EXPECT_TRUE(lambda == copy && !(lambda == other));
  const Handler<> late(&waiter, &Waiter::tick);
  node.destroy();
  world.frame(0.01);
  late();  // nothing: its object is gone
}

struct Partner : Component {
  Ref<Node> child, outside;
  std::vector<Ref<Text>> texts;
  int number = 3;
  FIELDS(Component, child, outside, texts, number)
  void wake() override { say(child && child->parent() ? "whole" : "in parts"); }
};
COMPONENT(Partner)

TEST_F(Contract, ScenesAndClonesAreCompleteBeforeTheyWake) {
  Value scene;
  ASSERT_TRUE(parseJson(R"({"name": "root", "kids": [
      {"name": "hand"},
      {"name": "it", "run": {"Partner": {"outside": {"node": 1}, "number": 4}}, "kids": [
        {"name": "child"}, {"name": "texts", "kids": [{"name": "t1", "text": {"s": "x"}}, {"name": "t2"}]}]}]})",
                        scene));
  Node& root = world.canvas().add(makeScene(scene));
  EXPECT_EQ(happened(), "whole");
  Partner& partner = root.child("it").get<Partner>();
  EXPECT_EQ(partner.child->name() + partner.outside->name(), "childhand");
  EXPECT_EQ(partner.number, 4);
  ASSERT_EQ(partner.texts.size(), 2u);
  EXPECT_EQ(partner.texts[0]->text, "x");
  EXPECT_EQ(missing(), std::vector<std::string>{"t2: Text"});  // a stand-in, and a line for the log

  Node& copy = partner.node().clone(root);
  EXPECT_EQ(happened(), "whole");
  const Partner& twin = copy.get<Partner>();
  EXPECT_EQ(copy.name(), "it(Clone)");
  EXPECT_EQ(twin.number, 4);
  EXPECT_EQ(twin.child, Ref<Node>(copy.child("child")));  // its own part
  EXPECT_EQ(twin.outside, partner.outside);               // not a part: the same
  copy.child("some/thing").position = {1, 2};
  EXPECT_EQ(copy.find("some/thing")->position.y, 2);
  EXPECT_EQ(missing().size(), 2u);
}

TEST_F(Contract, PlacesAreMeasuredFromTheParentsCornersInEveryWindow) {
  Node& page = node.add("page");
  node.size = {1280, 720};
  page.fill = true;
  Node& back = page.add("back");
  back.anchor = {-1, 1};
  back.position = {72, -64};
  world.frame(0.01);
  EXPECT_EQ(Player::placeOf(back).x, -568);
  node.size = {1600, 720};
  world.frame(0.01);
  EXPECT_FLOAT_EQ(Player::placeOf(back).x, -728);
  page.setActive(false);
  node.size = {1000, 720};
  world.frame(0.01);
  page.setActive(true);  // it has missed the change, and is to be right at once
  EXPECT_FLOAT_EQ(Player::placeOf(back).x, -428);
  node.size = {1600, 720};
  world.frame(0.01);

  back.moveTo(world.canvas());  // stays where it is
  EXPECT_FLOAT_EQ(Player::placeOf(back).x, -728);
  World::setUnit(100);  // for a scene that counts otherwise
  EXPECT_FLOAT_EQ(Player::placeOf(back).x, -728);
  EXPECT_FLOAT_EQ(back.worldPosition().x, -7.28f);
}

}  // namespace
}  // namespace eng

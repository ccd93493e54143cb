#include "engine/input.h"

#include <gtest/gtest.h>

#include <cstring>
#include <utility>

#include "engine/controls.h"
#include "engine/player.h"
#include "engine/ui.h"

namespace eng {
namespace {

struct Fingers : testing::Test {
  World world;
  Player child{world};
  std::string said;
  void say(const std::string& what) { said += (said.empty() ? "" : " ") + what; }
  std::string happened() { return std::exchange(said, ""); }

  Node& place(Node& parent, const char* name, Vec at, Vec size = {100, 100}) {
    Node& node = parent.add(name);
    node.position = at;
    node.size = size;
    node.solid = true;
    return node;
  }
  Node& button(const char* name, Vec at) {
    Node& node = place(world.canvas(), name, at);
    node.add<Button>().click.add([this, name] { say(name); });
    return node;
  }
};

TEST_F(Fingers, AClickGoesToTheTopmostAndIsLetGoWhereItBegan) {
  Node& low = button("low", {});
  Node& high = button("high", {50, 0});
  const Vec both{30, 0};
  child.tapAt(both);
  EXPECT_EQ(happened(), "high");
  EXPECT_EQ(Input::focus, &high);
  child.drag({-30, 0}, {70, 0});
  EXPECT_EQ(happened(), "");
  EXPECT_EQ(Input::focus, &low);
  high.get<Button>().down.add([&] { say(Input::focus == &high ? "focused" : "too early"); });
  child.tapAt(both);
  EXPECT_EQ(happened(), "focused high");
  high.interactable = false;  // shut, but still in the way
  child.tapAt(both);
  EXPECT_EQ(happened(), "");
  EXPECT_FALSE(Input::focus);
}

TEST_F(Fingers, PassThroughWhatIsHiddenInAnyWay) {
  button("low", {});
  Node& high = button("high", {});
  const struct {
    const char* how;
    void (*hide)(Node&);
  } ways[] = {{"scale", [](Node& node) { node.scale = {}; }},
              {"parked",
               [](Node& node) {
                 node.position = Vec{1, 1, 1} * 3.4028235e38f;
               }},
              {"alpha", [](Node& node) { node.alpha = 0; }},
              {"touchable", [](Node& node) { node.touchable = false; }},
              {"active", [](Node& node) { node.setActive(false); }}};
  for (const auto& way : ways) {
    way.hide(high);
    child.tapAt({});
    EXPECT_EQ(happened(), "low") << way.how;
    high.scale = {1, 1, 1};
    high.position = {};
    high.alpha = 1;
    high.touchable = true;
    high.setActive(true);
  }
  high.get<Button>().click.add([&] { high.destroy(); });
  high.get<Button>().click.add([&] { say("never"); });
  child.tapAt({});
  EXPECT_EQ(happened(), "high");
  child.tapAt({});
  EXPECT_EQ(happened(), "low");
}

TEST_F(Fingers, DragWhatTakesItAndClickTheRest) {
  Node& card = place(world.canvas(), "card", {});
  Touch& touch = card.add<Touch>();
  touch.click.add([&] { say("click"); });
  touch.dragBegin.add([&] { say("begin"); });
  touch.drag.add([&](Vec to) { card.position = to; });
  touch.dragEnd.add([&] { say("end"); });
  child.drag({}, {25, 0});  // a small child's finger never keeps quite still
  EXPECT_EQ(happened(), "click");
  child.drag({}, {200, 50});
  EXPECT_EQ(happened(), "begin end");
  EXPECT_EQ(card.position, (Vec{200, 50}));

  Node& onCard = place(card, "button", {});
  onCard.add<Button>().click.add([&] { say("button"); });
  child.tapAt({200, 50});
  EXPECT_EQ(happened(), "button");
  child.drag({200, 50}, {0, 0});  // the button has no use for a drag, the card below has
  EXPECT_EQ(happened(), "begin end");

  button("alone", {0, -200});
  child.drag({-40, -200}, {40, -200});  // nobody wants the drag, so it is a click
  EXPECT_EQ(happened(), "alone");
}

TEST_F(Fingers, SeveralAtOnceHoldSeveralThings) {
  for (int i = 0; i < 2; ++i) {
    Touch& touch = place(world.canvas(), "card", {i * 200.f, 0}).add<Touch>();
    touch.drag.add([this](Vec to) { say(std::to_string(Input::pointer().finger) + ":" + std::to_string(int(to.x))); });
    Input::finger(i, true, {i * 200.f, 0});
  }
  child.frame();
  Input::finger(1, true, {250, 0});
  Input::finger(0, true, {-50, 0});
  child.frame();
  EXPECT_EQ(happened(), "1:250 0:-50");
  ASSERT_TRUE(Input::finger(1));
  EXPECT_EQ(Input::finger(1)->moved, (Vec{50, 0}));
  Input::finger(1, false, {250, 0});
  child.frame();
  EXPECT_FALSE(Input::finger(1));
}

TEST_F(Fingers, ARestingHandPressesNothingWhenItIsLifted) {
  button("card", {});
  button("other", {300, 0});
  constexpr int resting = 1, playing = 2;
  const auto rest = [&](bool beside) {
    Input::finger(resting, true, {});
    child.run(3);
    if (beside) {
      Input::finger(playing, true, {300, 0});
      child.frame();
      Input::finger(playing, false, {300, 0});
    }
    child.run(1);
    Input::finger(resting, false, {});
    child.frame();
    return happened();
  };
  EXPECT_EQ(rest(true), "other");
  EXPECT_EQ(rest(false), "card") << "a long press is a tap";
}

TEST_F(Fingers, WhatHasItsRightMomentIsClickedByThePress) {
  button("jump", {}).get<Button>().atOnce = true;
  Input::finger(1, true, {});
  child.frame();
  EXPECT_EQ(happened(), "jump");
  child.run(0.5);
  Input::finger(1, false, {});
  child.frame();
  EXPECT_EQ(happened(), "");
  for (const Key ok : {Key::Enter, Key::Space, Key::T}) {
    child.press(ok);
    EXPECT_EQ(happened(), "jump");
  }
}

TEST_F(Fingers, TapsInARowAreCounted) {
  Node& card = button("card", {});
  card.get<Button>().click.add([&] { say(std::to_string(Input::pointer().taps)); });
  const auto tapAfter = [&](double seconds, Vec place) {
    child.run(seconds);
    child.tapAt(place);
    return happened();
  };
  EXPECT_EQ(tapAfter(0, {}), "card 1");
  card.interactable = false;
  EXPECT_EQ(tapAfter(0.05, {}), "");
  card.interactable = true;
  EXPECT_EQ(tapAfter(0.05, {35, 35}), "card 3") << "also those that pressed nothing count";
  EXPECT_EQ(tapAfter(0.5, {}), "card 1");
  button("other", {100, 0});
  tapAfter(0.1, {100, 0});
  EXPECT_EQ(tapAfter(0.1, {}), "card 1") << "to and fro is no double tap";
}

TEST_F(Fingers, TwoOnOneThingAreOneTap) {
  Node& card = place(world.canvas(), "card", {}, {200, 100});
  card.add<Button>().click.add([&] { say(std::to_string(Input::pointer().taps)); });
  constexpr int resting = 1, playing = 2, next = 3;
  const auto touch = [&](int finger, Vec at) {
    Input::finger(finger, true, at);
    child.run(0.1);
  };
  const auto lift = [&](int finger, Vec at) {
    Input::finger(finger, false, at);
    child.run(0.1);
    return happened();
  };
  touch(playing, {-40, 0});
  touch(next, {40, 0});
  EXPECT_EQ(lift(next, {40, 0}), "");
  EXPECT_EQ(lift(playing, {-40, 0}), "1");
  child.run(1);

  touch(resting, {0, 40});
  child.run(1);
  for (const Vec at : {Vec{-40, 0}, Vec{40, 0}}) {
    touch(playing, at);
    EXPECT_EQ(lift(playing, at), "1") << "a resting hand joins no taps";
  }
}

TEST_F(Fingers, TapsThatGoOnForLongCountAnew) {
  button("card", {}).get<Button>().click.add([&] { say(std::to_string(Input::pointer().taps)); });
  std::string heard;
  for (int tap = 1; tap <= 12; ++tap) {
    child.run(0.1);
    Input::finger(0, true, {});
    child.run(0.1);
    Input::finger(0, false, {});
    child.run(0.1);
    heard += happened().back();
  }
  EXPECT_EQ(heard, "123456123456") << "for what has come up meanwhile";
}

TEST_F(Fingers, APressMayWaitUntilWhatItIsMeantForHasOpened) {
  Node& card = button("card", {});
  card.get<Button>().setEnabled(false);
  Input::beforePress().add([&](bool& waits) {
    waits = !card.get<Button>().enabled();
    card.get<Button>().setEnabled(true);
  });
  child.tapAt({});
  EXPECT_EQ(happened(), "card");
}

TEST_F(Fingers, AThingThatIsShutHearsOfTheFingerThatCameTooEarly) {
  Node& card = button("card", {});
  Button& touch = card.get<Button>();
  touch.early.add([&] { say("early"); });
  touch.dragBegin.add([&] { say("drag"); });
  touch.setEnabled(false);
  child.tapAt({});
  EXPECT_EQ(happened(), "early");
  Input::finger(0, true, {});
  child.run(0.5);
  touch.setEnabled(true);
  Input::finger(0, false, {});
  child.run(0.5);
  EXPECT_EQ(happened(), "card") << "it opens under a finger, which may tremble or keep still";
  touch.setEnabled(false);
  Input::finger(0, true, {});
  child.run(0.5);
  touch.setEnabled(true);
  child.drag({}, {200, 0});
  EXPECT_EQ(happened(), "drag") << "it takes hold of what opens under it";
  child.run(1);
  Input::finger(0, true, {});
  child.run(0.1);
  touch.setEnabled(false);
  child.run(0.1);
  Input::finger(0, false, {});
  child.run(0.1);
  EXPECT_EQ(happened(), "early") << "it has shut again under the finger";
  Input::finger(0, true, {});
  child.run(0.1);
  card.position.x += 400;
  Input::finger(0, false, {});
  child.run(0.1);
  EXPECT_EQ(happened(), "early") << "it has moved on under the finger";
}

TEST_F(Fingers, AButtonThatOpensUnderAFingerIsPressedAlsoBesideAGesture) {
  Node& card = place(world.canvas(), "card", {});
  Touch& gesture = card.add<Touch>();
  Button& touch = card.add<Button>();
  touch.click.add([&] { say("card"); });
  for (Touch* part : {&gesture, static_cast<Touch*>(&touch)}) part->setEnabled(false);
  Input::finger(0, true, {});
  child.run(0.1);
  for (Touch* part : {&gesture, static_cast<Touch*>(&touch)}) part->setEnabled(true);
  Input::finger(0, false, {});
  child.run(0.1);
  EXPECT_EQ(happened(), "card");
}

TEST_F(Fingers, TheSecondHalfOfADoubleTapPressesNothingOnTheNextPage) {
  button("open", {}).get<Button>().click.add([&] {
    button("on the next page", {});
    Input::pageTurned();
  });
  child.hand = Player::OnAndOn;
  child.tapAt({});
  EXPECT_EQ(happened(), "open");
  child.tapAt({});
  EXPECT_EQ(happened(), "on the next page on the next page on the next page on the next page on the next page");
}

TEST_F(Fingers, WhoTapsOnAndOnIsHeardAgainOnceItCanHaveSeenTheNextPage) {
  const struct {
    bool isUnasked;
    double apart;  // seconds
    const char* heard;
  } cases[] = {{false, 0.2, "open......next.next."}, {false, 0.6, "open.next."}, {true, 0.6, "open...next."}};
  for (const auto& page : cases) {
    child.run(2);
    button("open", {}).get<Button>().click.add([&] {
      button("next", {});
      Input::pageTurned(page.isUnasked);
    });
    std::string heard;
    while (heard.size() < std::strlen(page.heard)) {
      Input::finger(0, true, {});
      child.run(0.1);
      Input::finger(0, false, {});
      child.run(page.apart);
      heard += happened() + '.';
    }
    EXPECT_EQ(heard, page.heard);
  }
}

TEST_F(Fingers, NorDoesTheSecondHalfOfADoublePressOnTheRemote) {
  Input::focus = button("open", {});
  Input::focus->get<Button>().click.add([&] {
    Input::focus = button("on the next page", {100, 0});
    Input::pageTurned();
  });
  const auto pressAfter = [&](double seconds) {
    child.run(seconds);
    for (const bool down : {true, false}) {
      Input::key(Key::Enter, down);
      child.frame();
    }
    return happened();
  };
  EXPECT_EQ(pressAfter(0), "open");
  EXPECT_EQ(pressAfter(0.42), "");  // a finger would have been lifted 0.2 seconds later
  EXPECT_EQ(pressAfter(0.6), "on the next page");
}

// As where a page shows another view, or a game its next question.
TEST_F(Fingers, TheSecondHalfOfADoubleTapPressesNothingThatTakesThePlaceOfTheFirst) {
  Node &leave = button("leave", {}), &card = button("card", {20, 0});
  card.setActive(false);
  leave.get<Button>().click.add([&] {
    leave.setActive(false);
    card.setActive(true);
  });
  child.hand = Player::OnAndOn;
  child.tapAt({});
  EXPECT_EQ(happened(), "leave");
  child.hand = Player::Sure;
  child.tapAt({});
  EXPECT_EQ(happened(), "card") << "a child that looks first is heard";
}

TEST_F(Fingers, SmallControlsReachFartherAndWindowsCutOff) {
  Node& window = place(world.canvas(), "window", {}, {200, 200});
  window.add<Mask>();
  Node& small = place(window, "small", {80, 0}, {20, 20});
  small.reach = 88;
  small.add<Button>().click.add([&] { say("small"); });
  child.tapAt({50, 0});
  EXPECT_EQ(happened(), "small");
  child.tapAt({110, 0});
  EXPECT_EQ(happened(), "");
}

TEST_F(Fingers, TheMouseTellsWhatItHoversOver) {
  Touch& touch = place(world.canvas(), "card", {}).add<Touch>();
  touch.enter.add([&] { say("enter"); });
  touch.leave.add([&] { say("leave"); });
  for (float x : {0.f, 20.f, 300.f}) {
    Input::hover({x, 0});
    child.frame();
  }
  EXPECT_EQ(happened(), "enter leave");
}

TEST_F(Fingers, OnlyTheLastOfThemLeavesACard) {
  Touch& touch = place(world.canvas(), "card", {}).add<Touch>();
  touch.leave.add([&] { say("leave"); });
  for (const int finger : {0, 1}) Input::finger(finger, true, {});
  child.frame();
  Input::finger(0, true, {300, 0});
  child.frame();
  EXPECT_EQ(happened(), "");
  Input::finger(1, true, {300, 0});
  child.frame();
  EXPECT_EQ(happened(), "leave");
}

struct Cook : Component {
  int served = 0;
  void serve() { ++served; }
  OPERATIONS(Component, serve)
};
TEST_F(Fingers, AButtonCallsItsOperationUnlessThePressIsTakenBack) {
  Cook& cook = world.canvas().add<Cook>();
  button("bell", {}).get<Button>().operation = "serve";
  EXPECT_TRUE(child.tap("bell"));
  child.press(Key::Enter);  // the remote clicks what the finger touched last
  Input::beforeTouch().add([&](Ref<Node> node, bool& counts) { counts = !node || node->name() != "bell"; });
  EXPECT_TRUE(child.tap("bell"));
  EXPECT_EQ(happened(), "bell bell");
  EXPECT_EQ(cook.served, 2);
}

TEST_F(Fingers, WhoTapsOnAtOkDoesNotPressWhatTheRingHasGoneOnTo) {
  Node &first = button("first", {}), &next = button("next", {200, 0});
  first.get<Button>().click.add([&] { Input::focus = next; });
  for (const double pause : {0.4, 0.7}) {
    Input::focus = first;
    for (int presses = 0; presses < 3; ++presses) {
      child.press(Key::Enter);
      child.run(pause);
    }
    EXPECT_EQ(happened(), pause < 0.5 ? "first" : "first next next");
    child.run(1);
  }
}

// A game hears no OK that comes before anybody can have seen where the ring has gone by itself.
TEST_F(Fingers, TheChildItselfLeadsTheRingByAnArrowThatIsHeld) {
  Input::focus = button("first", {});
  for (const float x : {200.f, 400.f}) button("next", {x, 0});
  Input::beforeTouch().add([](Ref<Node>, bool& counts) { counts = !Input::pointer().isRingNew; });
  for (const bool down : {true, true, false}) {  // the second one is the key's own repeating
    Input::key(Key::Right, down);
    child.run(0.15);
  }
  child.press(Key::Enter);
  EXPECT_EQ(happened(), "next");
}

TEST_F(Fingers, ArrowsMoveTheFocusStraightAheadAndNear) {
  Node& a = button("a", {});
  Node& right = button("right", {200, 20});
  button("far right", {400, 0});
  Node& above = button("above", {-30, 200});
  Node& below = button("below", {0, -200});
  Input::focus = a;
  auto go = [&](Key key) {
    Input::focus = a;
    child.press(key);
    return Input::focus->name();
  };
  EXPECT_EQ(go(Key::Right), "right");
  EXPECT_EQ(go(Key::Up), "above");
  EXPECT_EQ(go(Key::Left), "a");
  above.interactable = false;
  EXPECT_EQ(go(Key::Up), "a");
  right.setActive(false);
  EXPECT_EQ(go(Key::Right), "far right");
  a.get<Button>().right_ = below;
  EXPECT_EQ(go(Key::Right), "below");
  above.destroy();
  Node& field = place(world.canvas(), "field", {0, 300}, {500, 80});
  field.add<Button>();
  button("left column", {-130, 180});
  button("right column", {160, 180});
  Input::focus = field;
  child.press(Key::Down);
  EXPECT_EQ(Input::focus->name(), "left column") << "not what lies further down, below the gap";
  for (const char* name : {"field", "left column", "right column"}) world.canvas().child(name).destroy();
  Node& window = place(world.canvas(), "window", {-550, 0});
  window.add<Mask>();
  place(window, "cut off", {-200, 0}).add<Button>();
  EXPECT_EQ(go(Key::Left), "a") << "what its window cuts off is out of reach, also beyond the screen";

  Node& sheet = place(world.canvas(), "open panel", {0, -200}, {1280, 300});
  EXPECT_EQ(go(Key::Down), "a") << "what lies under a panel is out of reach for the remote, too";
  sheet.position = {};
  happened();
  Input::focus = a;
  child.press(Key::Enter);
  EXPECT_EQ(happened(), "");
  sheet.destroy();
  a.destroy();
  child.press(Key::Right);
  EXPECT_TRUE(Input::focus) << "a remote is never lost";
}

// As on the map, in the list of tasks and among the settings.
TEST_F(Fingers, ArrowsKeepToTheRowAndLeaveItForTheNextOne) {
  for (const auto& [name, at] : {std::pair("ranks", Vec{-100, -300}),
                                 {"island", {20, -170}},
                                 {"sign in", {400, -290}},
                                 {"back", {-560, 300}},
                                 {"first row", {450, 180}},
                                 {"third row", {-500, -60}},
                                 {"second row", {450, 60}},
                                 {"top", {570, 300}}})
    button(name, at);
  const struct {
    const char* from;
    Key key;
    const char* to;
  } ways[] = {{"ranks", Key::Right, "sign in"},   {"sign in", Key::Left, "ranks"},
              {"back", Key::Down, "first row"},   {"first row", Key::Down, "second row"},
              {"island", Key::Left, "third row"}, {"second row", Key::Right, "second row"}};
  for (const auto& way : ways) {
    Input::focus = world.canvas().child(way.from);
    child.press(way.key);
    EXPECT_EQ(Input::focus->name(), way.to) << "from " << way.from;
  }
}

// Beside the list stand tabs, each a little lower or higher than a row.
TEST_F(Fingers, ArrowsKeepToTheListOfSettings) {
  for (const auto& [name, height] : {std::pair("study", 190), {"sound", 80}, {"about", -30}, {"privacy", -140}})
    button(name, {-450, float(height)});
  Node& list = place(world.canvas(), "list", {150, 0}, {900, 500});
  list.add<ScrollView>();
  Node& rows = place(list, "content", {}, {900, 900});
  const auto row = [&](const char* name, Vec at) { place(rows, name, at).add<Button>(); };
  row("units a day", {0, 200});
  row("hints", {390, 30});
  row("map's buttons", {-390, -120});
  world.frame(0);
  Input::focus = rows.child("units a day");
  for (const char* next : {"hints", "map's buttons", "map's buttons"}) {
    child.press(Key::Down);
    EXPECT_EQ(Input::focus->name(), next);
  }
  for (const char* next : {"hints", "units a day"}) {
    child.press(Key::Up);
    EXPECT_EQ(Input::focus->name(), next);
  }
}

TEST_F(Fingers, TheFocusIsToldWhereItComesAndGoes) {
  for (const char* name : {"a", "b"}) {
    Button& control = button(name, {name[0] == 'a' ? 0.f : 200.f, 0}).get<Button>();
    control.selected.add([this, name] { say(std::string("+") + name); });
    control.deselected.add([this, name] { say(std::string("-") + name); });
  }
  Input::focus = world.canvas().find("a");
  child.press(Key::Right);
  child.tapAt({0, 300});
  EXPECT_EQ(happened(), "+a -a +b -b");
}

struct Steps : Component {
  int inSteps = 0, inFrames = 0;
  void step() override { inSteps += Input::pressed(Key::Up); }
  void update() override { inFrames += Input::pressed(Key::Up); }
};
TEST(Keys, APressIsSeenByOneFrameAndOneFixedStep) {
  for (double length : {0.005, 0.017, 0.05}) {  // none, one or several fixed steps in a frame
    World world;
    Steps& steps = world.canvas().add("a").add<Steps>();
    world.frame(length);
    for (int i = 0; i < 10; ++i) {
      Input::key(Key::Up, true);
      world.frame(length);
    }  // held: the system repeats it
    EXPECT_EQ(steps.inSteps, 1);
    EXPECT_EQ(steps.inFrames, 1);
  }
}

}  // namespace
}  // namespace eng

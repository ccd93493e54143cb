/*
 * Plays taps, drags and keys through a Player in a small world and compares the words that the
 * handlers wrote, in their order, with those expected. Pauses between clicks matter, because a
 * click too soon after another is dropped, whichever node it hits. Settings that outlive a test,
 * such as the time scale and the package hook, are put back at its end.
 */
#include "app/ui/UIEventManager.h"

#include <gtest/gtest.h>

#include "app/ui/UIManager.h"
#include "engine/controls.h"
#include "engine/player.h"

namespace app {
namespace {

// Built anew for each test, so told starts empty, and the new world lets the first click through
// however soon it comes.
class Events : public testing::Test {
 protected:
  // Solid but without a control; the test or the handler it adds makes it one.
  Node& button(const char* name, Vec place) {
    Node& node = world.canvas().add(name);
    node.position = place;
    node.size = {100, 100};
    node.solid = true;
    return node;
  }
  Handler<> tells(const std::string& what) {
    return [=, this] { told += what + " "; };
  }
  World world;
  Player player{world};
  std::string told;
};

TEST_F(Events, OneClickRunsTheControlsOwnEventAndTheLastHandlerOnce) {
  Node& a = button("a", {});
  a.add<Button>().click.add(tells("own"));
  UIEventManager::AddOnClickHandler(a, tells("first"));
  UIEventManager::AddOnClickHandler(a, tells("second"));
  player.tap(a);
  EXPECT_EQ(told, "own second ");
  player.run(0.2);
  // The tap left the focus on a, so Enter clicks the same control.
  player.press(Key::Enter);
  EXPECT_EQ(told, "own second own second ");
  player.run(0.2);
  UIEventManager::RemoveClickHandler(a);
  player.tap(a);
  // Only the listener's hook was taken off; the control's own event still runs.
  EXPECT_EQ(told, "own second own second own ");
}

TEST_F(Events, ADoubleTapCountsOnceAlsoInAPause) {
  Node &a = button("a", {}), &b = button("b", {300, 0});
  UIEventManager::AddOnClickHandler(a, tells("a"));
  UIEventManager::AddOnClickHandler(b, tells("b"));
  // Game time stands still, so this passes only if the guard against double taps counts real time.
  Time::scale = 0;
  const auto tapAtOnce = [&](Node& node) {  // faster than a finger
    for (const bool isDown : {true, false}) {
      Input::finger(0, isDown, Player::placeOf(node));
      player.frame();
    }
  };
  tapAtOnce(a);
  // Another node, but the same guard: this tap comes too soon after the one on a.
  tapAtOnce(b);
  EXPECT_EQ(told, "a ");
  player.run(0.15);
  player.tap(b);
  EXPECT_EQ(told, "a b ");
  Time::scale = 1;
}

TEST_F(Events, ADragOnAButtonMovesTheListUnlessTheButtonWantsIt) {
  Node& list = button("list", {});
  list.size = {400, 400};
  Node& content = list.add("content");
  content.size = {400, 2000};
  Node& a = content.add("a");
  a.position = {0, 900};
  a.size = {100, 100};
  a.solid = true;
  ScrollView& view = list.add<ScrollView>();
  UIEventManager::AddOnClickHandler(a, tells("click"));
  player.frame();
  player.drag(Player::placeOf(a), Player::placeOf(a) + Vec{0, 60});
  EXPECT_GT(view.offset().y, 30);
  // Back to the start, so that any movement in the second drag shows as an offset other than 0.
  view.scrollTo({});
  player.run(0.5);
  a.get<Touch>().drag.add([&](Vec) { told = "a is dragged"; });
  player.drag(Player::placeOf(a), Player::placeOf(a) + Vec{0, 60});
  EXPECT_EQ(view.offset().y, 0);
  // The listener overwrites told, so a click after the drag would show as "click " behind these
  // words.
  EXPECT_EQ(told, "a is dragged");
}

TEST_F(Events, LinksLeadTheArrowKeysOrHoldThem) {
  Node &a = button("a", {}), &b = button("b", {150, 0}), &c = button("c", {300, 0});
  for (Node* node : {&a, &b, &c}) UIEventManager::AddOnClickHandler(*node, tells(node->name()));
  // Puts the focus back on a before the key, so each answer depends on a's right link alone.
  auto right = [&] {
    Input::focus = a;
    player.press(Key::Right);
    return Input::focus->name();
  };
  player.frame();
  EXPECT_EQ(right(), "b");
  UIEventManager::AddNavi(NaviDirection::Right, a, c);
  EXPECT_EQ(right(), "c");
  UIEventManager::AddNavi(NaviDirection::Right, a, {});
  EXPECT_EQ(right(), "a");
  UIEventManager::ClearNavi(NaviDirection::Right, a);
  EXPECT_EQ(right(), "b");
  // The inner call has no target, links nothing and still returns a, which the outer call then
  // links to c.
  EXPECT_EQ(AddNaviRight(AddNaviRight(a, {}), c).get(), &a);
  EXPECT_EQ(right(), "c");
  UIEventManager::ClearNavi(a);
  // The links were cleared just before, so "b", the nearest, proves that none of the three wrote
  // one.
  for (const char* name : {"right", "Rigth", "7"}) UIEventManager::AddNaviLua(name, a, c);
  EXPECT_EQ(right(), "b") << "no such directions";
  UIEventManager::AddNaviLua("3", a, c);
  EXPECT_EQ(right(), "c");
  UIEventManager::AddNaviLua("Right", a, world.canvas());
  EXPECT_EQ(right(), "a") << "what cannot have the focus holds it";
}

TEST_F(Events, WhoeverGetsTheFocusIsMarkedAsItWantsOrAsAll) {
  Node &a = button("a", {}), &b = button("b", {150, 0});
  UIEventManager& manager = world.canvas().add<UIEventManager>();
  manager.defaultDeselectHandler = [this](Ref<Node> node) { told += "-" + node->name() + " "; };
  manager.finger = world.canvas().add("finger");
  for (Node* node : {&a, &b}) UIEventManager::AddOnClickHandler(*node, tells("click"));
  AddSelected(b, [this](Ref<Node> node) { told += "+" + node->name() + " "; });
  UIEventManager::StopNavi(a);
  player.tap(a);
  EXPECT_EQ(told, "") << "it is shut";
  SetAsDefaultNavi(a);
  player.frame();
  // The node has no select handler of its own, so the shared one moves the finger. The positions
  // can be compared because both nodes lie in the canvas.
  EXPECT_EQ(manager.finger->position, a.position);
  player.press(Key::Right);
  EXPECT_EQ(told, "-a +b ");
  UIEventManager::RemoveOnSelectHandler(b);
  player.press(Key::Left);
  player.press(Key::Right);
  // No second "+b ": without its own handler b falls back to the shared one, which moves the
  // finger and writes nothing.
  EXPECT_EQ(told, "-a +b -b -a ");
  EXPECT_EQ(manager.finger->position, b.position);
}

TEST_F(Events, ANodeCanLoseItsOwnClicksOrAllHearing) {
  Node& a = button("a", {});
  a.add<Button>().click.add(tells("own"));
  UIEventManager::AddOnClickHandler(a, tells("given"));
  UIEventManager::RemoveAllClickHandler(a);
  player.tap(a);
  // All hooks were cleared, "own" with them, and the listener's was put back.
  EXPECT_EQ(told, "given ");
  player.run(0.2);
  UIEventManager::SetActive(a, false);
  player.tap(a);
  EXPECT_EQ(told, "given ");
}

TEST_F(Events, WithARemoteSomethingIsAlwaysSelectedAndRatherNotTheWayBack) {
  UIManager::loadFromPackage = [](UIPanelType, Handler<Node*> then) {
    Node* page = new Node("page");
    page->add<BasePanel>();
    then(page);
  };
  world.canvas().add<UIEventManager>();
  world.canvas().add<UIManager>().PushPanel(UIPanelType::WeixinUI);
  player.run(0.2);
  Node &back = button("back", {-560, 280}), &card = button("card", {200, 0});
  for (Node* node : {&back, &card}) {
    node->moveTo(UIManager::Instance()->Current()->node());
    UIEventManager::AddOnClickHandler(*node, tells(node->name()));
  }
  // While card is shut, back is the only candidate.
  card.interactable = false;
  player.frame();
  EXPECT_FALSE(Input::focus) << "nobody uses keys";
  player.press(Key::Escape);
  EXPECT_EQ(Input::focus, &back);
  card.interactable = true;
  player.frame();
  // Nobody chose back, and it lies about 626 from the middle, over the limit of 450; card at 200
  // is nearer and takes over.
  EXPECT_EQ(Input::focus, &card);
  player.press(Key::Left);
  player.run(0.1);
  // The arrow key made back a choice of the child, so it stays although card is nearer.
  EXPECT_EQ(Input::focus, &back) << "the child's own choice stays";
  UIManager::loadFromPackage = {};
}

}  // namespace
}  // namespace app

// Every control of every screen can be used with the remote's arrow keys and OK alone, and with a finger alone.
#include <gtest/gtest.h>

#include <set>

#include "app/trial/Everything.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"

namespace app {

static void controlsIn(Node& node, std::set<Node*>& found) {
  const Ref<Touch> touch = node.has<Touch>();
  if (touch && touch->selectable() && touch->usable() && Player::visible(node)) found.insert(&node);
  for (Node* child : node.children()) controlsIn(*child, found);
}
static std::set<Node*> reachedFrom(Ref<Node> focus) {
  std::set<Node*> reached{focus.get()};
  for (std::vector<Node*> next{focus.get()}; !next.empty();) {
    Node* from = next.back();
    next.pop_back();
    for (const Vec direction : {Vec{0, 1}, Vec{0, -1}, Vec{-1, 0}, Vec{1, 0}})
      if (Node* to = Input::neighbour(*from, direction).get(); to && reached.insert(to).second) next.push_back(to);
  }
  return reached;
}
static bool takesFinger(const Node& control) {
  const Node* hit = Input::hit(Player::placeOf(control));
  while (hit && hit != &control) hit = hit->parent();
  return hit;
}
static bool isInList(const Node& control) {  // which follows the focus
  for (const Node* at = control.parent(); at; at = at->parent())
    if (at->has<ScrollView>()) return true;
  return false;
}
static bool ringOf(const Node& control) {
  return std::any_of(control.children().begin(), control.children().end(),
                     [](const Node* child) { return child->name() == "focus"; });
}

static void reachEveryControl(const std::string& name) {
  service::Server server;
  Robot robot(server);
  ASSERT_TRUE(robot.signIn()) << robot.why();
  robot.line("expect \"it is no web page\"");  // a page opened by its name alone has no address to show
  ASSERT_TRUE(robot.line("panel " + name)) << robot.why();
  robot.line("wait 3");
  if (name == "MapPrimary") {  // first it asks for the child's age
    robot.line("tap primary");
    robot.line("wait 3");
  }
  robot.line("key up");
  robot.line("wait 0.5");
  std::set<Node*> controls;
  controlsIn(robot.world().canvas(), controls);
  if (controls.empty()) return;
  ASSERT_TRUE(Input::focus);
  const std::set<Node*> reached = reachedFrom(Input::focus);
  for (Node* control : controls) {
    EXPECT_TRUE(reached.count(control)) << control->name() << " is out of the remote's reach";
    EXPECT_TRUE(takesFinger(*control)) << control->name() << " takes no finger";
    EXPECT_TRUE(ringOf(*control)) << control->name() << " does not show that it has the focus";
  }
  for (const Node* control : reached)
    EXPECT_TRUE(takesFinger(*control) || isInList(*control)) << "the focus gets lost on " << control->name();
}

struct Reach : testing::TestWithParam<std::string> {};
TEST_P(Reach, EveryControl) { reachEveryControl(GetParam().substr(0, GetParam().rfind("Panel"))); }
INSTANTIATE_TEST_SUITE_P(Screens, Reach, testing::ValuesIn(packedScreens()),
                         [](const auto& screen) { return screen.param; });

}  // namespace app

// Every control of every screen can be used with the remote's arrow keys and OK alone, and with a finger alone.
#include <gtest/gtest.h>

#include <set>

#include "app/trial/Everything.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "app/ui/fingers_test.h"
#include "engine/controls.h"
#include "engine/ui.h"

namespace app {

// The search goes on into the children of a node whether or not the node itself counts, so a
// control nested in a plain group or in another control is found too.
static void controlsIn(Node& node, std::set<Node*>& found) {
  const Ref<Touch> touch = node.has<Touch>();
  if (touch && touch->selectable() && touch->usable() && Input::shows(node)) found.insert(&node);
  for (Node* child : node.children()) controlsIn(*child, found);
}
// Asks for neighbours instead of pressing keys. The set lets a node be queued once, so two
// controls that lead to each other do not keep the loop going. The focus must not be null.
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
// The hit may be a picture or label inside the control, so its parents are climbed until the
// control is met. If something else lies over the control's place, the climb ends at null, which
// means false.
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

struct Extent {  // in canvas units
  Vec low, high;
  // Takes the smallest and largest of all four corners, so the box also fits a turned node: 100 by
  // 40 at a right angle becomes 40 by 100. Subtracting where the frame puts its origin leaves just
  // the offset from the middle.
  static Extent of(const Node& node, Vec size) {
    const Vec middle = Player::placeOf(node), half = size * 0.5f;
    Extent extent{middle, middle};
    for (const Vec corner : {half, half * -1, Vec{half.x, -half.y}, Vec{-half.x, half.y}}) {
      const Vec at = middle + (node.frame().out(corner) - node.frame().out({})) * World::unit;
      extent.low = {std::min(extent.low.x, at.x), std::min(extent.low.y, at.y)};
      extent.high = {std::max(extent.high.x, at.x), std::max(extent.high.y, at.y)};
    }
    return extent;
  }
  bool holds(const Extent& other) const {
    constexpr float slight = 3;
    return other.low.x > low.x - slight && other.low.y > low.y - slight && other.high.x < high.x + slight &&
           other.high.y < high.y + slight;
  }
};

// The ring round the control that has the focus, as it is drawn: it grows with the control, and has a rim.
static void expectWholeRing(Robot& robot, Node& control) {
  constexpr float rim = 10, most = 0.08f, mostUnits = 28;
  Input::focus = control;
  robot.player().run(0.4);  // a list follows the focus
  const Ref<Node> ring = control.find("focus");
  // The app may have moved the focus on while it ran, and a missing ring is already reported by
  // ringOf, so there is nothing to measure.
  if (Input::focus != control || !ring) return;
  // A control 200 units long grows by the full 0.08, as 28 / 200 is more; one of 700 grows by 28 /
  // 700 = 0.04.
  const float grown = 1 + std::min(most, mostUnits / std::max(control.size.x, control.size.y));
  const Extent extent = Extent::of(*ring, (ring->size + Vec{rim, rim}) * grown);
  // The nearest mask above the control that is not inverted does the cutting; without one it is
  // the canvas.
  const Node *window = control.parent(), *canvas = &robot.world().canvas();
  while (window != canvas && !(window->has<Mask>() && !window->has<Mask>()->inverted)) window = window->parent();
  constexpr float roomAtLists = 36;
  const float room = window == canvas ? 0 : 2 * roomAtLists;
  // The room is doubled because the extent is taken from the middle, which leaves 36 units on
  // either side.
  const Extent seen = Extent::of(*window, window->size + Vec{room, room});
  EXPECT_TRUE(seen.holds(extent)) << "the ring of " << control.name() << " is cut off at " << window->name();
}

static void reachEveryControl(const std::string& name) {
  service::Server server;
  Robot robot(server);
  ASSERT_TRUE(robot.signIn()) << robot.why();
  robot.line("expect \"it is no web page\"");  // a page opened by its name alone has no address to show
  ASSERT_TRUE(robot.line("panel " + name)) << robot.why();
  robot.line("wait 3");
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
  // An entry further down a list may be scrolled out of a finger's way, and comes into view once
  // it gets the focus.
  for (const Node* control : reached)
    EXPECT_TRUE(takesFinger(*control) || isInList(*control)) << "the focus gets lost on " << control->name();
  for (const std::string& fault : crampedAmong(controls)) ADD_FAILURE() << fault;
  // Expecting a ring runs the app, which may destroy controls still to come; a Ref then turns null
  // where a bare pointer would dangle.
  for (const Ref<Node>& control : std::vector<Ref<Node>>(controls.begin(), controls.end()))
    if (control) expectWholeRing(robot, *control);
}

struct Reach : testing::TestWithParam<std::string> {};
// The robot wants the name without its ending, so "WinPanel" becomes "Win"; a name without that
// ending stays whole.
TEST_P(Reach, EveryControl) { reachEveryControl(GetParam().substr(0, GetParam().rfind("Panel"))); }
INSTANTIATE_TEST_SUITE_P(Screens, Reach, testing::ValuesIn(packedScreens()),
                         [](const auto& screen) { return screen.param; });

}  // namespace app

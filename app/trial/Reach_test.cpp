// Every control of every screen can be used with the remote's arrow keys and OK alone, and with a finger alone.
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "app/trial/Robot.h"
#include "app/core/Log.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"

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
static bool ringOf(const Node& control) {
  return std::any_of(control.children().begin(), control.children().end(),
                     [](const Node* child) { return child->name() == "focus"; });
}

TEST(Reach, EveryControlOfEveryScreen) {
  service::Server server;
  const std::string address = PathNetJsonMgr::service;
  Robot robot(server);
  for (const auto& file : std::filesystem::directory_iterator("build/content/builtin/UIPanel")) {
    const std::string scene = file.path().stem(), name = scene.substr(0, scene.rfind("Panel"));
    if (parseEnum(name, UIPanelType::Null) == UIPanelType::Null || name == "PageLoading" || name == "NoNetwork")
      continue;  // the last shows by itself, on phones alone
    SCOPED_TRACE(name);
    robot.start(false);
    Log::enabled = false;
    EXPECT_TRUE(robot.line("panel " + name)) << robot.why();
    robot.line("wait 3");
    if (name == "MapPrimary") {
      robot.line("tap primary");
      robot.line("wait 3");
    }  // first it asks for the child's age
    robot.line("key up");
    robot.line("wait 0.5");
    std::set<Node*> controls;
    controlsIn(robot.world().canvas(), controls);
    if (controls.empty()) continue;
    ASSERT_TRUE(Input::focus);
    const std::set<Node*> reached = reachedFrom(Input::focus);
    for (Node* control : controls) {
      EXPECT_TRUE(reached.count(control)) << control->name() << " is out of the remote's reach";
      EXPECT_TRUE(takesFinger(*control)) << control->name() << " takes no finger";
      EXPECT_TRUE(ringOf(*control)) << control->name() << " does not show that it has the focus";
    }
  }
  Http::shutdown();
  PathNetJsonMgr::service = address;
  Log::enabled = true;
}

}  // namespace app

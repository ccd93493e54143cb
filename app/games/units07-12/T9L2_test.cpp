/*
 * Judges the boxes by the pictures in view: the tool on the board names the thing it needs, and
 * the box that contains that thing is the right one. The tests time the belt through timerCount
 * and press a box before the belt has stopped.
 */
#include "app/gameshell/Child.h"

namespace app {

static bool goesWithTheTool(Child& child, const Node& box) {
  static const std::map<std::string, std::string> uses = {
      {"pliers", "wire"},         {"trowel", "brick"},      {"axe", "wood"},
      {"wrench", "nut"},          {"screwdriver", "screw"}, {"fork", "spaghetti"},
      {"straight-ruler", "memo"}, {"drill", "holes"},       {"hammer", "nail"}};
  return std::ranges::any_of(uses, [&](const auto& use) {
    // Both the tool and its thing must be visible, and the thing must lie within this very box.
    const Ref<Node> thing = child.see(use.second);
    return child.see(use.first) && thing && box.contains(thing->worldPosition());
  });
}

PLAYER(T9L2) {
  child.pick([&](Node& box) { return goesWithTheTool(child, box); });
}

TEST(T9L2, AMissDealsAnewAndOnlyTheFirstTripOfTheBeltIsSlow) {
  GamePlayer play("T9L2");
  Child child(play);
  child.waitUntil([&] { return !child.open().empty(); });
  EXPECT_NEAR(play.game->timerCount, 6, 0.2);
  child.answer(false);
  const float missed = play.game->timerCount;
  child.waitUntil([&] { return !child.open().empty(); });
  // The tap, the wait after a miss and a belt trip of 3 seconds instead of the first 6.
  EXPECT_NEAR(play.game->timerCount - missed, 0.3 + 3.5 + 3, 0.3);
  EXPECT_EQ(std::ranges::count(play.sounds, "t9l2ts"), 2);
}

TEST(T9L2, AThingThatStillRollsInMayBePressed) {
  GamePlayer play("T9L2");
  Child child(play);
  Ref<Node> pressed;
  ASSERT_TRUE(play.until(20, [&] {
    for (const char* box : {"xiangzi1", "xiangzi2"})
      if (goesWithTheTool(child, child.node(box))) pressed = child.node(box);
    return bool(pressed);
  }));
  play.run(0.5);
  // Proves that the press below comes early, while no choice is open yet.
  ASSERT_TRUE(child.open().empty());
  play.tapAt(Player::placeOf(*pressed));
  play.run(7);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app

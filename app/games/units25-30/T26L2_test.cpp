/*
 * Plays the lesson with the eye on the wire, and the test checks what a miss costs. The player
 * follows the pieces of the visible wiring from the battery and picks the switch where it first
 * meets one that can still be chosen.
 */
#include "app/gameshell/Child.h"

namespace app {

// The eye runs along the wire from the battery to the first switch that is off.
PLAYER(T26L2) {
  const Child::Nodes switches = child.choices();
  Child::Nodes wires;
  for (const Node* wiring : switches.front()->parent()->parent()->child("xian").children())
    if (wiring->active()) wires = childrenOf(*wiring);
  const auto near = [](Vec a, Vec b) { return squaredLength(a - b) < 30 * 30; };
  Vec place = child.see("battery")->position;
  for (const Ref<Node>& wire : wires) {
    if (wire->name() != "wire") continue;
    const std::vector<Vec>& line = wire->get<Shape>().points;
    // Each piece has to begin where the one before ended, or the picture would not lead the child
    // to the answer.
    ASSERT_TRUE(near(line.front(), place)) << "the wire is broken";
    place = line.back();
    if (std::ranges::any_of(switches, [&](auto button) { return near(button->position, place); })) break;
  }
  child.pick([&](Node& button) { return near(button.position, place); });
}

TEST(T26L2, ASwitchThatIsOnIsNoChoiceAndAMissBeginsTheRoundAnew) {
  GamePlayer play("T26L2");
  Child child(play);
  // Two answers finish round 1 and the third turns on one of the three switches of round 2. The
  // miss brings all three back, while just the finished round has counted as right.
  for (int i = 0; i < 3; ++i) child.answer(true);
  EXPECT_EQ(child.choices().size(), 2u);
  child.answer(false);
  EXPECT_EQ(child.choices().size(), 3u);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

/*
 * Counts the chicks that walk in and out on the stage and answers with that sum; the test checks
 * that the demonstration leaves the game's counts alone.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

struct Tally {
  int inside = 0, groups = 0;
  int walking[2] = {};
};

// Until the numbers are offered.
void watch(Child& child, Tally& tally) {
  child.waitUntil([&] {
    for (const int side : {0, 1}) {
      const auto& chicks = child.node(side ? "outputBei" : "inputBei").children();
      const int count = int(std::ranges::count_if(chicks, &Node::active));
      // A group is counted once, when its walkers go from none to some, however long it is on its
      // way.
      if (std::exchange(tally.walking[side], count) > 0 || count == 0) continue;
      tally.inside += side ? -count : count;
      ++tally.groups;
    }
    return !child.open().empty();
  });
  child.wait(0.5);
}

}  // namespace

PLAYER(T16L4) {
  Tally& tally = child.memory<Tally>();
  watch(child, tally);
  // In the demonstration the numbers are 1, 2 and 3, so button 1 shows the right 2.
  if (child.see("sheer")) child.press(child.node("selectNumber/1"));
  else child.pick([&](Node& card) { return Child::text(card) == std::to_string(tally.inside); });
  child.wait(0.2);
  if (child.open().empty()) tally = {};  // else that press was taken for a slip
}

TEST(T16L4, TheDemonstrationTakesOnlyTwoAndCountsNothing) {
  GamePlayer play("T16L4");
  Child child(play);
  Tally shown, first;
  watch(child, shown);
  EXPECT_EQ(shown.inside, 2);
  child.press(child.node("selectNumber/0"));
  child.wait(2.2);
  child.answer(true);
  watch(child, first);
  EXPECT_EQ(first.groups, 4);
  EXPECT_EQ(play.game->errorCount + play.game->currectCount, 0);
}

}  // namespace app

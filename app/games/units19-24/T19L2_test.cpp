/*
 * Plays T19L2 by what the screen shows: batsInTurn reads the numbers and sorts the bats as the
 * question asks, so the first is the right choice and the last a wrong one.
 */
#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes batsInTurn(Child& child) {
  Child::Nodes bats = child.choices();
  // Negated for the largest, so 3, 8, 5 becomes 8, 5, 3.
  std::ranges::sort(
      bats, {}, [&](const Ref<Node>& bat) { return std::stoi(Child::text(*bat)) * (child.reads("最大") ? -1 : 1); });
  return bats;
}

PLAYER(T19L2) {
  const Child::Nodes bats = batsInTurn(child);
  child.press(child.rightly() ? *bats.front() : *bats.back());
  child.wait(2);
}

TEST(T19L2, PlaysTheRemotesChoicesInTurnAndJudgesEachBatOnce) {
  GamePlayer play("T19L2");
  Child child(play);
  child.byRemote = true;
  for (const Ref<Node>& bat : batsInTurn(child)) {
    child.press(*bat);
    child.press(*bat);
  }
  EXPECT_TRUE(play.until(8, [&] { return play.game->currectCount == 1; }));
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T19L2, BeginsAnewWithoutHeartsAndAtTheCave) {
  GamePlayer play("T19L2");
  Child child(play);
  const auto hearts = [&] {
    return std::ranges::count_if(child.node("cells").children(),
                                 [](Node* cell) { return cell->child("full").active(); });
  };
  // The third wrong bat takes the last heart, and the round begins anew with all three.
  for (const int left : {2, 1, 3}) {
    child.answer(false);
    child.choices();
    EXPECT_EQ(hearts(), left);
  }
  EXPECT_EQ(play.game->errorCount, 3);
  // One second more than the 45 the friend walks in the first round.
  child.wait(46);
  EXPECT_EQ(play.game->errorCount, 4);
}

}  // namespace app

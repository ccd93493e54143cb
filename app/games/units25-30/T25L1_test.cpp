/*
 * Plays whole lessons through a simulated child, who finds the piece that suits the lit slot by
 * the name of the slot's last child. The tests drop pieces beside a slot, tap at a wrong one, and
 * wait for the helping hand.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/games/units25-30/FittingGame_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T25L1) {
  bringFitting(child, "lit",
               [](Node& bubble, Node& slot) { return bool(bubble.find(slot.children().back()->name())); });
}

// A piece let go 74 units beside the slot returns home and counts neither as right nor wrong. The
// total of 21 is seven places in each of three rounds.
TEST(T25L1, JudgesOnlyWhatIsDroppedNearTheLitPlaceAndCountsEachShape) {
  GamePlayer play("T25L1");
  Child child(play);
  Node& bubble = *child.choices().front();
  const Vec home = Child::placeOf(bubble);
  play.drag(home, Child::placeOf(*play.see("lit")) + Vec{74, 0});
  play.run(3);
  EXPECT_LT(squaredLength(Child::placeOf(bubble) - home), 1);
  EXPECT_EQ(play.game->errorCount + play.game->currectCount, 0);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 21);
}

// The piece is tapped once before the error is counted and once after; neither tap may add a
// second.
TEST(T25L1, WhoTapsAtAWrongPieceThatItHasBroughtHasNotErredAgain) {
  GamePlayer play("T25L1");
  Child child(play);
  child.answer(false);
  Node& piece = *lessonOf(play).chosen;
  play.run(0.4);
  play.drag(piece, piece);
  secondsUntil(play, [&] { return play.game->errorCount == 1; });
  play.drag(piece, piece);
  play.run(5);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T25L1, TheHandComesToNoGapThatAPieceHasLeft) {
  GamePlayer play("T25L1", {.remind = false, .listens = true});
  Child child(play);
  Copycat copycat(play);
  ASSERT_TRUE(copycat.waitForHand(20));
  child.answer(true);
  EXPECT_FALSE(copycat.waitForHand(30));
}

}  // namespace app

/*
 * Checks the crocodiles' attacks and bites, the time a lane stays shut after a wrong pick, and the
 * help after a lost round. Shared helpers pick crocodiles and judge attacks; the tests here add
 * the timing and the tallies.
 */
#include "app/games/units19-24/CrocodileGame_test.h"

namespace app {

PLAYER(T24L2) { pickCrocodile(child); }

TEST(T24L2, AnAttackKeepsItsCrocodile) {
  GamePlayer play("T24L2");
  expectAttacksKeepTheirCrocodiles(play);
}

TEST(T24L2, ABiteFellsOneFriendAndKeepsTheChoiceShut) {
  GamePlayer play("T24L2");
  EXPECT_EQ(expectShutAfterABite(play), 1);
}

TEST(T24L2, ARightPickDuringABiteMayComeTooLate) {
  GamePlayer play("T24L2");
  secondsUntil(play, [&] { return play.heard("T24L2EyuGongji"); });
  play.run(1.5);
  // This right pick falls into the bite, which still costs the round: one error and nothing right.
  play.tap(
      **std::ranges::find_if(play.game->node("eyus").children(), [&](Node* eyu) { return fitsEquation(play, *eyu); }));
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 0);
}

TEST(T24L2, EachLaneTakesItsOwnTimeAfterAWrongPick) {
  GamePlayer play("T24L2");
  const double title = 4, opened = secondsUntilOpen(play);
  EXPECT_NEAR(play.game->timerCount, opened - title, aFewFrames);
  play.run(10);
  const std::vector<Node*> eyus = play.game->node("eyus").children();
  for (const auto& [first, shutFor] : {std::pair{0u, 4.}, {2u, 2.6}, {4u, 2.2}}) {
    // The list holds two crocodiles a lane: when the first fits the equation, its neighbour is
    // tapped, so the pick is wrong.
    play.tap(*eyus[first + fitsEquation(play, *eyus[first])]);
    EXPECT_NEAR(secondsUntilOpen(play), shutFor, aFewFrames) << first;
  }
}

TEST(T24L2, WhoHasLostTheRoundIsHelpedAlsoWhereHintsAreOff) {
  GamePlayer play("T24L2", {.remind = false});
  secondsUntil(play, [&] { return play.game->errorCount == 1; });
  EXPECT_FALSE(play.heard("T24L2DaanTishi"));
  EXPECT_TRUE(play.until(20, [&] { return play.heard("T24L2DaanTishi"); }));
}

}  // namespace app

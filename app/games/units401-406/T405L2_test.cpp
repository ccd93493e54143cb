/*
 * One test follows the clock of the last layer through to failure. The other counts moves over
 * many dances to see how they are mixed.
 */
#include "app/games/units31-36/DanceGame_test.h"

namespace app {

PLAYER(T405L2, .battleRound = 0) { repeatTheDance(child); }

TEST(T405L2, TheClockWaitsForTheDanceAndFailsAHalfGivenOrder) {
  GamePlayer play("T405L2");
  Child child(play);
  play.game->OnGameLayerChange(10);
  play.run(9);
  EXPECT_FALSE(play.see("CountDownTime"));
  EXPECT_DOUBLE_EQ(child.node("shouwei_spine").anim().speed, 1.7);
  // Layer 10 allows 20 seconds. One press is then given, which leaves the order unfinished when
  // the time ends.
  child.waitUntil([&] { return bool(play.see("00:18")); });
  child.press(*child.open().front());
  play.run(19.4);
  EXPECT_TRUE(play.see("时间到！"));
  play.run(3.5);
  EXPECT_TRUE(play.game->isOverGame && !play.game->isPass);
}

TEST(T405L2, EachDanceIsMixedFromTheOneBefore) {
  constexpr int dances = 100, lastMoves = 3;  // F to H would come seldom if each were mixed from A to H
  GamePlayer play("T405L2");
  int seen = 0;
  for (int dance = 0; dance < dances; ++dance) {
    play.game->OnGameLayerChange(10);
    for (int quarter = 0; quarter < 8; ++quarter) play.world.frame(0.25);
    for (Node* button : play.game->node("tiban").children())
      seen += button->active() && button->child("dancer").anim().current() > "E";
  }
  // Five of the eight moves are expected in a dance, so three of them come up about 100 * 3 * 5 /
  // 8 = 187 times.
  EXPECT_NEAR(seen, dances * lastMoves * 5 / 8, 25);
}

}  // namespace app

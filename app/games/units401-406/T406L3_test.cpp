/*
 * Swipes the sliding pictures to check that taps move nothing and that a slide racing the clock
 * yields one verdict.
 */
#include "app/games/units13-18/SlidingPicture_test.h"

namespace app {

PLAYER(T406L3, .misses = false, .battleRound = 0, .longest = 700) {
  if (child.rightly()) solvePicture(child, false);
  else child.world.frame(0.25);  // minutes pass, and nothing moves
}

TEST(T406L3, ATapSlidesNoPiece) {
  GamePlayer play("T406L3");
  Child child(play);
  child.waitForControl();
  const Cell gap = seenPicture(child).gap();
  GridCursor& board = child.node("board").get<GridCursor>();
  for (const Cell way : Cell::ways) {
    pressCell(child, board, gap - way);
    play.run(0.5);
    EXPECT_EQ(seenPicture(child).gap(), gap);
  }
}

TEST(T406L3, ALastSlideThatTheClockOvertakesFailsTheLayerOnce) {
  GamePlayer play("T406L3");
  Child child(play);
  std::vector<bool> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.push_back(info.isPass); };
  play.run(7.5);
  EXPECT_EQ(Child::text(child.node("clock")), "09:59");
  // Rows count downwards but y grows upwards, hence the minus; 100 is well over the shortest swipe
  // of 30.
  const auto slide = [&](Cell way) { play.drag({}, Vec{float(way.column), float(-way.row)} * 100, 0.05); };
  std::vector<Cell> ways = wayHome(seenPicture(child));
  // All but the last slide, which is kept for the end of the time.
  for (size_t i = 0; i + 1 < ways.size(); ++i) {
    slide(ways[i]);
    play.run(0.4);
  }
  while (Child::text(child.node("clock")) != "00:01") play.world.frame(0.25);
  play.until(2, [&] { return Child::text(child.node("clock")) == "00:00"; });
  play.run(0.75);
  // This slide starts just before the time ends and arrives after it: the picture gets solved, yet
  // the layer has failed.
  slide(ways.back());
  play.run(8);
  EXPECT_TRUE(seenPicture(child).IsSolved());
  EXPECT_EQ(told, std::vector{false});
}

}  // namespace app

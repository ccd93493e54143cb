/*
 * Plays the merging game through mergeNumbers and checks two rules apart from it. How a row slides
 * and merges is tried on a bare MergeBoard; which swipes the opening guide accepts is tried in a
 * running game, by comparing the numbers before and after.
 */
#include "app/games/units31-36/MergeBoard.h"
#include "app/games/units31-36/MergeGame_test.h"

namespace app {

PLAYER(T34L5, .longest = 900) { mergeNumbers(child); }

TEST(T34L5, EachTileMergesOnceAndTheForemostFirst) {
  using Line = std::array<int, 4>;
  // 2 2 2 0 pushed right pairs up from the right edge, so it ends as 0 0 2 4 and not as 0 0 4 2.
  const std::tuple<Line, Cell, Line> cases[] = {{{2, 2, 2, 2}, Cell::right, {0, 0, 4, 4}},
                                                {{2, 2, 2, 0}, Cell::right, {0, 0, 2, 4}},
                                                {{4, 4, 8, 0}, Cell::left, {8, 8, 0, 0}}};
  for (const auto& [before, way, after] : cases) {
    MergeBoard board;
    std::ranges::copy(before, board.values.begin());
    board.Push(way);
    EXPECT_TRUE(std::equal(after.begin(), after.end(), board.values.begin()));
  }
}

TEST(T34L5, TheGuideTakesOnlyItsOwnWayAndNoShortSwipe) {
  GamePlayer play("T34L5");
  Child child(play);
  play.run(5);
  const MergeThinker::Powers dealt = MergeThinker::read(child);
  // The third swipe goes the right way but is too short at 30 units; 40 units are enough further
  // down.
  for (const Vec swipe : {Vec{200, 0}, Vec{0, 200}, Vec{-30, 0}, Vec{-90, -90}}) {
    play.drag(Vec(), swipe);
    play.run(0.5);
    EXPECT_EQ(MergeThinker::read(child), dealt);
  }
  EXPECT_TRUE(play.heard("EffectError2"));
  play.drag(Vec(), {-40, 0});
  play.run(0.5);
  EXPECT_EQ(child.node("Parent").children().size(), 2u);
}

}  // namespace app

/*
 * Plays T16L5 as a scripted child and watches the picture through the board. One test checks that
 * the hand's slide shortens the way, one copies the hand until the game counts a right answer, and
 * one checks which touches leave a piece where it lies.
 */
#include "app/games/units13-18/SlidingPicture_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T16L5, .misses = false, .loses = false) { solvePicture(child, true); }

TEST(T16L5, TheHandMakesTheNextSlideOnTheWayHome) {
  expectHandHelps("T16L5", [](Child& child, const HandMove& move) {
    SlidingBoard picture = seenPicture(child);
    const size_t slides = picture.WayToNextColumn().size();
    picture.Slide(picture.gap() - child.node("board").get<GridCursor>().grid.CellAt(move.on(child.node("board"))));
    // The way is measured again after the slide. With one slide left that way ends here, and the
    // new one may be no shorter.
    return picture.WayToNextColumn().size() < slides || slides == 1;
  });
}

TEST(T16L5, WhoFollowsTheHandIsSoonLedThroughAWellShuffledPicture) {
  size_t longest = 0;
  for (const uint64_t seed : {1, 2, 3, 4, 5}) {
    GamePlayer play("T16L5", {.seed = seed, .listens = true});
    Child child(play);
    child.waitForControl();
    longest = std::max(longest, wayHome(seenPicture(child)).size());
    Copycat copycat(play);
    // The first hand comes after ten seconds of patience, later ones after two. The loop's limit
    // of 4 seconds therefore fails a child who is not led on.
    copycat.waitForHand(30);
    while (play.game->currectCount == 0 && copycat.waitForHand(4)) copycat.doAsItPoints();
    EXPECT_EQ(play.game->currectCount, 1) << seed;
  }
  // Guards against seeds that all give easy pictures, which would prove little.
  EXPECT_GT(longest, 10u);
}

TEST(T16L5, APieceFollowsNeitherAStrokeAwayFromTheGapNorATouchInAPause) {
  GamePlayer play("T16L5", {.pkIndex = 2});
  Child child(play);
  play.run(7.5);
  const SlidingBoard first = seenPicture(child);
  const Grid& grid = child.node("board").get<GridCursor>().grid;
  const Cell beside = first.gap() + (first.gap().column == 0 ? Cell::right : Cell::left);
  const Vec middle = Child::placeOf(child.node("board"));
  const Vec piece = middle + grid.PlaceOf(beside), gap = middle + grid.PlaceOf(first.gap());
  play.drag(piece, piece + (piece - gap) * 0.4f);
  play.game->SetPause(true);
  play.tapAt(piece);
  play.game->SetPause(false);
  play.run(0.5);
  EXPECT_EQ(seenPicture(child).gap(), first.gap());
  play.drag(piece, gap);
  play.run(0.5);
  EXPECT_EQ(seenPicture(child).gap(), beside);
}

}  // namespace app

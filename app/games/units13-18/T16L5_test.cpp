#include "app/games/units13-18/SlidingPicture_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T16L5, .misses = false, .loses = false) { solvePicture(child, true); }

TEST(T16L5, BeginsWithAFewSlidesAndTheHandMakesTheFirst) {
  expectHandHelps("T16L5", [](Child& child, const HandMove& move) {
    SeenPicture picture(child);
    const Cell pressed = picture.grid.CellAt(move.on(child.node("board")));
    const size_t slides = picture.waysToFinish(0, 2).size();
    EXPECT_LE(slides, 6u);
    std::swap(picture.cells[picture.cells.find(picture.gap)], picture.cells[picture.grid.IndexOf(pressed)]);
    return picture.waysToFinish(0, 2).size() < slides;
  });
}

TEST(T16L5, APieceFollowsNeitherAStrokeAwayFromTheGapNorATouchInAPause) {
  GamePlayer play("T16L5", {.pkIndex = 2});
  Child child(play);
  play.run(7.5);
  const SeenPicture first(child);
  const Cell beside = first.gapCell() + (first.gapCell().column == 0 ? Cell::right : Cell::left);
  const Vec middle = Child::placeOf(child.node("board"));
  const Vec piece = middle + first.grid.PlaceOf(beside), gap = middle + first.grid.PlaceOf(first.gapCell());
  play.drag(piece, piece + (piece - gap) * 0.4f);
  play.game->SetPause(true);
  play.tapAt(piece);
  play.game->SetPause(false);
  play.run(0.5);
  EXPECT_EQ(SeenPicture(child).cells, first.cells);
  play.drag(piece, gap);
  play.run(0.5);
  EXPECT_EQ(SeenPicture(child).gapCell(), beside);
}

}  // namespace app

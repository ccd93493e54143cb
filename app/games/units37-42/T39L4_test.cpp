/*
 * The scripted child works out from a gap's two neighbours which piece joins them, then looks for
 * it in the panel, refreshing when it is not on show. The tests use this to put a wrong piece over
 * a right one and to open and close the panel by remote.
 */
#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {
namespace {

Child::Nodes pathOf(Child& child) { return child.shown(child.shown(child.node("leves")).at(0)->child("lu")); }

// The piece that joins the cells before and behind a gap.
int fittingPiece(Child& child, Ref<Node> gap) {
  // The order has to match answerImg, because the index found here is compared with the kind of a
  // piece.
  static const std::vector<std::string> joins = {"LR", "DU", "DL", "DR", "LU", "RU"};
  const Child::Nodes path = pathOf(child);
  const auto here = std::ranges::find(path, gap);
  std::string sides;
  // Both neighbours are read unchecked, so a gap may not be the first or last cell.
  for (const Ref<Node>& neighbour : {here[-1], here[1]}) {
    const Vec way = neighbour->position - gap->position;
    sides += way.x < 0 ? 'L' : way.x > 0 ? 'R' : way.y > 0 ? 'U' : 'D';
  }
  // Sorting makes the direction of the path irrelevant: a cell above and one to the left give
  // "LU", index 4, either way round.
  std::ranges::sort(sides);
  return indexIn(joins, sides);
}

void takePiece(Child& child, const std::function<bool(int)>& isWanted) {
  for (int refreshed = 0;; ++refreshed) {
    child.wait(0.6);
    const Child::Nodes pieces = child.shown(child.node("content"));
    for (const Ref<Node>& piece : pieces)
      if (isWanted(child.kindOf(*piece, "answerImg"))) return child.press(*piece);
    // Fewer than four pieces means that all are on show and a refresh brings nothing new, so the
    // first is taken. The count of refreshes keeps the search from running forever.
    if (pieces.size() < 4 || refreshed > 40) return child.press(*pieces[0]);
    child.press(child.node("refresh"));
  }
}

}  // namespace

PLAYER(T39L4) {
  const Child::Nodes gaps = child.choices();
  // Kind -1 is a picture that is not in answerImg, thus a gap still blank.
  const Ref<Node> gap = *std::ranges::find(gaps, -1, [&](Ref<Node> one) { return child.kindOf(*one, "answerImg"); });
  const int fitting = fittingPiece(child, gap);
  child.press(*gap);
  takePiece(child, [&](int piece) { return (piece == fitting) == child.rightly(); });
  child.wait(0.2);
}

TEST(T39L4, APieceInAFilledGapSwapsAndTheStoneStopsAtTheFirstMisfit) {
  GamePlayer play("T39L4", {.pkIndex = 1});
  Child child(play);
  const Child::Nodes gaps = child.choices();
  ASSERT_EQ(gaps.size(), 2u);
  // The second round lays the other gap's piece over the first, which returns to the panel, so one
  // piece is left after both rounds.
  for (const size_t forGap : {0u, 1u}) {
    child.press(*gaps[0]);
    takePiece(child, [&](int piece) { return piece == fittingPiece(child, gaps[forGap]); });
    play.run(0.5);
    EXPECT_EQ(child.node("content").children().size(), 1u);
  }
  child.answer(true);
  ASSERT_TRUE(play.until(3, [&] { return play.over(); }));
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
  EXPECT_EQ(child.node("bomb_TX").position, gaps[0]->position);
}

TEST(T39L4, TheRemoteCanLeaveAgainWhenThePanelHasClosed) {
  GamePlayer play("T39L4", {.pkIndex = 10});
  Child(play).choices();
  // Escape closes the panel empty-handed, Enter by taking a piece.
  for (const Key closes : {Key::Escape, Key::Enter}) {
    play.press(Key::Enter);
    play.run(0.7);
    EXPECT_EQ(Child::shown(play.game->node("content")).size(), 4u);
    EXPECT_FALSE(play.game->EnableQuitGame());
    play.press(closes);
    play.run(0.5);
    EXPECT_FALSE(play.see("refresh"));
    EXPECT_TRUE(play.game->EnableQuitGame());
  }
}

}  // namespace app

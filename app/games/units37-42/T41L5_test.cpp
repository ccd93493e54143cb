/*
 * Plays the jumping game from the buttons' pictures and checks which presses move a figure. The
 * player rebuilds the board as a PegBoard and tries each possible jump to its end, so it can win
 * or lose on purpose.
 */
#include "app/games/common/Board_test.h"
#include "app/games/units37-42/PegBoard.h"

namespace app {
namespace {

PegBoard pegsSeen(Child& child) {
  PegBoard pegs;
  for (const Node* line : child.node("btns").children())
    for (Node* button : line->children())
      if (button->child("banner").active())
        pegs.mapsInBtn.insert({button->name().back() - '0', line->name().back() - '0'});
  return pegs;
}
// Follows every line of jumps until one wins. A jump takes a figure away, so the search ends.
bool canBeWon(const PegBoard& pegs) {
  return pegs.IsWon() || std::ranges::any_of(pegs.Jumps(), [&](auto jump) { return canBeWon(pegs.After(jump)); });
}
void pressAndWait(Child& child, Cell cell) {
  pressCell(child, child.node("board").get<GridCursor>(), cell);
  // Outlasts the pulse, during which the game drops presses.
  child.wait(0.8);
}

}  // namespace

PLAYER(T41L5) {
  child.waitForControl();
  const PegBoard pegs = pegsSeen(child);
  const std::vector<PegBoard::Jump> jumps = pegs.Jumps();
  const auto wanted = std::ranges::find(jumps, child.rightly(), [&](auto jump) { return canBeWon(pegs.After(jump)); });
  // When no jump leads where it is wanted, the first one is made.
  const PegBoard::Jump jump = wanted == jumps.end() ? jumps.front() : *wanted;
  pressAndWait(child, jump.from);
  pressAndWait(child, jump.to);
}

TEST(T41L5, OnlyAJumpOverANeighbourMovesAFigure) {
  GamePlayer play("T41L5", {.pkIndex = 2});
  Child child(play);
  const Cell chosen = {3, 2};
  pressAndWait(child, chosen);
  const std::set<Cell> before = pegsSeen(child).mapsInBtn;
  for (const Cell other : {Cell{3, 3}, {3, 0}, {4, 3}, {3, 6}}) {  // a figure; over nothing; aslant; too far
    pressAndWait(child, other);
    EXPECT_EQ(pegsSeen(child).mapsInBtn, before);
    EXPECT_TRUE(play.see("line2/btn3/lock"));
  }
  pressAndWait(child, chosen);
  EXPECT_FALSE(play.see("line2/btn3/lock"));
}

TEST(T41L5, GuidesTheRemoteThroughAJump) {
  GamePlayer play("T41L5");
  play.run(8.5);
  // Down and Left are swallowed by the guide, so both Enters press the cell it has set.
  for (const Key key : {Key::Down, Key::Enter, Key::Left, Key::Enter}) {
    play.press(key);
    play.run(0.9);
  }
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app

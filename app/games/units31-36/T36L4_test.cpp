/*
 * Solves the light puzzles by trying out every landing, and uses that both to play the game and to
 * prove its boards. The player reads cells and tray back from the shown nodes, solves what is left
 * and carries one piece a turn. The other tests drag pieces themselves and compare the dark cells,
 * the hand's starting point and the health bars with the rules of play.
 */
#include "app/games/units31-36/LightBoard.h"
#include "app/gameshell/Hand_test.h"

namespace app {
namespace {

// Indices into the tray and the board's places. They hold throughout the search because a laid
// piece leaves an empty slot instead of closing the gap, and so they also fit the shown children.
struct Landing {
  size_t piece, place;
};

// Lays the pieces in any order, each on a cell that is dark by then. The landings come last first.
bool solve(LightBoard board, std::vector<SqhereEnum> tray, std::vector<Landing>& landings) {
  if (board.isCorrect()) return true;
  for (size_t place = 0; place < board.places.size(); ++place) {
    if (board.IsLit(board.places[place])) continue;
    for (size_t piece = 0; piece < tray.size(); ++piece) {
      if (tray[piece] == SqhereEnum::None) continue;
      std::swap(board.places[place].piece, tray[piece]);
      const bool works = solve(board, tray, landings);
      // Put back before the result is looked at, so that the next try meets the same board and
      // tray.
      std::swap(board.places[place].piece, tray[piece]);
      if (works) landings.push_back({piece, place});
      if (works) return true;
    }
  }
  return false;
}

Node& part(Child& child, const char* name) { return child.node("levelParent").child(name); }

// The reverse of the level's ShowIcon: picture i in the prefab's list stands for shape i + 1, and
// a hidden picture for None.
SqhereEnum shapeOn(Child& child, Node& holder) {
  Value icons;
  getField(*child.node("levelPrefab").components().front(), "icons", icons);
  for (size_t i = 0; i < icons.size() && holder.child("tu").running(); ++i)
    if (icons[i].text() == Child::picture(holder.child("tu"))) return SqhereEnum(i + 1);
  return SqhereEnum::None;
}

std::vector<Landing> seenSolution(Child& child) {
  LightBoard board;
  const Vec first = part(child, "ques").children().front()->position;
  for (Node* cell : part(child, "ques").children()) {
    const Vec way = cell->position - first;
    // Undoes the spacing with which the level spawns its cells, counting from the first one: 92 to
    // the right and 160 down is column 2, row 2.
    board.places.push_back({{int(std::lround(way.x / 46)), int(std::lround(-way.y / 80))}, shapeOn(child, *cell)});
  }
  std::vector<SqhereEnum> tray;
  for (Node* place : part(child, "answer").children()) tray.push_back(shapeOn(child, *place));
  std::vector<Landing> landings;
  solve(board, tray, landings);
  return landings;
}

size_t darkCells(Child& child) {
  return size_t(
      std::ranges::count_if(part(child, "ques").children(), [](Node* cell) { return cell->child("cover").running(); }));
}

}  // namespace

PLAYER(T36L4, .misses = false, .loses = false) {
  child.choices();
  const std::vector<Landing> landings = seenSolution(child);
  ASSERT_FALSE(landings.empty());
  // The search notes its landings while it returns from the deepest step, so the last entry is the
  // move to make now.
  child.carry(*part(child, "answer").children()[landings.back().piece],
              *part(child, "ques").children()[landings.back().place]);
}

TEST(T36L4, EveryBoardCanBeLit) {
  for (const auto& round : lightPuzzles) {
    for (const LightPuzzle& puzzle : round) {
      std::vector<SqhereEnum> tray;
      for (const char digit : puzzle.tray) tray.push_back(SqhereEnum(digit - '0'));
      std::vector<Landing> landings;
      EXPECT_TRUE(solve(LightBoard::Read(puzzle.plan), tray, landings)) << puzzle.plan << " " << puzzle.tray;
    }
  }
}

TEST(T36L4, ALitCellRefusesAPieceAndALiftedOneTakesItsLightAlong) {
  GamePlayer play("T36L4", {.pkIndex = 2});
  Child child(play);
  child.choices();
  const std::vector<Node*> cells = part(child, "ques").children(), tray = part(child, "answer").children();
  play.drag(*tray[0], *cells.back());
  const size_t dark = darkCells(child);
  EXPECT_LT(dark, cells.size());
  play.drag(*tray[1], *cells[cells.size() - 2]);
  // A refused piece flies home for 0.5 seconds, and its picture shows only on arrival.
  play.run(0.6);
  EXPECT_TRUE(play.heard("T36L4Overlap") && tray[1]->child("tu").running());
  // A tap lifts the piece and drops it on the same cell, which must take it again although nothing
  // was dragged.
  play.tap(*cells.back());
  EXPECT_EQ(darkCells(child), dark);
  play.drag(Child::placeOf(*cells.back()), {500, 0});
  play.run(0.6);
  EXPECT_EQ(darkCells(child), cells.size());
  EXPECT_TRUE(tray[0]->child("tu").running());
}

TEST(T36L4, TheHandTakesABallThatLiesThereAndInTheEndOneBackFromTheBoard) {
  GamePlayer play("T36L4", {.remind = false, .listens = true});
  Child child(play);
  Copycat copycat(play);
  ASSERT_TRUE(copycat.waitForHand(40));
  play.run(0.5);
  const std::vector<Node*> cells = part(child, "ques").children(), tray = part(child, "answer").children();
  const auto isDark = [](Node* cell) { return cell->child("cover").running(); };
  for (size_t laid = 1; laid <= tray.size(); ++laid) {
    // A lit cell would refuse the piece, so each goes to the first one still dark.
    play.drag(*tray[laid - 1], **std::ranges::find_if(cells, isDark));
    play.run(1);
    ASSERT_GT(darkCells(child), 0u);
    ASSERT_TRUE(copycat.waitForHand(30));
    EXPECT_TRUE(copycat.isWhole());
    // With two balls, the hand must start in the tray after the first is laid and on the board
    // after the second. Emptied places hide their picture and do not count.
    const std::vector<Node*>& from = laid < tray.size() ? tray : cells;
    EXPECT_TRUE(std::ranges::any_of(
        from,
        [&](Node* ball) { return ball->child("tu").running() && ball->contains(copycat.tip() * (1 / World::unit)); }))
        << laid << " of the balls are laid";
  }
}

TEST(T36L4, TheBossLosesAllAndTheBearKeepsSome) {
  GamePlayer play("T36L4");
  Child child(play);
  child.stops = [&] { return play.over(); };
  for (int turns = 0; turns < 20 && !play.over(); ++turns) child.answer(true);
  EXPECT_TRUE(Child::shown(child.node("bossshengming/segments")).empty());
  // The bear is hit after the first two boards, for 9 or 10 segments and then 9 if it was 10
  // before. That makes 18 or 19 of 20, so 2 or 1 remain.
  EXPECT_NEAR(double(Child::shown(child.node("xiaoxingshengming/segments")).size()), 1.5, 0.5);
}

}  // namespace app

/*
 * Checks the star boards from the outside: the stars seen are gathered into groups and tapped, and
 * the score, the sounds and the pointing hand are compared with what the groups promise. Further
 * tests look at which deals are accepted, how help follows a lost board, and the developers' board
 * of plain numbers.
 */
#include "app/games/units31-36/StarCannonGame_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T32L4, .eachTap = true, .battleRound = 3) { blastStars(child); }

TEST(T32L4, TheHandPressesAGroupThatCanGo) {
  expectHandHelps("T32L4", [](Child& child, const HandMove& move) {
    const GridCursor& board = child.node("board").get<GridCursor>();
    return seenStars(child).GroupAt(board.grid.CellAt(move.on(board.node()))).size() > 1;
  });
}

TEST(T32L4, WhoHasLostABoardIsLedThroughTheNext) {
  GamePlayer play("T32L4");
  Child child(play);
  while (play.game->errorCount == 0) child.answer(false);
  play.run(8);  // it may have lost the next one, too
  const int lost = play.game->errorCount;
  Copycat copycat(play);
  while (play.game->currectCount == 0 && copycat.waitForHand(20)) copycat.doAsItPoints();
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, lost);
}

TEST(T32L4, AfterALostBoardTheHandHelpsByRemoteTooUntilTheNextOneIsOver) {
  for (const bool byRemote : {false, true}) {
    GamePlayer play("T32L4");
    Child child(play);
    child.byRemote = byRemote;
    const auto loseBoard = [&] {
      do {
        child.answer(false);
        // Emptied with each try, so that what is heard later dates from the losing tap or after.
        play.sounds.clear();
      } while (!play.until(3, [&] { return child.node("paoDan").anim().current() == "huai"; }));
      play.run(1);
    };
    loseBoard();
    EXPECT_TRUE(play.until(12, [&] { return bool(play.see("Finger")); }));
    loseBoard();
    EXPECT_FALSE(play.heard("soundtips") || play.see("Finger"));
  }
}

TEST(T32L4, OnlyBoardsThatNobodyCouldWinAreRefused) {
  Random::seed(1);
  int lost = 0;
  for (int dealt = 0; dealt < 100;) {
    ColorBoard board({8, 7});
    for (int& color : board.colors) color = Random::between(0, 4);
    // Refused boards do not count towards the hundred; the test bounds how many accepted ones
    // yield no winning taps.
    if (!StarBoard::JudgeMapSuit(board)) continue;
    ++dealt;
    lost += !StarBoard::winningTaps(board, 1200);
  }
  EXPECT_LT(lost, 12);
}

TEST(T32L4, TheFirstTapLightsAGroupAndTheSecondBlastsItUnlessItIsALoneStar) {
  GamePlayer play("T32L4");
  Child child(play);
  play.run(6);
  std::vector<std::vector<Cell>> groups = seenStars(child).Groups();
  std::ranges::sort(groups, {}, &std::vector<Cell>::size);
  const size_t most = groups.back().size();
  ASSERT_LT(most, 10u);
  // The smallest group is expected to be a lone star, tapped twice for the error sound; the
  // largest is tapped once and so only lit.
  for (const Cell cell : {groups.front().front(), groups.front().front(), groups.back().front()}) tapStar(child, cell);
  play.run(2);
  EXPECT_TRUE(play.heard("EffectError2"));
  const std::vector<Node*>& stars = child.node("stars").children();
  EXPECT_EQ(size_t(std::ranges::count_if(stars, [](Node* star) { return star->child("liang").active(); })), most);
  tapStar(child, groups.back().back());
  play.run(0.9);
  EXPECT_EQ(Child::text(child.node("scoreText")), "0");
  play.run(0.8);
  // A group of five gives 5 * 3 * 5 + 50 = 125 points, which are not yet shown 0.9 seconds after
  // the tap.
  EXPECT_EQ(Child::text(child.node("scoreText")), std::to_string(most * (most - 2) * 5 + 50));
  EXPECT_EQ(stars.size(), 48 - most);
}

TEST(T32L4, TheDevelopersBoardDealsAnewAndRemovesGroups) {
  GamePlayer play("T32L4");
  Node& view = play.world.canvas().add("view");
  view.add(*findComponentType("TestT32L4"));
  play.run(0.1);
  // A hundred numbers and three buttons.
  EXPECT_EQ(view.children().size(), 103u);
  ASSERT_TRUE(play.tap("重新4*4*2"));
  EXPECT_EQ(std::ranges::count(view.children(), "1", [](Node* cell) { return Child::text(*cell); }), 8);
  // A press draws everything anew, so the children are looked up afresh each time. The loop ends
  // once there are fewer than 16 numbers and 3 buttons, and a group takes at least two away.
  for (size_t i = 0; i < 16 && view.children().size() == 19; ++i) play.tap(*view.children()[i]);
  EXPECT_LE(view.children().size(), 17u);
}

}  // namespace app

/*
 * Plays the game T603L5 by script and checks its challenge and its last levels. The player block
 * takes one turn at a time: it waits for a dealt round, presses a cell chosen by the pictures it
 * remembers, and lets the answer show. The tests drive it through IndiePlay, right or wrong on
 * demand, and read lives, goals and scores off the screen.
 */
#include "app/indie/IndiePlay_test.h"

namespace app {

PLAYER(T603L5) {
  // Remembered from turn to turn: a right answer is a picture not yet in this set, a wrong one a
  // picture already in it.
  auto& picked = child.memory<std::set<std::string>>();
  const auto good = [](const Node& cell) { return cell.find("PropImg"); };
  const auto isDealt = [&](Node* cell) { return good(*cell)->running() && good(*cell)->scale.x == 1; };
  child.waitUntil([&] {
    return std::ranges::any_of(child.node("GroundMap").children(), isDealt) && !child.see("CorrectImg") &&
           !child.see("ErrorImg") && Child::text(child.node("TimeValue")) != "0";
  });
  child.wait(0.1);  // those of the round before are about to go
  for (Node* cell : child.node("GroundMap").children()) {
    if (!isDealt(cell)) continue;
    const std::string picture = Child::picture(*good(*cell));
    // When playing wrongly with nothing picked yet, the loop skips each cell, so that turn presses
    // nothing.
    if (picked.contains(picture) == child.rightly()) continue;
    child.press(*cell);
    picked.insert(picture);
    break;
  }
  child.wait(0.4);
}

namespace {

int lives(const IndiePlay& play) {
  return int(std::ranges::count_if(play.game->node("cells").children(),
                                   [](Node* cell) { return cell->child("full").active(); }));
}

TEST(T603L5, TheChallengeCarriesLivesAndScoreAndGivesALifeForFiveInARow) {
  IndiePlay play("T603L5");
  play.openChallenge();
  play.playFor(30, true, [&] { return bool(play.see("目标:  1/4")); });
  play.playFor(30, false, [&] { return lives(play) == 2; });
  EXPECT_TRUE(play.see("总得分: 0"));
  ASSERT_TRUE(play.playLevel(true));
  play.press("NextLevelBtn");
  EXPECT_TRUE(play.see("总得分: 3"));
  EXPECT_EQ(lives(play), 2);
  // After the miss, three right answers took the goal from 1/4 to 4/4; two more here make the five
  // in a row.
  play.playFor(30, true, [&] { return bool(play.see("目标:  2/5")); });
  EXPECT_EQ(lives(play), 3);
  EXPECT_TRUE(play.heard("T603L5Reward"));

  play.run(30);  // three rounds run out
  const IndieScoreInfo& last = play.records.back();
  EXPECT_EQ(std::tuple(last.showReport, last.challangeLevel, last.score), std::tuple(true, 2, 2));
}

TEST(T603L5, TheLastLevelsCanBeWon) {
  IndiePlay play("T603L5");
  play.openLevel(25);
  ASSERT_TRUE(play.playLevel(true));
  play.run(0.5);
  EXPECT_TRUE(play.see("ExitBtn") && !play.see("NextLevelBtn"));
  play.openChallenge(26);
  EXPECT_TRUE(play.see("目标:  0/20"));
  EXPECT_TRUE(play.playLevel(true));
}

}  // namespace
}  // namespace app

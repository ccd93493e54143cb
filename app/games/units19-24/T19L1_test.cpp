/*
 * Plays T19L1 through presses and waits, and reads the result from the scene: which cells still
 * hold undimmed figures, which boars are active, and how many misses were counted.
 */
#include "app/games/units19-24/ShooterGame_test.h"

namespace app {

PLAYER(T19L1) { shootBoars(child); }

TEST(T19L1, DealsSixRightFiguresAndTakesEachCellOnce) {
  for (uint64_t seed = 1; seed <= 9; ++seed) {
    // Seeds 1, 2 and 3 give pkIndex 2, 3 and 1, and so on, so each value is played three times.
    GamePlayer play("T19L1", {.pkIndex = int(seed % 3) + 1, .seed = seed});
    Child child(play);
    child.choices();
    ASSERT_EQ(cellsWith(child, true).size(), 6u) << play.screen();
    Node& wrong = *cellsWith(child, false).front();
    child.press(wrong);
    child.press(wrong);
    for (const Ref<Node>& cell : cellsWith(child, true)) {
      child.wait(0.1);
      child.press(*cell);
    }
    // A new board is dealt when a shot starts with no right figure left, so a queued shot has to
    // come up first.
    child.wait(1);
    EXPECT_EQ(play.game->errorCount, 1);
    EXPECT_EQ(cellsWith(child, true).size(), 6u);
    EXPECT_EQ(cellsWith(child, false).size(), 12u);
  }
}

TEST(T19L1, TheNextWaveSetsOutAtOnce) {
  GamePlayer play("T19L1");
  Child child(play);
  while (!play.see("0/12")) child.answer(true);
  play.run(0.1);
  EXPECT_EQ(std::ranges::count_if(play.game->node("yezhus").children(), &Node::active), 1);
}

TEST(T19L1, BeginsAWaveAnewWhenABoarArrives) {
  GamePlayer play("T19L1");
  ASSERT_TRUE(play.until(40, [&] { return play.game->errorCount == 1; }));
  // The defeat is played for four seconds before the wave starts anew.
  play.run(4.2);
  EXPECT_TRUE(play.see("0/10"));
  EXPECT_TRUE(Child::shown(play.game->node("yezhus")).empty());
  EXPECT_EQ(std::ranges::count(play.sounds, "t19l1prologue"), 2);
}

}  // namespace app

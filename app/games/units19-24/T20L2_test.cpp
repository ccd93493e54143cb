/*
 * Checks the practice board that comes before the counted ones: it returns after a mistake, gives
 * way once solved and leaves both counters at zero. A second test presses a tile early, during the
 * explanation.
 */
#include "app/games/units19-24/LightGame_test.h"

namespace app {

PLAYER(T20L2) { lightPath(child); }

TEST(T20L2, TeachesUntilItIsSolvedAndCountsNothingOfIt) {
  GamePlayer play("T20L2");
  Child child(play);
  for (const bool isRight : {false, true}) {
    child.choices();
    EXPECT_TRUE(play.see("教学"));
    lightTile(child, isRight);
  }
  child.choices();
  EXPECT_FALSE(play.see("教学"));
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
}

TEST(T20L2, ATileCountsThatIsPressedWhileTheArrowsAreExplained) {
  GamePlayer play("T20L2");
  // A reference to the live list, so the wait below notices when the tiles are added.
  const std::vector<Node*>& tiles = play.game->node("tiles").children();
  ASSERT_TRUE(play.until(20, [&] { return !tiles.empty(); }));
  play.run(1);
  play.tap(*tiles.back());  // from which the arrows lead to all others
  EXPECT_TRUE(play.until(10, [&] { return play.game->node("windows").active(); }));
}

}  // namespace app

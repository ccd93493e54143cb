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

}  // namespace app

/*
 * Checks the last layer's clock and that its first hit earns no cell.
 */
#include "app/games/units25-30/TurretGame_test.h"

namespace app {

PLAYER(T402L1, .stumbles = true, .battleRound = 0) { defendTurret(child); }

TEST(T402L1, TheLastLayerLastsLongerAndItsFirstHitShowsNoCell) {
  GamePlayer play("T402L1");
  Child child(play);
  play.game->OnGameLayerChange(11);
  play.run(4.5);
  // Beyond the third layer SiegeOf ends its row with 40.
  EXPECT_EQ(Child::text(play.game->node("RemainTimeText")), "40");
  while (!play.heard("T402L1Baozha")) child.answer(true);
  EXPECT_TRUE(Child::shown(play.game->node("powerItems")).empty());
}

}  // namespace app

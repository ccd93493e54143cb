/*
 * Eight seconds pass and the title must still show. The first layer and its sum come only after
 * OnInit.
 */
#include "app/games/units19-24/CarSumGame_test.h"

namespace app {

PLAYER(T403L2, .battleRound = 0) { steerIntoAnswer(child); }

TEST(T403L2, KeepsItsTitleUntilItsHostBeginsIt) {
  GamePlayer play("T403L2");
  play.run(8);
  EXPECT_TRUE(play.see("算式飞车"));
  play.game->OnInit();
  play.run(6.2);
  EXPECT_TRUE(play.see("第1关") && play.see("=?"));
}

}  // namespace app

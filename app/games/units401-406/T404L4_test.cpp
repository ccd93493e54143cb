/*
 * Layer 15 plays as the tenth, with 15 seconds. After the time is up the game must end between
 * 21.9 and 22.3 seconds, failed and with one error.
 */
#include "app/games/units31-36/StarCannonGame_test.h"

namespace app {

PLAYER(T404L4, .eachTap = true, .battleRound = 0) { blastStars(child); }

TEST(T404L4, TheWitchStrikesWhenTheTimeIsUp) {
  GamePlayer play("T404L4");
  play.run(4.5);
  play.game->OnGameLayerChange(15);
  play.frame();
  EXPECT_EQ(Child::text(play.game->node("TimeCountDown")), "15");
  play.run(15.5);
  EXPECT_TRUE(play.see("时间到！"));
  play.run(6.4);
  EXPECT_FALSE(play.game->isOverGame);
  play.run(0.4);
  EXPECT_TRUE(play.game->isOverGame && !play.game->isPass);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

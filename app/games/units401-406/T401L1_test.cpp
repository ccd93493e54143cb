/*
 * Checks that successive saucers change lanes and that the clock counts down.
 */
#include "app/games/units25-30/SaucerLanesGame_test.h"

namespace app {

PLAYER(T401L1, .stumbles = true, .battleRound = 0) { shootSaucers(child); }

TEST(T401L1, SendsNoTwoSaucersInARowDownOneLane) {
  GamePlayer play("T401L1");
  play.game->OnInit();
  play.run(5.1);
  EXPECT_TRUE(play.see("30 s"));
  play.run(7);
  const std::vector<Node*>& saucers = play.game->node("enemyRoot").children();
  ASSERT_EQ(saucers.size(), 7u);
  // NextLane adds 1 or 2 modulo 3, so from lane 2 it reaches 0 or 1.
  for (size_t i = 1; i < saucers.size(); ++i) EXPECT_NE(saucers[i]->position.y, saucers[i - 1]->position.y);
  EXPECT_TRUE(play.see("23 s"));
}

}  // namespace app

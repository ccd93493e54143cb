/*
 * Plays layer 4 until the target is reached and expects a pass with time left, which shows that
 * the catch ended the layer and not the clock.
 */
#include "app/games/common/Mine_test.h"

namespace app {

PLAYER(T403L5, .battleRound = 0) { digForTreasure(child); }

TEST(T403L5, EndsWithTheCatchThatReachesTheTarget) {
  GamePlayer play("T403L5");
  Child child(play);
  play.run(4.5);
  play.game->OnGameLayerChange(4);
  play.run(1);
  EXPECT_TRUE(play.see("62秒") && play.see("5000"));
  while (!play.see("reached")) child.answer(true);
  play.run(3.2);
  EXPECT_TRUE(play.game->isOverGame && play.game->isPass);
  EXPECT_NE(Child::text(child.node("shijian")), "0");
}

}  // namespace app

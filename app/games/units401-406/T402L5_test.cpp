/*
 * Checks that losing two hearts does not yet fail a layer, which can still be passed with the last
 * one.
 */
#include "app/games/units07-12/CloudGame_test.h"

namespace app {

PLAYER(T402L5, .battleRound = 0) { dodgeClouds(child); }

TEST(T402L5, FailsALayerOnlyWithItsThirdHeart) {
  GamePlayer play("T402L5");
  Child child(play);
  play.game->OnGameLayerChange(6);
  play.run(6);
  const auto hearts = [&] {
    return std::ranges::count_if(child.node("cells").children(),
                                 [](Node* cell) { return cell->child("full").active(); });
  };
  while (hearts() > 1) child.answer(false);
  // One full heart is left here, so the collisions so far have cost hearts but counted no error.
  EXPECT_EQ(play.game->errorCount, 0);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_TRUE(play.game->isPass);
}

}  // namespace app

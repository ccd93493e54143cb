/*
 * Crosses the whole grid by its player, and checks that a flight back along the route is free of
 * charge.
 */
#include "app/games/common/StarGridGame_test.h"

namespace app {

PLAYER(T26L5, .loses = false) { crossStarGrid(child); }

TEST(T26L5, FliesBackToAStarOfItsRouteWithoutAMiss) {
  GamePlayer play("T26L5");
  Child child(play);
  for (int step = 0; step < 3; ++step) child.answer(true);
  Node& first = *child.choices().front();
  EXPECT_TRUE(play.see("liang"));
  child.press(first);
  child.choices();
  EXPECT_EQ(play.game->node("feichuan").position, first.position);
  // With no line lit, the one press has undone all three flights.
  EXPECT_FALSE(play.see("liang"));
  while (play.game->currectCount == 0) child.answer(true);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app

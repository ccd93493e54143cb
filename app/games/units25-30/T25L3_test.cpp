/*
 * Matches a part to the gap whose silhouette holds a node of the same name, and checks that two
 * wrong tries leave the nine right ones intact.
 */
#include "app/games/units25-30/FittingGame_test.h"

namespace app {

PLAYER(T25L3) {
  bringFitting(child, "kuang", [](Node& part, Node& gap) { return bool(gap.child("jianying").find(part.name())); });
}

TEST(T25L3, CountsNinePartsAndEachWrongOne) {
  GamePlayer play("T25L3");
  Child child(play);
  for (int i = 0; i < 2; ++i) child.answer(false);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 9);
  EXPECT_EQ(play.game->errorCount, 2);
}

}  // namespace app

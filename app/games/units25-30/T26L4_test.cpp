/*
 * Plays the game through with matching halves, and checks that a half dropped on a figure outside
 * the lit one counts neither as a hit nor as a miss.
 */
#include "app/games/units25-30/FittingGame_test.h"

namespace app {

PLAYER(T26L4) {
  bringFitting(child, "xuxian", [](Node& half, Node& figure) { return half.name() == figure.name(); });
}

TEST(T26L4, AHalfOnAFigureThatIsNotLitIsNoAnswer) {
  GamePlayer play("T26L4");
  Child child(play);
  child.choices();
  const Node* lit = play.see("xuxian")->parent();
  // The comparison serves as an index: 1 when the first figure is lit, otherwise 0, so this is a
  // sibling of the lit one.
  Node& other = *lit->parent()->children()[lit == lit->parent()->children()[0]];
  play.drag(play.game->node("tiban_ti1").child(other.name()), other);
  play.run(2);
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 15);
}

}  // namespace app

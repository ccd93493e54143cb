/*
 * Plays T17L1 by working out a lamp's row and column from the positions of its neighbours and
 * matching them with the question on the screen.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T17L1) {
  child.pick([&](Node& lamp) {
    int row = 1, column = 1;
    for (const Node* other : lamp.parent()->children()) {
      // Counts the lamps above in the same column: with two above, the row is 3.
      row += other->position.x == lamp.position.x && other->position.y > lamp.position.y;
      column += other->position.y == lamp.position.y && other->position.x < lamp.position.x;
    }
    return child.reads("第" + std::to_string(row) + "排，第" + std::to_string(column) + "盏");
  });
}

TEST(T17L1, SaysRowThenColumnAgainAndAgainAndAsksFifteenLamps) {
  GamePlayer play("T17L1");
  Child child(play);
  child.choices();
  play.run(9.4);
  std::string order;
  for (const std::string& clip : play.sounds)
    if (clip.starts_with("row") || clip.starts_with("col")) order += clip[0];
  // Five seconds after a question it is repeated, so two pairs are heard by now.
  EXPECT_EQ(order, "rcrc");
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 4 + 5 + 6);
}

}  // namespace app

/*
 * Repeats a dance by pressing move buttons, and checks how numbers shift when one is taken back.
 */
#include "app/games/units31-36/DanceGame_test.h"

namespace app {

PLAYER(T33L5) { repeatTheDance(child); }

TEST(T33L5, ANumberThatIsTakenBackGoesToTheNextTapAndAMissRepeatsTheDance) {
  GamePlayer play("T33L5");
  Child child(play);
  const std::vector<std::string> moves = watchTheDance(child);
  ASSERT_EQ(moves.size(), 3u);
  // Move 0 takes 1, move 1 takes 2, move 0 gives 1 back, move 2 takes it, move 0 gets 3: a wrong
  // order.
  for (const size_t move : {0, 1, 0, 2, 0}) {
    child.press(buttonOfMove(child, moves[move]));
    play.run(0.1);
  }
  EXPECT_EQ(Child::text(buttonOfMove(child, moves[2])), "1");
  EXPECT_EQ(Child::text(buttonOfMove(child, moves[0])), "3");
  play.run(1.5);
  EXPECT_EQ(child.node("xiaoxing_spine").anim().current(), moves[2]);
  EXPECT_EQ(child.node("shouwei_spine").anim().current(), moves[0]);
  EXPECT_EQ(watchTheDance(child), moves);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_FALSE(play.see("order"));
}

}  // namespace app

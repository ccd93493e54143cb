#include "app/games/units25-30/SaucerLanesGame_test.h"

namespace app {

PLAYER(T29L3) { shootSaucers(child); }

TEST(T29L3, FiresWithOkAndEndsOnlyWhenTheLastSaucerIsGone) {
  GamePlayer play("T29L3");
  Child child(play);
  child.byRemote = true;
  play.run(5.2);
  play.press(Key::Enter);
  EXPECT_EQ(child.node("bulletRoot").children().size(), 1u);
  while (play.game->currectCount + play.game->errorCount == 0) child.answer(true);
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_GT(play.game->timerCount, 31.9);
  EXPECT_TRUE(child.node("enemyRoot").children().empty());
  EXPECT_EQ(Tween::globalSpeed, 3);
  play.run(4);
  EXPECT_LT(Tween::globalSpeed, 1.1);
}

}  // namespace app

/*
 * Runs the shared card player, then checks that a card pressed twice stays face up and makes no
 * pair, and that the clock ends the round with one error and six cards left.
 */
#include "app/games/units25-30/LaserCardsGame_test.h"

namespace app {

PLAYER(T30L3) { matchLaserCards(child); }

TEST(T30L3, IsLostAfterThirtyFiveSecondsButNotByACardThatIsPressedTwice) {
  GamePlayer play("T30L3");
  Child child(play);
  const Child::Nodes cards = child.choices();
  ASSERT_EQ(cards.size(), 6u);
  child.press(*cards[0]);
  child.press(*cards[0]);
  play.run(2);
  EXPECT_TRUE(cards[0]->child("face").active());
  EXPECT_EQ(play.game->currectCount, 0);
  ASSERT_TRUE(play.until(40, [&] { return bool(play.see("时间到！")); }));
  EXPECT_NEAR(play.game->timerCount, 35, 0.3);
  EXPECT_EQ(child.choices().size(), 6u);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

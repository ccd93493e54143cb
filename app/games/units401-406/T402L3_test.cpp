/*
 * Checks that a matched pair counts once, and only after the delay.
 */
#include "app/games/units25-30/LaserCardsGame_test.h"

namespace app {

PLAYER(T402L3, .stumbles = true, .hurries = true, .battleRound = 0) { matchLaserCards(child); }

TEST(T402L3, JudgesAMatchedPairOnceSixTenthsOfASecondAfterItsSecondCard) {
  GamePlayer play("T402L3");
  Child child(play);
  Child::Nodes pair = child.choices();
  const std::string picture = Child::picture(*pair.front());
  std::erase_if(pair, [&](Ref<Node> card) { return Child::picture(*card) != picture; });
  for (const Ref<Node>& card : pair) play.tap(*card);
  play.run(0.5);
  EXPECT_EQ(play.game->currectCount, 0);
  // These taps carry the clock past 0.6 seconds but start no second judgement, because matched
  // cards are no longer interactable.
  for (const Ref<Node>& card : pair) play.tap(*card);
  EXPECT_EQ(play.game->currectCount, 1);
  play.run(2);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(child.open().size(), 4u);
}

}  // namespace app

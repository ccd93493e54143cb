#include "app/games/units13-18/PictureLift_test.h"

namespace app {

PLAYER(T18L4, .misses = false, .loses = false) { turnCardsUpright(child); }

TEST(T18L4, QuickPressesEachTurnAQuarterClockwise) {
  GamePlayer play("T18L4");
  play.run(9);
  Node& card = *play.see("card1");
  const float before = card.child("Image").rotation.z;
  EXPECT_NE(before, 0);
  for (int press = 0; press < 3; ++press) play.tap(card);
  play.run(0.6);
  EXPECT_NEAR(card.child("Image").rotation.z, before - 270, 0.01);
}

}  // namespace app

/*
 * Checks the card-turning game of T18L4: taps in quick succession must all count, and the helping
 * hand may press only a card that still stands wrong.
 */
#include "app/games/units13-18/PictureLift_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T18L4, .misses = false, .loses = false) { turnCardsUpright(child); }

TEST(T18L4, QuickPressesEachTurnAQuarterClockwise) {
  GamePlayer play("T18L4");
  play.run(9);
  Node& card = *play.see("card1");
  const float before = card.child("Image").rotation.z;
  EXPECT_NE(before, 0);
  for (int press = 0; press < 3; ++press) {
    play.tap(card);
    play.run(0.2);
  }
  play.run(0.6);
  EXPECT_NEAR(card.child("Image").rotation.z, before - 270, 0.01);
}

TEST(T18L4, TheHandTurnsACardThatStandsWrong) {
  expectHandHelps("T18L4", [](Child& child, const HandMove& move) {
    const Child::Nodes cards = Child::shown(*child.see("card1")->parent());
    return std::ranges::any_of(cards, [&](const Ref<Node>& card) {
      const Vec place = move.on(*card), half = card->size * 0.5f;
      const bool isPressed = std::abs(place.x) < half.x && std::abs(place.y) < half.y;
      // The angle is not wrapped, so it is taken in whole quarters: -360 gives -4 % 4 = 0,
      // upright, while -270 gives -3, still wrong.
      return isPressed && std::lround(card->child("Image").rotation.z / 90) % 4 != 0;
    });
  });
}

}  // namespace app

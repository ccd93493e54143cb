/*
 * Plays the shadow game with a player that reads the answer from the scene, and checks how misses
 * are counted and when hints and the spoken question come. The waits are chosen around the game's
 * 14 seconds before its first hint.
 */
#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

// The ringed place is the one less than a unit away from the ring. The first child of its shadow
// has a name, and the right card contains a node of the same name.
PLAYER(T1L1) {
  child.pick([&](Node& card) {
    for (Node* place : child.see("shadow")->parent()->parent()->children()) {
      const bool isRinged = squaredLength(child.placeOf(*place) - child.placeOf(child.node("ring"))) < 1;
      if (isRinged) return bool(card.find(place->child("shadow").nth(0).name()));
    }
    return false;
  });
}

// The taps come at 0, 0.15, 0.95, 1.75 and 2.75 seconds. Only the last follows a whole second of
// rest, so it is the second miss.
TEST(T1L1, CountsAMissOnceUntilTheChildPauses) {
  GamePlayer play("T1L1");
  Child(play).choices();
  for (const double apart : {0.15, 0.8, 0.8, 1., 0.1}) {
    play.tap("cat");
    play.run(apart);
  }
  EXPECT_EQ(play.game->errorCount, 2);
}

// Half a second past the 14, and Button_3 is the first card in the game's order. Without hints
// neither finger nor swelling may show.
TEST(T1L1, PointsAtTheAnswerOnlyWhenHintsAreOn) {
  for (const bool remind : {true, false}) {
    GamePlayer play("T1L1", {.remind = remind});
    Child(play).choices();
    play.run(14.5);
    EXPECT_EQ(bool(play.see("Finger")), remind);
    EXPECT_EQ(play.see("Button_3")->scale.x > 1.01f, remind);
  }
}

// The pauses add up to 14.5 seconds, so the hint comes only if misses do not set its clock back.
// The last tap then checks that a further miss leaves the finger there.
TEST(T1L1, BeckonsInTimeHoweverOftenTheChildMisses) {
  GamePlayer play("T1L1");
  Child(play).choices();
  for (const double pause : {5., 5., 4.5}) {
    EXPECT_FALSE(play.see("Finger"));
    play.tap("cat");
    play.run(pause);
  }
  EXPECT_TRUE(play.see("Finger"));
  play.tap("cat");
  play.run(1);
  EXPECT_TRUE(play.see("Finger"));
}

// The card that was right a moment ago can be chosen again, and now counts as a miss.
TEST(T1L1, APlacedAnimalStaysAmongTheCards) {
  GamePlayer play("T1L1");
  Child child(play);
  const size_t cards = child.choices().size();
  play.tap("Button_3");
  ASSERT_TRUE(play.until(5, [&] { return play.game->currectCount == 1 && !child.choices().empty(); }));
  play.run(1.5);
  EXPECT_EQ(child.choices().size(), cards);
  play.tap("Button_3");
  play.run(0.5);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T1L1, AsksAgainAfterAWhileAndAfterAMiss) {
  const char* question = "亮圈里是谁的影子？";
  GamePlayer play("T1L1");
  ASSERT_TRUE(play.until(10, [&] { return Sound::playing(question); }));
  play.run(8);
  EXPECT_TRUE(play.until(7, [&] { return Sound::playing(question); }));
  play.run(5);
  play.tap("cat");
  play.run(0.5);
  EXPECT_FALSE(Sound::playing(question)) << "the comfort comes first";
  EXPECT_TRUE(play.until(4, [&] { return Sound::playing(question); }));
}

}  // namespace app

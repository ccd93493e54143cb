/*
 * Checks steering, firing and the hint in the torpedo level, whose player leaves the shooting to
 * shootTorpedoes. Each test starts its own game and compares the boat, the torpedoes or the
 * counters after a set time.
 */
#include "app/games/units19-24/TorpedoGame_test.h"

namespace app {

PLAYER(T23L4, .stumbles = true) { shootTorpedoes(child); }

TEST(T23L4, FiringIsUnlockedWithEachQuestion) {
  GamePlayer play("T23L4");
  expectFiringUnlockedByTheNextQuestion(play);
}

TEST(T23L4, ATapOnALaneLeadsThereInOneMove) {
  GamePlayer play("T23L4");
  secondsUntilOpen(play);
  const Node &boat = play.game->node("player"), &torpedoes = play.game->node("yulei");
  for (const int lane : {0, 2}) {
    const float goal = torpedoes.nth(lane).position.y;
    // The tap takes its height from the torpedo in that lane, and the boat must reach exactly that
    // height.
    play.tapAt({-200, Player::placeOf(torpedoes.nth(lane)).y});
    play.run(0.33);
    EXPECT_EQ(boat.position.y, goal);
  }
}

TEST(T23L4, TheMissingNumberFlashesAfterElevenSeconds) {
  GamePlayer play("T23L4", {.remind = false});
  secondsUntilOpen(play);
  EXPECT_NEAR(secondsUntil(play, [&] { return play.heard("soundtips"); }), 11 - 2.3, aFewFrames);
  play.run(0.5);
  for (Node* torpedo : play.game->node("yulei").children()) {
    const Text& number = torpedo->child("Text").get<Text>();
    // Red must mark the numbers that make the equation true and no others.
    EXPECT_EQ(number.color.r > 0.9f, equationHolds(play.game->node("timu"), std::stoi(number.text)));
  }
}

TEST(T23L4, AShotHitsNothingThatWasNotSeen) {
  for (const uint64_t seed : {1, 2, 3, 4, 5, 6, 7, 8}) {
    GamePlayer play("T23L4", {.seed = seed});
    secondsUntilOpen(play);
    // The right edge lies half a width from the middle; a torpedo beyond it is not yet seen.
    const bool isSeen = play.game->node("yulei").nth(1).position.x < play.game->node().size.x / 2;
    play.press(Key::Enter);
    play.run(3);
    // A shot at a torpedo in sight may count either way, but one fired before it appears must
    // change neither counter.
    EXPECT_TRUE(isSeen || play.game->currectCount + play.game->errorCount == 0) << "with the seed " << seed;
  }
}

}  // namespace app

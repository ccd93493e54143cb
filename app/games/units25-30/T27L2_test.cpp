/*
 * Flies the ship through its lanes by keys and swipes, and checks the lane changes, the replay
 * after a crash and the places of the gates.
 */
#include "app/games/units25-30/SatelliteGame_test.h"

namespace app {

PLAYER(T27L2) { dodgeSatellites(child); }

TEST(T27L2, ChangesOneLaneForEachKeyOrSwipe) {
  GamePlayer play("T27L2");
  const auto height = [&] {
    // Gives a lane change time to end before the height is read.
    play.run(0.3);
    return play.game->node("feichuan").position.y;
  };
  play.run(4.2);
  play.press(Key::Up);  // it is still flying in
  const float middle = height();
  play.run(0.6);
  EXPECT_EQ(Child::text(play.game->node("clock")), "33");
  // Left and Enter must not disturb the two Ups. The second Up must not lead further than the
  // first, since a single swipe down returns to the middle.
  for (const Key key : {Key::Left, Key::Enter, Key::Up, Key::Up}) play.press(key);
  EXPECT_GT(height(), middle);
  play.drag({0, 200}, {0, -300});
  EXPECT_EQ(height(), middle);
}

TEST(T27L2, PlaysALostFlightAgainFromItsBeginning) {
  GamePlayer play("T27L2");
  Child child(play);
  while (play.game->errorCount == 0) child.answer(false);
  play.run(0.5);
  EXPECT_TRUE(play.see("再试一次！"));
  play.run(2);
  EXPECT_TRUE(play.game->node("satellites").children().empty());
  EXPECT_EQ(Child::text(play.game->node("clock")), "33");
  const double began = Time::now;
  while (play.game->currectCount == 0) child.answer(true);
  // The whole flight is flown anew, not just what was left of it when the ship was hit.
  EXPECT_NEAR(Time::now - began, 33.5, 0.4);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T27L2, AGateFliesInWhereAWaveLeavesRoom) {
  GamePlayer play("T27L2", {.pkIndex = 3});
  size_t gates = 0;
  // Looks at the sky again and again: a gate and a satellite at the same height must keep 200
  // apart.
  play.until(12, [&] {
    for (const Node* gate : play.game->node("lights").children())
      for (const Node* satellite : play.game->node("satellites").children())
        EXPECT_FALSE(satellite->position.y == gate->position.y &&
                     std::abs(satellite->position.x - gate->position.x) < 200);
    gates = std::max(gates, play.game->node("lights").children().size());
    return play.over();
  });
  // Without gates the comparison above would pass with nothing compared.
  EXPECT_GE(gates, 2u);
}

}  // namespace app

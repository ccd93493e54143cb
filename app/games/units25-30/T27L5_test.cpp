/*
 * Defends the turret by its player and by simple tapping, and checks that turning depends on time
 * and not on the number of frames.
 */
#include "app/games/units25-30/TurretGame_test.h"

namespace app {

PLAYER(T27L5) { defendTurret(child); }

// Twice a second it taps the nearest one, and the wave's key when one comes close.
TEST(T27L5, AChildThatTapsTheSaucersHoldsOut) {
  constexpr float close = 260;
  GamePlayer play("T27L5");
  while (!play.over() && play.game->errorCount == 0) {
    const Node* next = nullptr;
    for (const Node* saucer : play.game->node("enemyRoot").children()) {
      // A saucer whose first child is switched off is passed over, so no tap is spent on it.
      const bool flies = saucer->children().front()->active();
      if (flies && (!next || lengthOf(saucer->position) < lengthOf(next->position))) next = saucer;
    }
    // The wave goes off only while changeTitle shows and the nearest saucer is within 260 of the
    // centre; otherwise the tap goes to the saucer itself.
    const bool firesWave = next && play.game->node("changeTitle").active() && lengthOf(next->position) < close;
    if (next) play.tapAt(Player::placeOf(firesWave ? play.game->node("Attack") : *next));
    play.run(0.4);
  }
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T27L5, TurnsAStepForATapAndAtOneSpeedAtAnyFrameRate) {
  std::vector<float> turns;
  for (const int rate : {30, 120}) {
    GamePlayer play("T27L5");
    // A reference, so it follows the turret through the frames below.
    const float& heading = play.game->node("feichuan").rotation.z;
    play.run(5.5);
    play.press(Key::Left);
    play.run(0.1);
    EXPECT_EQ(heading, 30);
    Input::key(Key::Right, true);
    // Two seconds at either rate: 60 frames of 1/30 or 240 frames of 1/120.
    for (int frame = 0; frame < 2 * rate; ++frame) play.world.frame(1. / rate);
    Input::key(Key::Right, false);
    play.run(0.1);
    turns.push_back(heading);
  }
  // The angle is not wrapped: from 30 to below -360 is more than a full turn.
  EXPECT_LT(turns[0], -360);
  EXPECT_NEAR(turns[0], turns[1], 15);
}

}  // namespace app

/*
 * Nothing may show for 20 seconds until a layer is set. Layer 15 then plays as the tenth, with
 * twelve lights at 1.1 seconds each.
 */
#include "app/games/units19-24/DoorCodeGame_test.h"
#include "app/games/units19-24/Stopwatch_test.h"

namespace app {

PLAYER(T404L5, .battleRound = 0) { repeatDoorCode(child); }

TEST(T404L5, WaitsForItsFirstLayerAndShowsTwelveLightsInTheLast) {
  GamePlayer play("T404L5");
  play.run(20);
  EXPECT_FALSE(play.see("TiList"));
  play.game->OnGameLayerChange(1);
  secondsUntilOpen(play);
  play.game->OnGameLayerChange(15);
  EXPECT_NEAR(secondsUntilOpen(play), 12 * 1.1, 2 * aFewFrames);
  EXPECT_TRUE(play.see("第10关"));
}

}  // namespace app

/*
 * Turns cards upright as the scripted child, and lets one layer run out of time.
 */
#include "app/games/units13-18/PictureLift_test.h"

namespace app {

PLAYER(T406L5, .misses = false, .battleRound = 0) {
  if (child.rightly()) turnCardsUpright(child);
  else child.world.frame(0.25);  // minutes pass, and nothing moves
}

TEST(T406L5, CountsNeitherSecondsNorAnErrorWhenTheyRunOut) {
  GamePlayer play("T406L5");
  std::vector<bool> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.push_back(info.isPass); };
  play.game->OnGameLayerChange(10);
  // Layer 10 has 25 seconds; the rest is for the sign and the verdict.
  ASSERT_TRUE(play.until(40, [&] { return !told.empty(); }));
  EXPECT_EQ(told, std::vector{false});
  EXPECT_EQ(play.game->timerCount, 0);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app

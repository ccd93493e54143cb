/*
 * Plays the finding game and checks both ways to fail: wrong taps on layer 4, time on the last.
 */
#include "app/games/units31-36/FindPictureGame_test.h"

namespace app {

PLAYER(T406L2, .battleRound = 0) { findPictures(child); }

TEST(T406L2, ALayerFailsAtItsThirdWrongTapOrWhenTheTimeIsUp) {
  GamePlayer play("T406L2");
  Child child(play);
  std::vector<int> failed;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) {
    failed.push_back(info.isPass ? 0 : info.index);
  };
  play.run(4.5);
  play.game->OnGameLayerChange(4);
  for (int taps = 0; taps < 3; ++taps) {
    // Two wrong taps cost nothing yet; only the third counts as an error.
    EXPECT_EQ(play.game->errorCount, 0);
    child.answer(false);
  }
  play.run(3.5);
  play.game->OnGameLayerChange(11);
  play.run(1.5);
  // Layer 11 runs as the tenth, with 10 seconds.
  EXPECT_TRUE(play.see("00:09"));
  play.run(9.9);
  EXPECT_TRUE(play.see("00:00") && play.see("时间到"));
  play.run(4);
  EXPECT_EQ(failed, (std::vector{4, 10}));
}

}  // namespace app

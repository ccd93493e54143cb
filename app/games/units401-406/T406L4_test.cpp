/*
 * Plays the merging game and checks that a layer change replaces the board and its clock.
 */
#include "app/games/units31-36/MergeGame_test.h"

namespace app {

PLAYER(T406L4, .stumbles = true, .battleRound = 0, .longest = 700) { mergeNumbers(child); }

TEST(T406L4, ALayerChangeDealsAFreshBoardWhoseTimeRunsOutOnce) {
  GamePlayer play("T406L4");
  Child child(play);
  std::vector<std::pair<int, bool>> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.emplace_back(info.index, info.isPass); };
  while (child.node("Parent").children().size() != 12) {  // with four more the board would count as full
    child.answer(false);
    play.run(0.4);
  }
  play.game->OnGameLayerChange(0);
  play.run(3.5);
  EXPECT_EQ(child.node("Parent").children().size(), 4u);
  EXPECT_TRUE(play.see("第1关"));
  // 180 seconds less the 3.5 played leave 176.5.
  EXPECT_TRUE(play.see("02:56"));
  // Ends 0.3 seconds past the time, while the sign still grows for 0.7, so no result is told yet.
  child.wait(176.8);
  EXPECT_TRUE(play.see("00:00") && play.see("时间到"));
  EXPECT_TRUE(told.empty());
  child.wait(10);
  EXPECT_EQ(told, (std::vector{std::pair{1, false}}));
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

/*
 * The first test checks the paths as data, without a game. The second plays the waiting, the
 * teaching board and a timeout, and compares what the host is told.
 */
#include "app/games/units19-24/LightGame_test.h"
#include "app/games/units19-24/LightPath.h"

namespace app {

PLAYER(T405L3, .battleRound = 0) { lightPath(child); }

TEST(T405L3, EveryPathLeadsOverAllTilesStepByStep) {
  Random::seed(1);
  MapT405L3 maps;
  for (int i = 0; i < 600; ++i) {
    const int side = 4 + i % 3;
    // The first 120 rounds take built-in paths, the rest the made ones, with sides 4, 5 and 6 in
    // turn.
    const LightPath path = i < 120 ? builtInPath(side) : maps.GetMapOrderInfo(side);
    const std::vector<Cell> all = Grid{side, side}.Cells();
    // A permutation of the cells means that no tile is missed or visited twice.
    ASSERT_TRUE(std::ranges::is_permutation(path, all));
    for (size_t step = 1; step < path.size(); ++step)
      ASSERT_EQ(std::ranges::count(Cell::ways, path[step] - path[step - 1]), 1);
  }
}

TEST(T405L3, WaitsForALayerTeachesInLayerZeroAndRunsOutOfTime) {
  GamePlayer play("T405L3");
  Child child(play);
  std::vector<std::pair<int, bool>> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.emplace_back(info.index, info.isPass); };
  child.wait(15);
  EXPECT_TRUE(child.open().empty());
  play.game->OnGameLayerChange(0);
  // A wrong path brings the teaching board again without an end being told, so layer 0 is reported
  // once, as passed.
  for (const bool isRight : {false, true}) {
    child.choices();
    EXPECT_TRUE(play.see("教学"));
    lightTile(child, isRight);
  }
  child.wait(4);
  play.game->OnGameLayerChange(10);
  child.choices();
  child.wait(17);
  EXPECT_EQ(told, (std::vector<std::pair<int, bool>>{{0, true}, {10, false}}));
  // The wrong path in the lesson counts, and so does the timeout.
  EXPECT_EQ(play.game->errorCount, 2);
}

}  // namespace app

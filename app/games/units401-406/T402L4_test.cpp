/*
 * Checks that each requested layer shows its own number and time, and reports its result a single
 * time.
 */
#include "app/games/units25-30/SatelliteGame_test.h"

namespace app {

PLAYER(T402L4, .stumbles = true, .battleRound = 0) { dodgeSatellites(child); }

TEST(T402L4, FliesEachLayerForItsOwnTimeAndThenWaits) {
  GamePlayer play("T402L4");
  Child child(play);
  std::vector<std::pair<int, bool>> told;
  play.game->OnGameOverHandler = [&](const QEMBOStageScoreInfo& info) { told.emplace_back(info.index, info.isPass); };
  play.run(4.5);
  // The clock reads three more than gamePlayTime: layer 4 has 7 * 4 + 9 = 37 and shows 40, layer
  // 10 has 79 and shows 82.
  const struct {
    int asked, layer;
    const char* seconds;
    bool passes;
  } cases[] = {{0, 1, "33", false}, {4, 4, "40", true}, {12, 10, "82", true}};
  for (const auto& [asked, layer, seconds, passes] : cases) {
    told.clear();
    play.game->OnGameLayerChange(asked);
    EXPECT_TRUE(play.see("第" + std::to_string(layer) + "关"));
    EXPECT_EQ(Child::text(play.game->node("clock")), seconds);
    while (told.empty()) child.answer(passes);
    // Runs on after the result, so that a second report would show up in the list.
    play.run(5);
    EXPECT_EQ(told, (std::vector{std::pair{layer, passes}}));
  }
  EXPECT_EQ(play.game->currectCount, 2);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app

/*
 * Checks the endless miner by playing it: how targets and times run on over the levels, that the
 * clock does not wait for the child, what the records carry, and that a level can be ended from
 * outside. The expected numbers come from the table of levels in the game and must change with it.
 */
#include "app/games/common/Mine_test.h"
#include "app/indie/IndiePlay_test.h"

namespace app {

PLAYER(T601L1) { digForTreasure(child); }

TEST(T601L1, TargetsAddUpAndTheLaterRowsRepeat) {
  IndiePlay play("T601L1");
  const std::map<int, std::pair<const char*, const char*>> shown = {
      {1, {"1500", "40秒"}},   {2, {"4000", "40秒"}},   {3, {"7500", "60秒"}},   {10, {"58000", "74秒"}},
      {11, {"64500", "66秒"}}, {15, {"98500", "74秒"}}, {16, {"105000", "66秒"}}};
  // Each level has to be visited in turn, because a target builds on the one before. Level 11 goes
  // back to the sixth row: 58000 + 6500 = 64500, with 66 seconds.
  for (int level = 1; level <= 16; ++level) {
    play.game->OnGameLayerChange(level - 1);
    play.run(0.6);
    if (!shown.contains(level)) continue;
    EXPECT_EQ(Child::text(play.game->node("TargetScore/Score")), shown.at(level).first);
    EXPECT_EQ(Child::text(play.game->node("Time/TimeText")), shown.at(level).second);
  }
  play.shoot("T601L1-16");
}

TEST(T601L1, ItsClockWaitsForNobody) {
  IndiePlay play("T601L1");
  play.run(10);
  // Of the 10 seconds 3 pass before the clock starts, so 40 - 7 = 33 are left.
  EXPECT_EQ(Child::text(play.game->node("shijian/Text")), "33") << "3 s show the target";
}

TEST(T601L1, EachRecordCarriesTheRunsPointsAndOnlyTheLastIsRanked) {
  IndiePlay play("T601L1");
  play.playFor(60, true, [&] { return bool(play.see("reached")); });
  play.playLevel(false);
  ASSERT_EQ(play.records.size(), 2u);
  const IndieScoreInfo &passed = play.records[0], &failed = play.records[1];
  EXPECT_EQ(std::tuple(passed.level, passed.passLevel, passed.showReport, passed.onRankList),
            std::tuple(1, 1, false, false));
  EXPECT_EQ(std::tuple(failed.level, failed.passLevel, failed.showReport, failed.onRankList),
            std::tuple(2, 1, true, true));
  EXPECT_GE(passed.totalScore, 1500);
  // The failed level adds no points, so the total stays that of the first record.
  EXPECT_EQ(failed.totalScore, passed.totalScore);
  EXPECT_EQ(passed.score, 0);
  EXPECT_GT(failed.score, 0);  // what the first was worth
}

TEST(T601L1, AHostMayEndALevelAsIfItWasPlayed) {
  IndiePlay play("T601L1");
  IndieGame& game = dynamic_cast<IndieGame&>(*play.game);
  for (const bool isPassed : {true, false}) {
    game.GameOver(isPassed);
    // Longer than the 3 seconds after which a passed level moves on, so the second round ends
    // level 2. A failure does not move on, which is why the level is still 2 at the end.
    play.run(3.5);
    ASSERT_FALSE(play.records.empty());
    EXPECT_EQ(play.records.back().showReport, !isPassed);
  }
  EXPECT_EQ(play.records.size(), 2u);
  EXPECT_EQ(game.GetLevel(), 2);
}

}  // namespace app

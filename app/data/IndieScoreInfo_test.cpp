/*
 * Checks the records of stand-alone games from outside: their JSON, their ranking numbers, their
 * merging and their wording. Records are made from JSON text through Parse, so the defaults of
 * each kind are in force as they are in the app. The expected numbers are written out in full, and
 * a change to a formula or a pattern in the table of kinds shows up here.
 */
#include "app/data/IndieScoreInfo.h"

#include <gtest/gtest.h>

namespace app {
namespace {

using Shared = IndieScoreInfo::Shared;

// Members are joined after a comma and so must not be empty, which is why the default names a
// score. An unknown kind gives null.
Shared record(int unit, int stage, const std::string& members = R"("score":0)") {
  return IndieScoreInfo::Parse("{\"unit\":" + std::to_string(unit) + ",\"stage\":" + std::to_string(stage) + "," +
                               members + "}");
}
// The old total may be changed in place or replaced, so the result is read from next and not from
// total.
Shared totalAfter(const Shared& total, const Shared& next) {
  next->SetHistoricalScore(total, nullptr, nullptr);
  next->RecalculateScore();
  return next->totalScoreInfo;
}

TEST(IndieScores, EveryKindTravelsAsJsonAndFillsAllItsPatterns) {
  int kinds = 0;
  // Units 600 and 606 have no kinds and stand for the edges. Of the 35 pairs tried, 22 exist: five
  // in each of units 601 to 604 and two in 605.
  for (int unit = 600; unit <= 606; ++unit) {
    for (int stage = 1; stage <= 5; ++stage) {
      const Shared made = IndieScoreInfo::Create(unit, stage);
      if (!made) continue;
      ++kinds;
      made->score = 7;
      made->totalScore = made->unlockLevel = made->distance = 12;
      EXPECT_TRUE(made->showReport && made->isUpdateScore && made->onRankList);
      EXPECT_EQ(IndieScoreInfo::Parse(made->Extra())->Extra(), made->Extra());
      EXPECT_EQ(made->GetRankScoreFields().size(), 2u);
      // Building the words walks through every pattern of the kind, and without a best record the
      // lines that need one are skipped.
      EXPECT_GE(made->GetReportScoreFields(nullptr).scoreFields.size(), 2u);
    }
  }
  EXPECT_EQ(kinds, 22);
  // Own fields come after the common ones, of which resultLevel is the last.
  EXPECT_TRUE(record(603, 3, R"("distance":5)")->Extra().ends_with(R"("resultLevel":0,"distance":5})"));
  // The third text names no known kind. The fourth passes the first reading, which knows no
  // distance, and fails in the second.
  for (const char* broken : {"", "[", R"({"unit":600,"stage":1})", R"({"unit":603,"stage":3,"distance":"far"})"})
    EXPECT_FALSE(IndieScoreInfo::Parse(broken)) << broken;
}

TEST(IndieScores, AreRankedByTheirFormulas) {
  // At this moment the time term is -10 and its halved form -5: 3 points give 300,000,000 - 10,
  // and 1 point gives 100,000,000 - 5. The score of 20000 is held at 9000, the largest leading
  // value.
  const DateTime then = DateTime::Of(2024, 1, 1, 8, 0, 10);
  const std::tuple<Shared, int64_t> cases[] = {
      {record(601, 1, R"("totalScore":3)"), 299'999'990},
      {record(602, 1, R"("totalScore":1,"time":90)"), 102'591'910},
      {record(602, 4, R"("score":1)"), 99'999'995},
      {record(603, 1, R"("challageLevel":2,"unlockLevel":7,"timeSum":5)"), 1'999'999'500'000'007},
      {record(603, 4, R"("challangeLevel":2,"gameScore":9,"unlockLevel":4)"), 2'000'000'900'000'004},
      {record(604, 1, R"("score":20000)"), 9'000'000'000'000'000'000},
      {record(605, 2, R"("score":2,"time":30)"), 199'999'970}};
  for (const auto& [info, composite] : cases) EXPECT_EQ(info->CompositeScore(then), composite) << info->Extra();
}

TEST(IndieScores, MergeIntoTheirHistory) {
  // Against level 3 in 40 steps, the same level in fewer steps wins, a higher level wins even with
  // more steps, and a lower level changes nothing.
  for (const auto& [now, level, steps] : {std::tuple(R"("challageLevel":3,"stepSum":35)", 3, 35),
                                          {R"("challageLevel":4,"stepSum":60)", 4, 60},
                                          {R"("challageLevel":2,"stepSum":10)", 3, 40}}) {
    const Shared total = totalAfter(record(601, 5, R"("challageLevel":3,"stepSum":40)"), record(601, 5, now));
    EXPECT_EQ(std::pair(total->challageLevel, total->stepSum), std::pair(level, steps));
  }
  EXPECT_EQ(totalAfter(record(602, 3, R"("score":5)"), record(602, 3, R"("score":2)"))->score, 7);

  const char* const best = R"("score":30,"unlockLevel":3)";
  // Level 4 is newly opened, so it enters the total while the better score of 30 stays.
  const Shared opened = totalAfter(record(604, 2, best), record(604, 2, R"("score":4,"unlockLevel":4)"));
  EXPECT_EQ(std::pair(opened->score, opened->unlockLevel), std::pair(30, 4));
  // With no new level opened the total is replaced as a whole, and its score goes from 30 to 4.
  EXPECT_EQ(totalAfter(record(604, 2, best), record(604, 2, R"("score":4,"unlockLevel":3)"))->score, 4);

  // At an equal challangeLevel the earlier gameScore of 9 stays, and the higher unlockLevel of 6
  // is kept.
  const Shared train = totalAfter(record(603, 4, R"("challangeLevel":3,"gameScore":9,"unlockLevel":6)"),
                                  record(603, 4, R"("challangeLevel":3,"gameScore":12,"unlockLevel":2)"));
  EXPECT_EQ(std::pair(train->gameScore, train->unlockLevel), std::pair(9, 6));
}

TEST(IndieScores, ArePutIntoWords) {
  const Shared sudoku = record(601, 2, R"("difficult":1,"accuracy":0.8,"time":3725,"ranking":1000)");
  EXPECT_EQ(sudoku->GetRankScoreFields(), (std::vector<IndieScoreField>{{"难度", "中级"}, {"用时", "1:02:05(80%)"}}));
  EXPECT_TRUE(sudoku->IsNotOnList());
  EXPECT_EQ(sudoku->GradeCode(), "mid");
  EXPECT_EQ(sudoku->GetReportScoreFields(sudoku).scoreFields.back(), (IndieScoreField{"当前排名:", "999+"}));
  // The best record is of another kind, so the line with the rank is dropped and three of four
  // remain.
  EXPECT_EQ(sudoku->GetReportScoreFields(record(601, 1)).scoreFields.size(), 3u);
  EXPECT_EQ(IndieScoreInfo::GetRankingDes(999), "第999名");
  EXPECT_EQ(IndieScoreInfo::GetRankingDes(IndieScoreInfo::notRanked), "未上榜");

  const Shared flight = record(603, 3, R"("level":13,"distance":346)");
  EXPECT_EQ(flight->GetReportScoreFields(flight).bestDes, "最佳成绩: 合成鸟:上海青鹈鹕Lv13 飞行距离:346米");
  EXPECT_EQ(IndieScoreInfo::GetBirdName(0), "栗子鸟Lv0");
  EXPECT_EQ(record(604, 4)->GetReportScoreFields(nullptr).bestDes, "真棒，你的表现很出色!");
}

}  // namespace
}  // namespace app

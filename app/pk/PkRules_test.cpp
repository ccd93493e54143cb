/*
 * Checks the battle's arithmetic against worked numbers: brain changes, the question pool, the
 * rival's row and the season's encouraging line. These cases call static functions or a local
 * table directly. The Booking case instead sets up the managers in a test world with scripted
 * replies, runs frames, and then inspects the requests that were sent.
 */
#include "app/pk/PkRules.h"

#include <gtest/gtest.h>

#include "app/account/AccountManager.h"
#include "app/core/AppConfig.h"
#include "app/data/DataMgr.h"
#include "app/data/course_test.h"
#include "app/net/ID.h"
#include "app/net/OwnService.h"
#include "app/net/net_test.h"
#include "app/pk/PKManager.h"
#include "app/pk/PkQuestions.h"
#include "app/pk/PkRival.h"
#include "app/pk/SeasonContent.h"

namespace app {

TEST(PkRules, TheStreakDecidesWhatAMatchBrings) {
  using enum PkRules::End;
  // The rows lie on both sides of the limits: 20 + 3 * 5 = 35 stays whole, 20 + 20 * 5 = 120 is
  // cut to 100 or 50, and a streak of -14 tells a loss from leaving.
  const struct {
    PkRules::End end;
    int streak;
    bool isMember;
    int change;
  } cases[] = {{Won, 3, false, 35},   {Won, 20, true, 100},    {Won, 20, false, 50},
               {Lost, 0, false, -10}, {Lost, -14, false, -50}, {Left, -14, false, -52}};
  for (const auto& [end, streak, isMember, change] : cases)
    EXPECT_EQ(PkRules::BrainChange(end, streak, isMember), change);
}

TEST(PkRules, QuestionsComeFromTheUnitsBelowTheLastOpenOne) {
  const CourseTables tables;
  // Units 1 and 2 hold 2 * 15 = 30 questions, and Draw leaves one out.
  EXPECT_EQ(PkQuestions::Draw(PkQuestions::OfUnitsBelow(3)).size(), 29u);
  EXPECT_EQ(PkQuestions::OfUnitsBelow(40).size(), 36 * 15 + 50 + 20u) << "unit 38 has no game, 39 has two";
  EXPECT_TRUE(PkQuestions::OfUnitsBelow(1).empty());
  const QEMBOPKGameInfo twice{9, 2, 1};
  // The offered pair replaces all 30 of the child's own; one removal leaves a single entry, which
  // Draw keeps.
  const PkQuestions::List left = PkQuestions::Candidates(PkQuestions::OfUnitsBelow(3), {twice, twice}, {twice});
  EXPECT_EQ(PkQuestions::Draw(left), std::vector<std::string>{"9-2-1"});

  QEMBOPKGameInfo read;
  EXPECT_TRUE(QEMBOPKGameInfo::Parse(" 3-2-1 ", read));
  EXPECT_EQ(read.Code(), "3-2-1");
  for (const char* wrong : {"7", "3-x-1", ""}) EXPECT_FALSE(QEMBOPKGameInfo::Parse(wrong, read)) << wrong;
}

struct Booking : NetTest {};

TEST_F(Booking, BringsThePointsToOtherServicesByARequestOfTheirOwn) {
  Node& part = world.canvas().add("part");
  part.add<AccountManager>();
  part.add<PKManager>();
  part.add<DataMgr>();
  ID::usrId = "g1";
  // The token request gets data; any other gets a bare code of zero, which UseTool takes as
  // success.
  answer = [](const Sent& one) {
    return Answer{200, one.path.ends_with("/isg/token") ? R"({"code":0,"data":"t"})" : R"({"code":0})"};
  };
  for (const bool isOwn : {true, false}) {
    OwnService::Learn(isOwn);
    // Back to zero for each round, so that the expected total equals the change of 80.
    QB::Account->SetUserBrain(0);
    sent.clear();
    PkRules::UseTool(AppConfig::propCode_jiabei, 80, {});
    // The separate brain request is made only after the tool's reply has arrived, so the chain
    // needs several frames.
    for (int frame = 0; frame < 5; ++frame) {
      world.frame(0.01);
      finish();
    }
    const auto own = std::ranges::find_if(sent, [](const Sent& one) { return one.path.ends_with("brain-score"); });
    // The separate request must be absent with the own service, which books both in one step, and
    // present with others.
    EXPECT_EQ(own == sent.end(), isOwn);
    if (own != sent.end()) { EXPECT_EQ(own->body["brainScore"].integer(), 80); }
    for (const Sent& one : sent) EXPECT_TRUE(isOwn || !one.body["brainChange"]) << one.path;
  }
}

TEST(PkRules, TheRivalIsAsStrongAsTheChild) {
  PkConfig table;
  // Before loading, the default row answers.
  EXPECT_EQ(table.GetRivalInfo(0).IQ, 90);
  table.loaded = true;
  table.listIQ = {{500, 40, 50, 50}, {2000, 20, 40, 70}, {999999, 10, 20, 95}};
  // A bound belongs to the next row, so 499 and 500 differ and 2000 already takes the third;
  // 1000000 lies past the last bound and stays there.
  for (const auto& [brain, IQ] : {std::pair{499, 50}, {500, 70}, {2000, 95}, {1000000, 95}})
    EXPECT_EQ(table.GetRivalInfo(brain).IQ, IQ) << brain;
}

TEST(PkRules, TheSeasonSaysHowFarAPrizeIs) {
  EXPECT_EQ(SeasonRankContent::Encouragement(0, 9999), "快去参加比赛吧 !");
  EXPECT_EQ(SeasonRankContent::Encouragement(37, 30), "您还需继续努力 !");
  // The edge lies between 11, one place short, and 10, which is congratulated below.
  EXPECT_EQ(SeasonRankContent::Encouragement(11, 9999), "距离奖品还需要上升 1 名 !");
  EXPECT_TRUE(SeasonRankContent::Encouragement(10, 9999).starts_with("恭喜您"));
}

}  // namespace app

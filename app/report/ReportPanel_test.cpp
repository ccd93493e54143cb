// Needs: order
#include "app/report/ReportPanel.h"

#include <set>

#include "app/gameshell/GameRooms.h"
#include "app/report/ParentTalk.h"
#include "app/report/UnitEnd.h"
#include "app/report/UnitReport.h"
#include "app/res/ResourcesMgr.h"
#include "app/share/page_test.h"
#include "app/ui/scan_test.h"

namespace app {

// Plays the part of a child or parent at the report pages: a test stores scores, ends a unit or
// opens a panel, and then reads texts and pictures from the panel on top. Everything is checked as
// shown on screen, so a wrong figure and a wrongly bound text both fail here.
class ReportTest : public PageTest {
 protected:
  // The unit must be marked as over before afterUnit is asked, because its answer names the panel
  // that follows and the arguments to open it with.
  void EndUnit(int unit, bool isFree = false) {
    GameRooms::unitIsOver(unit, isFree);
    auto [panel, args] = GameRooms::afterUnit(unit, isFree, false);
    Open(panel, args);
  }
  // The half second lets the panel leave, so that the next lookup finds the one below it.
  void Close() {
    player->press(Key::Escape);
    player->run(0.5);
  }
  // The tab is put straight under the panel on top, without the page that usually holds it. It is
  // returned so that a test can call its OnResume by hand after changing scores.
  Node& OpenScoreTab() {
    Node& tab = Top().add(ResourcesMgr::Load("UIPanel/MyScorePanel")->make());
    player->run(2);
    return tab;
  }
  // An ability without an active badge adds no letter, so an empty result means that no grade is
  // shown at all.
  static std::string Grades(const std::string& radar) {  // observing, judging, mathematics, logic, memory
    std::string letters;
    for (Node* ability : Top().child(radar + "/Level").children())
      for (Node* badge : ability->child("Grade").children())
        if (badge->active()) letters += badge->children().front()->get<Text>().text;
    return letters;
  }
  Value Follow(const std::string& scanned) {  // as the page does that the code leads to
    // The ticket is what follows "?t=" in the scanned address; the 3 skips those characters
    // themselves.
    return Ask("qembo/user/follow", R"("ticket":")" + scanned.substr(scanned.find("?t=") + 3) + '"');
  }
};

TEST_F(ReportTest, EveryFigureFollowsFromTheScores) {
  // Scores stand in the order of the levels but grades in that of the radar, so they do not line
  // up: in the second row the 59 for judging comes last and yields the second letter, C. The rows
  // sit on the borders of the grades: 95 is S, 94 and 80 are A, 79 and 60 are B, 59 and 30 are C,
  // 29 is D.
  struct Case {
    std::array<int, 5> scores;  // the first unit trains observing, mathematics, memory, logic, judging
    int seconds, errors;
    std::string figures, grades, best, weakest;
    int stars, coins;
  };
  // With three right answers a level, each row counts 15. In the second row one error a level
  // makes 15 of 20 right (75.0), 5 times 180 seconds make 15.0 minutes, and 900 seconds over 20
  // answers make 45.0. The last row spreads 150 seconds over 45 answers and drops the fraction,
  // giving 3.0.
  const Case cases[] = {
      {{100, 96, 97, 95, 98}, 160, 0, "486 13.3 15 100.0 53.0", "SSSSS", "观察能力", "逻辑能力", 3, 550},
      {{80, 94, 60, 79, 59}, 180, 1, "372 15.0 15 75.0 45.0", "ACABB", "数学能力", "判断能力", 2, 200},
      {{30, 29, 95, 40, 50}, 180, 3, "244 15.0 15 50.0 30.0", "CCDCS", "记忆能力", "数学能力", 1, 250},
      {{20, 21, 22, 28, 23}, 30, 6, "114 2.5 15 33.3 3.0", "DDDDD", "逻辑能力", "观察能力", 0, 300}};
  BecomeMember();
  for (const Case& one : cases) {
    Play(1, one.scores, one.seconds, one.errors);
    // Coins add up over the rows, so only the difference across the end of the unit can be
    // compared.
    const int64_t before = Coins();
    EndUnit(1);
    ASSERT_TRUE(Sees("learnTimeTxt", 7));
    EXPECT_EQ(Says("scoreUnitTxt") + " " + Says("learnTimeTxt") + " " + Says("currectCountTxt") + " " +
                  Says("currectRateTxt") + " " + Says("perLearnTimeTxt"),
              one.figures);
    EXPECT_EQ(Grades("Radar"), one.grades);
    EXPECT_EQ(Says("Good/TypeText"), one.best);
    EXPECT_EQ(Says("Poor/TypeText"), one.weakest);
    EXPECT_TRUE(Says("Poor/BodyText").starts_with(one.weakest));
    for (int star = 1; star <= 3; ++star)
      EXPECT_EQ(bool(player->see("starObjs/star" + std::to_string(star) + "/star")), star <= one.stars);
    EXPECT_EQ(Says("unitCoinTxt"), "+" + std::to_string(one.coins));
    EXPECT_EQ(Coins() - before, one.coins);
    Close();
  }
  const int64_t before = Coins();
  // The first row still wins with 486, although three weaker rounds of the same unit came after
  // it.
  Open(UIPanelType::Report, {ReportPanel::Param::Create(1, false)});  // later: the best of each level, and no coins
  EXPECT_EQ(Says("scoreUnitTxt"), "486");
  EXPECT_FALSE(player->see("unitCoinTxt"));
  Close();
  Open(UIPanelType::Report, {ReportPanel::Param::Create(2, false)});
  // Unit 2 was not played, so the radar shows its question mark, and opening the report pays
  // nothing.
  EXPECT_TRUE(player->see("Radar/questionImg"));
  EXPECT_EQ(Coins(), before);
}

// One stored level of unit 13 must not outrank unit 1, which was played through: 100 + 60 + 80 +
// 80 + 80 = 400.
TEST_F(ReportTest, TheLatestIsOfTheMembersRoadNotOfATrialFarAhead) {
  BecomeMember();
  QB::Stage->UpdateStageScore(ID::usrId, Score(13, 1, 80), {});
  Play(1, {100, 60, 80, 80, 80});
  UnitEnd::OpenLatestReport();
  ASSERT_TRUE(Comes(UIPanelType::Report));
  EXPECT_EQ(Says("scoreUnitTxt"), "400");
}

// The child has both a trial score of 72 and a member's unit. After the membership is emptied, the
// title and the sum of 400 must still come from the member's unit and not from the trial.
TEST_F(ReportTest, TheLatestIsStillAMembersWhenItsTimeHasRunOut) {
  QB::Stage->UpdateFreeStageScore(ID::usrId, Score(1, 1, 72), {});
  BecomeMember();
  Play(1, {100, 60, 80, 80, 80});
  membership().vipTypes.clear();
  UnitEnd::OpenLatestReport();
  ASSERT_TRUE(Comes(UIPanelType::Report));
  EXPECT_EQ(Says("unitTxt") + Says("scoreUnitTxt"), "第1单元400");
}

// Five trial levels at 72 make 360. The single 80 in unit 2 goes into the ordinary scores and must
// not draw the report away from the trial.
TEST_F(ReportTest, AGuestsLatestIsOfItsTrialNotOfOneFreeGameOfTheCoursePage) {
  for (int level = 1; level <= 5; ++level) QB::Stage->UpdateFreeStageScore(ID::usrId, Score(1, level, 72), {});
  QB::Stage->UpdateStageScore(ID::usrId, Score(2, 1, 80), {});
  UnitEnd::OpenLatestReport();
  ASSERT_TRUE(Comes(UIPanelType::Report));
  EXPECT_EQ(Says("unitTxt") + Says("scoreUnitTxt"), "免费单元360");
}

// The same level is added again and again, so all the copies train one ability. Coins that were
// counted by ability would not grow from 350 to 550 with the fifth.
TEST(UnitReport, PaysForLevelsAlsoWhereTwoTrainOneAbility) {
  QEMBOStageScoreInfo level;
  level.score = 95;
  QEMBOUnitScoreInfo unit;
  for (int i = 0; i < 4; ++i) unit.AddLevel(level);
  EXPECT_EQ(unitCoins(unit), 350);
  unit.AddLevel(level);
  EXPECT_EQ(unitCoins(unit), 550);
}

TEST(UnitReport, ChoosesAdviceByLevelAndNumber) {
  ReportScoreLevelJson praise;
  fromJson(praise, R"({"S0":"s0","S1":"s1","A0":"a0","A1":"a1","B0":"b0","B1":"b1","CD0":"c0","CD1":"c1"})");
  // The pairs sit on both sides of each border, and C and D share one set of texts. A number past
  // the end takes the last text: 2 with only two A texts gives a1.
  const std::tuple<int, int, const char*> cases[] = {{95, 1, "s1"}, {94, 0, "a0"}, {80, 2, "a1"},
                                                     {79, 0, "b0"}, {59, 0, "c0"}, {0, 1, "c1"}};
  for (const auto& [score, id, text] : cases) EXPECT_EQ(GetGoodAdviceByScore(praise, score, id), text);
  ReportAdviceJson advice;
  fromJson(advice, R"({"id0":"a","id2":"c","id4":"e"})");
  // The order in the string is kept and numbered afresh. An id without a text, here 7, keeps its
  // number and leaves the rest of its line empty.
  EXPECT_EQ(GetRandAdvices(advice, "2@0@4@7"), "1.c\n2.a\n3.e\n4.\n");
}

TEST(ParentTalk, RunsAsOneLine) {
  const ParentTalkJsonMgr talks;
  // The next check reads the first two entries, so the test must stop here if there are fewer.
  ASSERT_GT(talks.Count(), 1);
  EXPECT_TRUE(talks.GetTalking().starts_with("     " + talks.JsonList()[0].talk + "     " + talks.JsonList()[1].talk));
}

TEST_F(ReportTest, IsReadAloudAndThroughToItsEndWithTheRemote) {
  BecomeMember();
  Play(1, {100, 60, 80, 80, 80});
  EndUnit(1);
  std::string heard;
  // A clip plays on over many frames, so a part is added only if it is not already the last one
  // heard. This yields the order of the clips without repeats, and the wait ends early once the
  // conclusion has begun.
  player->until(30, [&] {
    for (const char* part : {"reportstar2", "reportobservea", "reportmathb", "reportconclusion"})
      for (const std::string& clip : Sound::playing())
        if (clip.starts_with(part) && !heard.ends_with(part)) heard += part;
    return heard.ends_with("conclusion");
  });
  EXPECT_EQ(heard, "reportstar2reportobserveareportmathbreportconclusion");

  // The names are listed in the order in which the Down key reaches them, one stop for each press,
  // with time for the scrolling in between.
  for (const char* next :
       {"Good/AdviceText", "Poor/ReviewText", "Expression/Icons", "Advice/OrderText", "Recommended/Icons",
        "Growth/OrderText", "Character/OrderText", "Profession/OrderText", "UserAfter", "延长会员"}) {
    player->press(Key::Down);
    player->run(0.6);
    EXPECT_TRUE(player->see(next)) << next;
  }
  // The bars show the score as a share of 100: observing has 100 and fills 1, mathematics has 60
  // and fills 0.6.
  EXPECT_FLOAT_EQ(Top().child("Good/Percent/bg").get<Picture>().filled, 1);
  EXPECT_FLOAT_EQ(Top().child("Poor/Percent/bg").get<Picture>().filled, 0.6f);
}

// The details are locked: in the report a lock leads down to the offer, in its preview to the order page.
TEST_F(ReportTest, AGuestReadsItsFiguresAndOpensTheRestByOrdering) {
  // The route is shared by the whole program, so it is kept here and put back at the end of the
  // test.
  const auto usual = PanelMgr::OpenOrderPanel;
  std::string source;
  // The replacement notes where the order came from and opens a message in place of the order
  // page, which btn_confirm can then close.
  PanelMgr::OpenOrderPanel = [&](std::string from, std::string, bool, PanelMgr::Paid) {
    source = from;
    PanelMgr::OpenPopUp("付款");
  };
  // Drags until the wanted part is in sight, nine times at most, so a missing part fails the test
  // instead of hanging it. The two seconds let the scrolling come to rest.
  const auto scrollTo = [&](const char* what) {
    for (int strokes = 0; strokes < 9 && !player->see(what); ++strokes) {
      player->drag({0, -150}, {0, 150}, 1);
      player->run(2);
    }
  };
  // The levels get 99, 98, 97, 96 and 95, which add up to the 485 expected below. As none is under
  // 95, the coins are the full 550.
  for (int level = 1; level <= 5; ++level) QB::Stage->UpdateFreeStageScore(ID::usrId, Score(1, level, 100 - level), {});
  player->run(0.5);
  EndUnit(1, true);
  EXPECT_TRUE(IsOnTop(UIPanelType::GuideOrder));
  Close();

  Open(UIPanelType::Report, {ReportPanel::Param::Create(1, true)});
  for (const char* section : {"Expression", "Advice", "Growth", "Character", "Profession"})
    EXPECT_TRUE(Top().child(section).child("Lock").active()) << section;
  EXPECT_FALSE(Top().child("Advice/OrderText").active());
  scrollTo("Advice/Lock");
  Tap("Advice/Lock");
  player->run(0.5);
  // An empty source proves that this lock only moved down to the offer and did not open the order
  // page.
  EXPECT_TRUE(player->see("订购课程，解锁报告") && source.empty());
  Close();

  GameRooms::unitIsOver(1, true);
  Open(UIPanelType::FreeReport, {ReportPanel::Param{1, true, true}});
  ASSERT_TRUE(Sees("learnTimeTxt", 7));
  EXPECT_EQ(Says("unitTxt") + Says("scoreUnitTxt") + Says("unitCoinTxt"), "免费单元485+550");
  player->press(Key::Down);
  player->run(2.5);
  EXPECT_EQ(Says("Good/ReviewText"), "99分");
  EXPECT_FLOAT_EQ(Top().child("Good/Percent/bg").get<Picture>().filled, 0.99f) << "while it is in sight";
  EXPECT_FALSE(Top().find("Expect"));
  for (const char* offer : {"Expression/Lock", "Profession/Lock", "OrderBtn"}) {
    // Cleared for each offer, so that the answer of the previous tap cannot make this one pass.
    source.clear();
    scrollTo(offer);
    Tap(offer);
    EXPECT_EQ(source, "QB_orderReport_column") << offer;
    // The message of the last offer stays open on purpose: it is confirmed below, after the child
    // has become a member, and the full report must follow. The std::string makes this a
    // comparison of text and not of pointers.
    if (offer != std::string("OrderBtn")) Tap("btn_confirm");
  }
  BecomeMember();
  Tap("btn_confirm");
  ASSERT_TRUE(Comes(UIPanelType::Report));
  player->run(1);
  EXPECT_EQ(Says("scoreUnitTxt"), "485");
  EXPECT_FALSE(player->see("unitCoinTxt")) << "it was told where it was paid";
  EXPECT_TRUE(Top().child("Advice/OrderText").active() && !Top().child("Advice/Lock").active());
  PanelMgr::OpenOrderPanel = usual;
}

// With 80 everywhere, the best and the weakest ability are tied, so they are open to choice just
// as the advice is. The choice must hold while another unit is ended and read, and may change only
// when this unit ends again.
TEST_F(ReportTest, AUnitsReportStaysTheSameUntilItsNextEnd) {
  BecomeMember();
  Play(1, {80, 80, 80, 80, 80});
  EndUnit(1);
  const auto read = [&](int unit) {
    Open(UIPanelType::Report, {ReportPanel::Param::Create(unit, false)});
    std::string text =
        Says("Good/TypeText") + Says("Poor/TypeText") + Says("Advice/OrderText") + Says("Good/AdviceText");
    Close();
    return text;
  };
  const std::string first = read(1);
  Play(2, {90, 90, 90, 90, 90});
  EndUnit(2);
  read(2);
  EXPECT_EQ(read(1), first);
  // The draw may repeat itself, so six ends are tried and two different texts among them are
  // enough.
  std::set<std::string> drawn;
  for (int times = 0; times < 6; ++times) {
    EndUnit(1);
    drawn.insert(read(1));
  }
  EXPECT_GT(drawn.size(), 1u);
}

TEST_F(ReportTest, ADayThatIsDoneTellsItsPrizesAndWhatComesTomorrow) {
  BecomeMember();
  Play(1, {80, 80, 80, 80, 80});
  QB::Stage->UpdateUnLockToday(ID::usrId, 1);
  Open(UIPanelType::HWDayTaskFinish);
  EXPECT_EQ(Says("tipText") + Says("tomorrowText"), "今日课程已学完。去水果乐园！");
  EXPECT_EQ(Says("medal/name") + Says("gift/name"), "欢乐动物园勋章小狮子");
  EXPECT_TRUE(player->see("starObjs/star2/star"));
  EXPECT_FALSE(player->see("starObjs/star3/star") || player->see("btn_order"));
  Tap("btn_report");
  EXPECT_TRUE(Comes(UIPanelType::Report));
  Close();
  // The trial replaces the membership while the day stays done, so the difference in text and
  // buttons comes from the kind of membership alone.
  membership().vipTypes = {QEMBOVipType::Experience};  // a trial is not paid
  Open(UIPanelType::HWDayTaskFinish);
  EXPECT_EQ(Says("tipText"), "今日课程已学完，\n订购后开放全部课程。");
  EXPECT_TRUE(player->see("btn_order") && !player->see("btn_report"));
}

TEST_F(ReportTest, TheScoreTabFollowsTheScoresOfAllUnits) {
  BecomeMember();
  Node& tab = OpenScoreTab();
  EXPECT_TRUE(player->see("RadarChartPanel/questionImg"));
  // Two dashes stand for the two texts without a value, and the radar adds no letters.
  EXPECT_EQ(Says("correctRateText") + Says("averageTimeText") + Grades("RadarChartPanel"), "——");
  Play(1, {60, 60, 60, 60, 60}, 40, 1);
  // The scores changed behind the open tab, which reads them again on OnResume.
  tab.call("OnResume");
  EXPECT_EQ(Grades("RadarChartPanel"), "BBBBB");
  Play(2, {100, 100, 100, 100, 100}, 30);
  QB::Stage->UpdateStageScore(ID::usrId, Score(3, 1, 90), {});  // an unfinished unit has no bar
  tab.call("OnResume");
  EXPECT_EQ(Grades("RadarChartPanel"), "AAAAA");
  player->run(2);
  // Units 1 and 2 give 30 right of 35 answers (85.7%), and 350 seconds over 35 answers make 10.
  // The 400 lies midway between their sums of 300 and 500, so the one level of unit 3 leaves no
  // trace.
  EXPECT_EQ(Says("correctRateText") + Says("averageTimeText") + Says("learningAblityText"), "85.7%10秒400");
  for (const auto& [unit, rate] : {std::pair{"unit1", 0.75f}, {"unit2", 1.f}, {"unit3", 0.f}})
    EXPECT_FLOAT_EQ(tab.child(unit).child("filled").get<Picture>().filled, rate);
  for (int page = 0; page < 5; ++page) Tap("laterBtn");
  EXPECT_TRUE(Sees("unit42"));
}

// A trial score alone fills neither the rate nor the radar, and ordering takes the place of
// sending.
TEST_F(ReportTest, TheScoreTabInvitesAGuestToOrder) {
  QB::Stage->UpdateFreeStageScore(ID::usrId, Score(1, 1, 72), {});
  OpenScoreTab();
  EXPECT_TRUE(player->see("btnOrder") && player->see("RadarChartPanel/questionImg"));
  EXPECT_FALSE(player->see("btnSendStudy"));
  EXPECT_EQ(Says("correctRateText") + Grades("RadarChartPanel"), "—");
}

TEST_F(ReportTest, AParentScansTheCodeAndGetsTheReport) {
  const PhonesReachService phones;
  BecomeMember();
  Play(1, {100, 60, 80, 80, 80}, 30, 1);
  OpenScoreTab();
  Tap("btnSendStudy");
  EXPECT_TRUE(Sees("您还没有完成今日任务，没有学习报告，请继续学习今日任务的课程哦！"));
  Tap("btn_confirm");
  QB::Stage->UpdateUnLockToday(ID::usrId, 1);
  Tap("btnSendStudy");
  ASSERT_TRUE(Comes(UIPanelType::WechatBind));
  // The message must stay away for the whole first wait and come within the next 5, which pins the
  // life of the code to between 125 and 130 seconds.
  EXPECT_FALSE(Sees("微信二维码失效，请返回成绩报告重新生成微信二维码！", 125));
  EXPECT_TRUE(Sees("微信二维码失效，请返回成绩报告重新生成微信二维码！", 5));
  Tap("btn_confirm");
  Close();

  Tap("btnSendStudy");
  player->run(3);
  const std::string scanned = scanScreen(*world);
  ASSERT_TRUE(scanned.starts_with(server.url() + "h5/follow.html?t=")) << scanned;
  // One more character makes the ticket a different one, and it must be refused before the real
  // one is used.
  EXPECT_NE(Follow(scanned + "0")["code"].integer(), 0);
  Follow(scanned);
  ASSERT_TRUE(Sees("关注成功！", 6));
  ASSERT_TRUE(Sees("成绩报告发送成功！请在手机上查看。")) << "it was asked for before";
  Tap("btn_confirm");
  EXPECT_TRUE(Sees("successPnl"));
  Close();
  // The parent is bound by now, so the report goes out at once without a new code.
  Tap("btnSendStudy");
  ASSERT_TRUE(Sees("成绩报告发送成功！请在手机上查看。"));
  Tap("btn_confirm");
  const Value message = Follow(scanned)["data"][size_t(0)];
  // Five levels of 30 seconds make 2.5 minutes, and 3 right with 1 error make 75%.
  EXPECT_EQ(message["name"].text() + message["usedTime"].text() + message["accuracy"].text(), "第1单元课程2.5分钟75%");
  EXPECT_NE(message["url"].text().find("report.html?userId=" + ID::usrId + "&goodEnum=2&"), std::string::npos);

  GameRooms::afterUnit(1, false, false);  // it goes by itself
  EXPECT_TRUE(Sees("成绩报告发送成功！请在手机上查看。"));
  // One message came with the following, one with the second tap, and one from the end of the
  // unit.
  EXPECT_EQ(Follow(scanned)["data"].size(), 3u);

  // Messages still open would cover the next panel, so they are confirmed until none is left.
  player->run(1);
  while (player->see("btn_confirm")) Tap("btn_confirm");
  int panels = 0;
  // Counts the warnings instead of showing them. With the server gone, the end of the unit must
  // open its panel and raise none.
  WebConnector::ShowNoNetwork = [&] { ++panels; };
  server.stop();
  EndUnit(1);
  player->run(3);
  EXPECT_EQ(panels, 0) << "a child's prizes wait for no message to its parents";
}

}  // namespace app

// From the map through the hall into a game, to its result, its ranking and its prize; beside the real service.
// Needs: order T601L1
#include "app/gameshell/GameHost.h"
#include "app/gameshell/HotIndieManager.h"
#include "app/indie/IndiePages.h"
#include "app/indie/IndiePlay_test.h"
#include "app/indie/IndieRankRows.h"
#include "app/order/parent_test.h"
#include "engine/screen.h"

namespace app {
namespace {

// Common ground of the tests: parent() works the pages, an IndieSitting plays inside the game,
// robot sets the scene by its lines, and server is the service, whose faults and halts a test can
// choose.
class IndieHall : public ParentTest {
 protected:
  using ParentTest::ParentTest;

  // Empty when the loading page is not up, which is how tests check that a game has really been
  // left.
  static Ref<GameBasePanel> game() {
    const Ref<BasePanel> host = UIManager::Instance()->GetPanel(UIPanelType::QBLoadingIndieGame);
    return host ? host->node("host").get<GameHost>().game() : Ref<GameBasePanel>();
  }
  // Uses EXPECT because googletest's ASSERT macros return without a value and so do not fit a
  // function that returns one.
  IndieSitting sit() {
    EXPECT_TRUE(Sees("ModuleSelectView"));
    return IndieSitting(parent(), robot.world(), game());
  }
  // A failed ASSERT leaves only this helper, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
  // as well. The same goes for the other helpers that assert.
  void openGamePage() {
    PanelMgr::OpenIndie();
    ASSERT_TRUE(Taps({"沙滩寻宝"}));
    ASSERT_TRUE(Sees("排行榜"));
  }
  // The fault sets in after the level was chosen and before it is won, so the game loads
  // undisturbed and what the win sends meets the fault.
  void winFirstLevel(service::Fault meanwhile) {
    ASSERT_TRUE(robot.line("game T603L5"));
    IndieSitting child = sit();
    child.press("LevelSelectBtn");
    parent().run(0.5);
    parent().press(Key::Enter);
    server.set(meanwhile);
    ASSERT_TRUE(child.playLevel(true));
    parent().run(1);
  }
  void shoot(const std::string& name) {
    // Outside the test for SHOTS, so a run with pictures and one without take the same course in
    // time.
    parent().run(1);
    if (const char* folder = getenv("SHOTS"))
      Screen::save(robot.world(), std::string(folder) + "/hall-" + name + ".png");
  }
  int64_t placeIn(const std::string& game) {
    // The pieces join to "rankingCode":"<game>", a member without the braces around it.
    return Ask("ssg/ranking/get-ranking-item", R"("rankingCode":")" + game + '"')["data"]["ranking"].integer();
  }
  // Puts a record straight into the service, without playing. The composite score takes in the
  // present time, so a test about a past season has to set the clock before it calls this.
  void enter(const std::string& user, int unit, int stage, int score) {  // another child's record, or the own
    const IndieScoreInfo::Shared record = IndieScoreInfo::Create(unit, stage);
    record->score = record->totalScore = score;
    record->level = record->challangeLevel = 3;
    Value request = jsonOf(R"({"monthList":true})");
    request.add("userId", user);
    request.add("rankingCode", IndieManager::GetGameCode(unit, stage));
    request.add("extra", record->Extra());
    request.add("compositeScore", record->CompositeScore(DateTime::Now()));
    // A reply without a code reads as -1 and therefore fails too.
    ASSERT_EQ(jsonOf(server.answer("ssg/ranking/add-ranking-data", toJson(request)))["code"].integer(-1), 0);
  }
};

TEST_F(IndieHall, LeadsFromTheMapToResultAndRanking) {
  // Forty points are far above the 4 that the child scores below, so its own row must show place
  // 2.
  enter("rival", 603, 5, 40);
  ASSERT_TRUE(robot.signIn() && robot.line("panel MapPrimary"));
  parent().run(2);
  ASSERT_TRUE(Taps({"closeOrOpenMenuBtn"}));
  // A tap on the button that fails means something lies over it, so one pop-up is closed and the
  // next try follows a second later, twelve times at most.
  for (int tries = 0; tries < 12 && !parent().see("游戏乐园"); ++tries) {
    if (!parent().tap("indieBtn")) parent().tap("closeBtn");  // the day's pop-ups come first
    parent().run(1);
  }
  ASSERT_TRUE(Sees("沙滩寻宝"));
  shoot("1-list");
  ASSERT_TRUE(Taps({"tips"}) && Sees("付费会员不限次数"));
  shoot("2-rules");
  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"沙滩寻宝"}) && Sees("今天还能免费玩3次"));
  shoot("3-page");
  ASSERT_TRUE(Taps({"btns/rule"}) && Sees("点一个宝贝，记住它"));
  shoot("4-how");
  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"start"}));

  IndieSitting child = sit();
  child.press("ChallangeBtn");
  ASSERT_TRUE(child.playLevel(true));
  child.back();  // over the result the pause offers the way out
  child.press("Btns/ExitBtn");
  ASSERT_TRUE(Sees("最佳成绩: 挑战关卡:1 得分:4") && Sees("新纪录"));
  shoot("5-result");
  ASSERT_TRUE(Taps({"rankBtn"}) && Sees("MonthBtn") && Sees("40"));
  // The own row shows the mark for second place. Opened from a result, the ranking has no button
  // for its rules.
  EXPECT_TRUE(parent().see("bottom/item/order/2") && !parent().see("RuleBtn"));
  shoot("6-ranking");

  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"retryBtn"}) && Sees("ModuleSelectView"));
  parent().press(Key::Escape);
  ASSERT_TRUE(Sees("要离开游戏吗"));
  shoot("7-quit");
  // Three free plays were left; the start took one and the retry another, so one remains.
  ASSERT_TRUE(Taps({"btn_confirm"}) && Sees("今天还能免费玩1次"));
  EXPECT_FALSE(game());
  // A pause that stops time must not leave the rest of the app standing still.
  EXPECT_EQ(Time::scale, 1);
  // Two steps back: from the game's page to the list, and from there to the map.
  for (int page = 0; page < 2; ++page) {
    parent().press(Key::Escape);
    parent().run(0.5);
  }
  EXPECT_TRUE(Sees("DayTaskBtn"));
}

TEST_F(IndieHall, OpenLevelsOutlastARestartAlsoAfterALowerScore) {
  ASSERT_TRUE(robot.line("game T603L5"));
  {
    // The block ends this sitting before the restart below takes away the game that it refers to.
    IndieSitting child = sit();
    child.press("LevelSelectBtn");
    parent().run(0.5);
    parent().press(Key::Enter);
    for (int level = 1; level <= 5; ++level) {  // the fifth scores less than the fourth
      ASSERT_TRUE(child.playLevel(true));
      child.press("NextLevelBtn");
    }
    parent().run(1);
  }
  ASSERT_TRUE(robot.signIn() && robot.line("game T603L5"));
  // Five levels won leave the sixth open; the lower score of the last one must not set this back.
  EXPECT_EQ(sit().levels()->curUnlockLevel, 6);
}

TEST_F(IndieHall, AWonLevelStaysOpenBeforeTheServiceHasStoredIt) {
  ASSERT_NO_FATAL_FAILURE(winFirstLevel(service::Fault::Full));
  // The fault still holds as the game opens again, so level 2 has to be open although the service
  // has not taken the win.
  ASSERT_TRUE(robot.line("game T603L5")) << robot.why();
  EXPECT_EQ(sit().levels()->curUnlockLevel, 2);
}

TEST_F(IndieHall, AWonLevelStaysOpenWhenTheAppIsClosedBeforeAnyAnswer) {
  ASSERT_NO_FATAL_FAILURE(winFirstLevel(service::Fault::Silent));
  // The service can answer the next reading, and what it says must not close the level that was
  // won while it was silent.
  server.set(service::Fault::None);
  ASSERT_TRUE(robot.line("game T603L5")) << robot.why();
  EXPECT_EQ(sit().levels()->curUnlockLevel, 2);
}

TEST_F(IndieHall, AGuideLevelComesOnceAndStarsOutlastARestart) {
  ASSERT_TRUE(robot.line("game T605L2"));
  {
    IndieSitting child = sit();
    child.press("LevelSelectBtn");
    parent().run(0.5);
    parent().press(Key::Enter);
    // The first round is the guide level and the second is level 1, so the guide does not use up a
    // number.
    for (const char* level : {"关卡: 指导关", "关卡: 1"}) {
      ASSERT_TRUE(child.playLevel(true) && Sees(level));
      child.press("NextLevelBtn");
    }
    parent().run(1);
  }
  ASSERT_TRUE(robot.signIn() && robot.line("game T605L2"));
  sit().press("LevelSelectBtn");
  ASSERT_TRUE(Sees("StarList"));
  shoot("14-stars");
  parent().press(Key::Enter);
  // After the restart Enter leads to level 2, with neither the guide nor level 1 in between.
  EXPECT_EQ(game()->GetLevel(), 2);
}

struct IndieStars : IndieHall {  // the service fails just before the game asks for them
  void winWithoutThem(service::Fault during) {
    // What the service holds beforehand: level 9 open and two stars for level 8. The record is
    // JSON inside a JSON string, hence the backslashes.
    Ask("dwex/log/record/add-or-update",
        code + R"(,"dataInformation":"{\"unlockLevel\":9,\"levelStarList\":[{\"level\":8,\"starCount\":2}]}")");
    PanelMgr::Open(UIPanelType::QBLoadingIndieGame, {IndieGameParam{.unit = 605, .level = 2}});
    ASSERT_TRUE(IsOn(UIPanelType::QBLoadingIndieGame));
    Handler<GameBasePanel&>& made = UIManager::Instance()->Current()->node("host").get<GameHost>().made;
    // The usual handler is copied before it is replaced, and runs first: the game gets built as
    // normal, and the service fails right after that, before the stars are read.
    made = [this, usual = made](GameBasePanel& game) {
      usual(game);
      server.set(service::Fault::Error);
    };
    IndieSitting child = sit();
    // From here `during` decides whether the win itself can be stored, apart from the reading that
    // has already failed.
    server.set(during);
    child.press("LevelSelectBtn");
    parent().run(0.5);
    parent().press(Key::Enter);
    ASSERT_TRUE(child.playLevel(true) && Sees("关卡: 1"));
    parent().run(2);
    server.set(service::Fault::None);
  }
  // Members without braces, so that more can be appended after a comma, as in the seeding above.
  const std::string code = R"("code":"QB1009903022")";
};

TEST_F(IndieStars, ThatCouldNotBeReadAreNotWrittenOver) {
  // The service takes the win, but the game does not know what was there before. Written over, the
  // record would hold level 2 and one entry.
  winWithoutThem(service::Fault::None);
  const Value kept = jsonOf(Ask("dwex/log/record/get", code)["data"]["dataInformation"].text());
  // The open level stays at 9, and the stars are those of level 8 and the newly won level 1.
  EXPECT_EQ(kept["unlockLevel"].integer(), 9);
  EXPECT_EQ(kept["levelStarList"].size(), 2u);
}

TEST_F(IndieStars, WonWithoutTheServiceOutlastARestart) {
  // Here neither the reading nor the storing works, so the win has to wait in the app and be
  // joined with the old record later.
  winWithoutThem(service::Fault::Error);
  ASSERT_TRUE(robot.signIn());
  // Stays empty until the answer arrives, which tells a late answer from an empty record.
  std::optional<IndieGameRecordInfo> record;
  HotIndieManager::GetGameRecordInfo(605, 2, [&](const IndieGameRecordInfo& read) { record = read; });
  ASSERT_TRUE(parent().until(5, [&] { return record.has_value(); }));
  EXPECT_EQ(std::pair(record->unlockLevel, record->levelStarList.size()), std::pair(9, size_t(2)));
}

TEST_F(IndieHall, TheFreePlaysOfTheDayEndAtTheOrderPage) {
  ASSERT_NO_FATAL_FAILURE(openGamePage());
  // Leaving at once still uses up a play: three starts without a level played exhaust the day.
  for (int play = 0; play < 3; ++play) {
    ASSERT_TRUE(Taps({"start"}) && Sees("ModuleSelectView"));
    ASSERT_TRUE(Taps({"CloseBtn", "btn_confirm"}));
  }
  ASSERT_TRUE(Sees("今天的免费次数用完啦") && Taps({"start"}));
  EXPECT_TRUE(IsOn(UIPanelType::Order));
  UIManager::Instance()->PopPanel(true);
  // Membership lifts the limit on the same day, with the free plays still used up.
  ASSERT_TRUE(robot.line("member"));
  EXPECT_TRUE(Taps({"start"}) && Sees("ModuleSelectView"));
}

TEST_F(IndieHall, AGameOfTheHomePageHasNoFreePlay) {
  PanelMgr::OpenIndieGameFromeHome(603, 5, 3, true);
  ASSERT_TRUE(Sees("排行榜") && Taps({"start"}));
  // The very first start already asks for an order, where a game from the hall would still have
  // had free plays.
  EXPECT_TRUE(IsOn(UIPanelType::Order));
}

struct IndieEntrance : IndieHall {
  // The entry is static and would send the next test's start to the game as well.
  ~IndieEntrance() override { PlatformCallBack::entry.clear(); }
  void startAt(const std::string& game) {
    // Two parts name the goal, unit and stage: "603@5" opens that game's page, and "601@0" the
    // list.
    PlatformCallBack::entry = "indie@" + game + "@src@exit2qembo";
    ASSERT_TRUE(robot.line("start")) << robot.why();
  }
};

TEST_F(IndieEntrance, TheHallIsLeftForTheMap) {
  ASSERT_NO_FATAL_FAILURE(startAt("601@0"));
  // Waits up to sixty seconds, as the whole app starts first.
  ASSERT_TRUE(Sees("沙滩寻宝", 60) && Taps({"backBtn"}));
  EXPECT_TRUE(Sees("DayTaskBtn"));
}

TEST_F(IndieEntrance, AGameThatNobodyHasLeadsBackToTheMap) {
  ASSERT_NO_FATAL_FAILURE(startAt("469666727@1"));
  // There is no game to show, but the page must still offer its way back rather than strand the
  // child.
  ASSERT_TRUE(Sees("backBtn", 60) && Taps({"backBtn"}));
  EXPECT_TRUE(Sees("DayTaskBtn"));
}

TEST_F(IndieEntrance, AGameIsPlayedToItsResultAndLeftForTheMap) {
  ASSERT_NO_FATAL_FAILURE(startAt("603@5"));
  ASSERT_TRUE(Sees("开始游戏", 60) && Taps({"start"}));
  IndieSitting child = sit();
  child.press("ChallangeBtn");
  child.leaveByPause();
  // The result leads back to the game's page and that one to the map; neither step may skip the
  // other.
  ASSERT_TRUE(Sees("本次成绩") && Taps({"backBtn"}) && Sees("开始游戏") && Taps({"backBtn"}));
  EXPECT_TRUE(Sees("DayTaskBtn"));
  EXPECT_FALSE(game());
}

// With nine plays a day the count does not get in the way, so the limit met here is that of level
// 1. The second game in the column is one that the app does not have.
struct IndieFreeLevel : IndieHall {
  IndieFreeLevel()
      : IndieHall(Columns{{"QB_indie_column", R"([{"objectCode": "QB1009903015", "name": "沙滩寻宝",
          "extra": {"free_count": "9", "level": "1", "has_indie_rank": "TRUE"}}, {"objectCode": "QB1009903002", "name": "数独"}])"}}) {
  }
  void reachTheLimit() {
    ASSERT_TRUE(Taps({"start"}));
    IndieSitting child = sit();
    child.press("ChallangeBtn");
    ASSERT_TRUE(child.playLevel(true));
    ASSERT_TRUE(Sees("免费的关卡玩完啦"));
  }
};

TEST_F(IndieFreeLevel, StopsAGuestAndLetsANewMemberGoOn) {
  ASSERT_NO_FATAL_FAILURE(openGamePage());
  // At most one entry: the unknown game must be left out of the list.
  EXPECT_FALSE(World::current().find("Scroll View/content")->children().size() > 1)
      << "a game that does not exist is listed";
  ASSERT_NO_FATAL_FAILURE(reachTheLimit());
  shoot("8-order");
  ASSERT_TRUE(Taps({"btn_cancel"}) && IsOn(UIPanelType::QBIndie));
  // Turning down the order must not cost the guest the place that the free level earned.
  EXPECT_EQ(placeIn("QB1009903015"), 1) << "what was won counts";

  ASSERT_NO_FATAL_FAILURE(reachTheLimit());
  ASSERT_TRUE(Taps({"btn_confirm"}) && IsOn(UIPanelType::Order));
  // Coming back from the order page without buying leads to the limit page again, with the game
  // still halted beneath it.
  UIManager::Instance()->PopPanel(true);
  parent().run(0.5);
  EXPECT_TRUE(IsOn(UIPanelType::QBOrderIndieGame) && Time::scale == 0);
  ASSERT_TRUE(Taps({"btn_confirm"}) && IsOn(UIPanelType::Order) && robot.line("member"));
  // The order page may have closed by itself once membership came; a pop without this test could
  // then take away the page under it.
  if (UIManager::Instance()->Current() == UIManager::Instance()->GetPanel(UIPanelType::Order))
    UIManager::Instance()->PopPanel(true);
  // The same sitting goes on at level 2, with time running again, and does not start over.
  EXPECT_TRUE(Taps({"NextLevelBtn"}) && Sees("第2关"));
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(IndieFreeLevel, TheLastFreeLevelOpensTheNextAlsoForAGuestWhoLeavesThere) {
  ASSERT_NO_FATAL_FAILURE(openGamePage());
  ASSERT_TRUE(Taps({"start"}));
  IndieSitting child = sit();
  child.press("LevelSelectBtn");
  parent().run(0.5);
  parent().press(Key::Enter);
  ASSERT_TRUE(child.playLevel(true) && Sees("免费的关卡玩完啦") && Taps({"btn_cancel"}));
  ASSERT_TRUE(Taps({"start"}));
  // Winning level 1 opens level 2 although the guest left at the limit page and did not go on.
  EXPECT_EQ(sit().levels()->curUnlockLevel, 2);
}

TEST_F(IndieHall, TheResultShowsWithoutTheServiceAndTheRecordArrivesLater) {
  ASSERT_TRUE(robot.line("game T603L5"));
  IndieSitting child = sit();
  child.press("ChallangeBtn");
  // Stopped after the game has loaded, so the playing works and only the result has to do without
  // the service.
  server.stop();
  child.playLevel(false);
  ASSERT_TRUE(Sees("本次成绩", 30));
  // The best score is not known without the service, so it is left out rather than shown as
  // something wrong.
  EXPECT_FALSE(parent().see("BestScore"));
  server.start();
  // Code 0 means that the ranking has an entry of this child, so the score was kept and sent later
  // without anyone's doing.
  const auto isKept = [&] {
    return Ask("ssg/ranking/get-ranking-item", R"("rankingCode":"QB1009903015")")["code"].integer() == 0;
  };
  EXPECT_TRUE(parent().until(120, isKept));
}

TEST_F(IndieHall, AWinnerIsShownItsPrizeOnce) {
  ASSERT_TRUE(robot.line("clock 2027-03-20 10:00"));
  // The rivals have 1000 to 6000 points. The child's 5500 lies between 6000 and 5000, which makes
  // it second.
  for (int rival = 1; rival <= 6; ++rival) enter("rival" + std::to_string(rival), 601, 1, 1000 * rival);
  enter(ID::usrId, 601, 1, 5500);
  // A month is a season, so in April the March ranking is closed and its prizes are due.
  ASSERT_TRUE(robot.line("clock 2027-04-02 10:00"));
  PanelMgr::Open(UIPanelType::QBIndie, {IndieGameParam()});
  ASSERT_TRUE(Sees("亚军奖牌"));
  shoot("9-prize");
  // Closes the prize and the game's page under it, so that the page below opens anew and could
  // show the prize again.
  for (int page = 0; page < 2; ++page) UIManager::Instance()->PopPanel(true);
  PanelMgr::Open(UIPanelType::QBIndie, {IndieGameParam()});
  parent().run(2);
  EXPECT_FALSE(parent().see("亚军奖牌"));

  PanelMgr::Open(UIPanelType::QBIndieRank, {IndieGameParam()});
  // The new season begins empty, while the total list further down still has the 6000 points of
  // March.
  ASSERT_TRUE(Sees("还没有人上榜") && Taps({"RuleBtn"}) && Sees("每个月是一个赛季"));
  shoot("10-activity");
  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"TotalBtn"}) && Sees("6000"));
  shoot("11-total");
  ASSERT_TRUE(Taps({"AwardListBtn"}) && Sees("第15期") && Sees("5000"));
  // Three places win: 6000, 5500 and 5000, so 4000 is missing from the list. These prizes are not
  // sent by post, so no address is asked for.
  EXPECT_FALSE(parent().see("4000") || parent().see("season2") || parent().see("收件地址"));
  shoot("12-winners");

  ASSERT_TRUE(Taps({"AwardInfoBtn"}) && Sees("亚军奖牌"));
}

struct PrizesByPost : IndieHall {
  PrizesByPost() : IndieHall(service::prizesThatAreSent()) {}
};

TEST_F(PrizesByPost, AWinnerIsRemindedOnceADayUntilThereIsAnAddress) {
  ASSERT_TRUE(robot.line("clock 2027-03-20 10:00"));
  enter("rival", 601, 1, 6000);
  enter(ID::usrId, 601, 1, 5500);
  // Two days in a row, so the reminder is shown to come back the next day and not just to be shown
  // once.
  for (const char* day : {"clock 2027-04-02 10:00", "clock 2027-04-03 10:00"}) {
    ASSERT_TRUE(robot.line(day));
    PanelMgr::Open(UIPanelType::QBIndie, {IndieGameParam()});
    ASSERT_TRUE(Sees("亚军奖牌") && Sees("FillBtn"));
    shoot("13-no-address");
    ASSERT_TRUE(Taps({"FillBtn"}) && IsOn(UIPanelType::AddAddress));
    // Three pages this time: the address form, the prize and the game's page.
    for (int page = 0; page < 3; ++page) UIManager::Instance()->PopPanel(true);
    PanelMgr::Open(UIPanelType::QBIndie, {IndieGameParam()});
    parent().run(2);
    EXPECT_FALSE(parent().see("FillBtn"));
  }

  // Past the time for giving an address, which the prize must now say; the form itself can still
  // be reached.
  ASSERT_TRUE(robot.line("clock 2027-04-21 10:00"));
  PanelMgr::Open(UIPanelType::QBIndieRank, {IndieGameParam()});
  ASSERT_TRUE(Taps({"AwardListBtn", "AwardInfoBtn"}) && Sees("抱歉，您的奖品已经过期，请记得及时填写联系方式！"));
  shoot("14-expired");
  UIManager::Instance()->PopPanel(true);
  ASSERT_TRUE(Taps({"收件地址"}) && IsOn(UIPanelType::AddAddress));
  UIManager::Instance()->PopPanel(true);
  ASSERT_EQ(Ask("gsg/user/add-contact-info",
                R"("realName":"王小明","phone":"13800138000","address":"北京市,北京市,东城区,幸福路1号")")["code"]
                .integer(-1),
            0);
  // With an address on record the notice of expiry gives way to it, even this late.
  ASSERT_TRUE(Taps({"AwardInfoBtn"}) && Sees("幸福路1号") && Sees("王小明"));
  shoot("15-address");
}

TEST_F(IndieHall, AChildWithoutANameIsCalledTheSameInAllRanks) {
  // Signing in makes the rival known to the service without giving it a nickname; the brain score
  // puts it in the general ranking as well.
  service::askAs(server, "rival", "qembo/user/login", {});
  service::askAs(server, "rival", "qembo/user/update-brain-score", R"("brainScore":10)");
  enter("rival", 603, 5, 40);
  const Value here = Ask("ssg/ranking/get-ranking-list", R"("rankingCode":"QB1009903015")")["data"]["rankingList"],
              all = Ask("qembo/user/get-rank")["data"]["pb"]["dataList"];
  const auto rival =
      std::ranges::find_if(all.members(), [](const auto& row) { return row.value["userId"].text() == "rival"; });
  // Has to stop the test here, since the next line reads through the iterator.
  ASSERT_NE(rival, all.members().end());
  for (const char* look : {"nickname", "headImage"}) EXPECT_EQ(here[size_t(0)][look].text(), rival->value[look].text());
}

TEST_F(IndieHall, WhoNeverTouchesTheScreenHasNoPlace) {
  ASSERT_TRUE(robot.line("game T603L5"));
  sit().press("ChallangeBtn");
  // Nobody plays, so the game runs to its end by itself within the minute, and that run must leave
  // no entry.
  ASSERT_TRUE(Sees("本次成绩", 60));
  PanelMgr::Open(UIPanelType::QBIndieRank, {IndieGameParam{.unit = 603, .level = 5}});
  EXPECT_TRUE(Sees("还没有人上榜"));
}

TEST_F(IndieHall, TheMinersRunCountsForWhoLeavesAtTheLastFreeLevel) {
  // Opened past the game's page, so the one free level is passed in by hand.
  PanelMgr::Open(UIPanelType::QBLoadingIndieGame, {IndieGameParam{.unit = 601, .level = 1, .freeLevel = 1}});
  ASSERT_TRUE(IsOn(UIPanelType::QBLoadingIndieGame) && parent().until(30, [] { return bool(game()); }));
  // Built directly, because sit() would first expect the ModuleSelectView.
  IndieSitting child(parent(), robot.world(), game());
  // Plays until the limit page shows, for 120 seconds at most.
  child.playFor(120, true, [this] { return bool(parent().see("免费的关卡玩完啦")); });
  ASSERT_TRUE(Taps({"btn_cancel"}) && IsOn(UIPanelType::OrderDsc));
  EXPECT_EQ(placeIn("QB1009903001"), 1);
}

TEST_F(IndieHall, ASeasonWithoutAPointBringsNoPrize) {
  ASSERT_TRUE(robot.line("clock 2027-03-20 10:00"));
  // Zero points are a record all the same, so this tests the score and not a missing entry.
  enter(ID::usrId, 601, 1, 0);
  ASSERT_TRUE(robot.line("clock 2027-04-02 10:00"));
  const std::string game = R"("rankingCode":"QB1009903001")";
  // -1 stands for no place, and the list of winners is empty too.
  EXPECT_EQ(Ask("ssg/ranking/get-latest-user-rank-info", game)["data"]["rank"].integer(), -1);
  EXPECT_EQ(Ask("ssg/ranking/list-activity-winner", game)["data"].size(), 0u);
}

TEST_F(IndieHall, ARankingThatCannotBeReadIsNotCalledEmpty) {
  // The error text has to appear instead of the one for an empty ranking, which would be untrue.
  ASSERT_TRUE(robot.line("service error") && robot.line("panel QBIndieRank"));
  EXPECT_TRUE(Sees("服务没有回应"));
}

TEST_F(IndieHall, TheOwnRowTellsEveryPlace) {
  ASSERT_TRUE(robot.line("panel QBIndieRank") && Sees("EmptyImage"));
  Node& row = UIManager::Instance()->Current()->node("bottom/item");
  // The cases lie at the borders: 0 is no place, 3 has a mark of its own, 100 is the last with a
  // badge, 101 is plain, and 1000 no longer fits and reads "999+".
  for (const auto& [place, mark, words] : {std::tuple(0, "plain", "未上榜"),
                                           {1000, "plain", "999+"},
                                           {101, "plain", "101"},
                                           {100, "badge", "100"},
                                           {3, "3", "3"}}) {
    QBIndieRankItemData own;
    own.order = place;
    // One row serves the five cases in turn, so it must also change what the case before has left
    // in it.
    row.get<QBIndieSelfRankItem>().AttachData(&own);
    EXPECT_TRUE(row.child("order").child(mark).active()) << place;
    EXPECT_EQ(Child::text(row.child("order")), words);
  }
}

}  // namespace
}  // namespace app

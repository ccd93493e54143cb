// The tower from the map on, with the real games and the real service.
// Needs: order profile
#include "app/activity/TaskManager.h"
#include "app/activity/activity_test.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/GameHost.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/screen.h"
#include "engine/sound.h"

namespace app {
using Page = UIPanelType;

// Drives the tower through the real pages and checks the result against both the screen and the
// service. Enter brings the account to a given floor and purse, Finish and Win let a simulated
// child play a game to its end, and RunOutOfTime lets the clock win. Faults of the service are
// switched on from the tests, and must be switched off again before steps that need it to answer.
class Tower : public ActivityTest {
 protected:
  using ActivityTest::ActivityTest;
  void Enter(int coins, int floorsPassed = 0) {
    Start();
    // Each start costs 10, so this pays exactly for the floors passed below. The purse is set
    // again afterwards, which drops whatever the climb has left in it.
    SetCoins(10 * floorsPassed);
    for (int floor = 0; floor < floorsPassed; ++floor) {
      Ask("ssg/task/start-challenge", R"("orderType":"year")");
      Ask("ssg/task/end-challenge", R"("pass":true,"score":"20")");
    }
    SetCoins(coins);
    OpenFromMenu("DayDayUp", Page::QBDayDayUp);
  }
  // The floor to be climbed next, as the service has it: with no floor passed it is 1, with two
  // passed 3.
  int Floor() { return int(Ask("ssg/task/challenge-config")["progress"].integer()); }
  // Empty when the page is not open and also while its game is still loading.
  static Ref<GameBasePanel> Game() {
    const Ref<BasePanel> page = UIManager::Instance()->GetPanel(Page::QBLoadingDayUpGame);
    return page ? page->node("host").get<GameHost>().game() : Ref<GameBasePanel>();
  }
  int Finish(bool byRemote, service::Fault then = service::Fault::None) {  // gives the coins that it pays
    if (!player().until(10, [] { return bool(Game()); })) throw std::runtime_error(player().screen());
    const Ref<GameBasePanel> game = Game();
    Child child(player(), robot.world(), game);
    child.byRemote = byRemote;
    child.deadline = Time::realNow + Ways().longest;
    while (game && !game->isOverGame && Time::realNow < child.deadline) child.turn();
    // Set after the game is over, so the start and the loading succeed and the fault meets what is
    // asked from here on.
    service.set(then);
    // Read at once, because the host unloads the game half a second after its end. The rounding
    // matches DayUpWinParam, so a score of 47 expects 40 coins.
    const int coins = game->score / 10 * 10;
    Do({"see 获得" + std::to_string(coins) + "金币 3", "wait 1"});
    Shot("tower-win");
    return coins;
  }
  int Win(bool byRemote, service::Fault then = service::Fault::None) {
    const int coins = Finish(byRemote, then);
    Do({byRemote ? "key ok" : "tap confirmBtn"});
    return coins;
  }
  // The last wait outlasts the two seconds before the restart button takes the focus, so a test
  // may press ok right after.
  void RunOutOfTime() { Do({"see GameTime 30", "see RestartBtn 370", "wait 2.2"}); }
};

TEST_F(Tower, IsClimbedFloorByFloor) {
  Enter(50);
  int coins = 50;
  // The second tap checks that a hasty double press starts and pays one play: the sum below takes
  // off 10 once.
  Do({"tap StartBtn", "tap StartBtn", "wait 1.5"});
  Shot("tower-objective");
  Do({"wait 4.5"});
  coins += Win(false) - 10;
  // Ok without a tap works because the start button has the focus again, and the second floor is
  // played by remote.
  Do({"wait 3", "key ok"});
  coins += Win(true) - 10;
  Do({"wait 3"});
  EXPECT_EQ(TextOf("Level"), "第3层");
  EXPECT_EQ(Floor(), 3);
  EXPECT_EQ(Coins(), coins);
  EXPECT_EQ(TextOf("CoinInfo/Value"), std::to_string(coins));
  Shot("tower");
  Open("DayUpRule", Page::QBDayUpRule);
  Shot("tower-rule");
  Back(Page::QBDayDayUp);
  Open("AwardBtn", Page::QBDayUpAward);
  Shot("tower-awards");
  Back(Page::QBDayDayUp);
  Open("MyScoreBtn", Page::QBDayUpScore);
  Shot("tower-scores");
  Open("ReChallange", Page::Order);  // a replay is for members
  EXPECT_EQ(Coins(), coins);
}

TEST_F(Tower, OutOfTimeTheChildTriesAgainOrGoesDown) {
  // Floor 3 with 15 coins: 10 for the start and 5 for one more try leave 0, so the second retry
  // cannot be paid.
  Enter(15, 2);
  Do({"tap StartBtn"});
  RunOutOfTime();
  EXPECT_TRUE(Sound::playing("TowerTimeIsUp"));
  Shot("tower-time");
  // Back has no effect once the time is up; ok then presses the focused restart button.
  Do({"key back", "wait 0.5", "see RestartBtn", "key ok", "gone RestartBtn 1"});
  RunOutOfTime();
  EXPECT_EQ(Coins(), 0);
  Open("RestartBtn", Page::QBDayUpTips);
  Shot("tower-tips");
  // Back does nothing in this view of the tips either, so CheckBtn must still be there to press.
  Do({"key back", "wait 0.5"});
  Open("CheckBtn", Page::QBDayDayUp);
  Do({"wait 2"});
  EXPECT_EQ(TextOf("Level"), "第2层");

  SetCoins(10);
  Do({"tap StartBtn"});
  RunOutOfTime();
  // Nothing is pressed, so the count gives up by itself. RunOutOfTime has used up more than two of
  // its seven seconds, which leaves this limit some room.
  Reach(Page::QBDayDayUp, 7);
  Do({"wait 2"});
  EXPECT_EQ(Floor(), 1);
  // The page closed with its game paused, so this checks that OnExit put the scale back.
  EXPECT_EQ(Time::scale, 1);

  Open("StartBtn", Page::QBDayUpTips);
  Open("ToTask", Page::Task);
  Press("玩三个小游戏");
  Reach(Page::MapPrimary);
  // Going off to play the task's games must not leave the tower open underneath.
  EXPECT_FALSE(UIManager::Instance()->GetPanel(Page::QBDayDayUp));
}

TEST_F(Tower, AServiceThatFailsTakesNoFloorAndIsNotTakenForAnEmptyPurse) {
  Enter(50);
  Do({"tap StartBtn"});
  // The start takes 10 of the 50, and the coins of the win count although its report fails.
  const int coins = 40 + Win(false, service::Fault::Full);
  Do({"see 通关的成绩没有送到，再送一次吧 5", "wait 0.5"});
  service.set(service::Fault::None);
  Do({"key ok", "wait 3"});
  EXPECT_EQ(TextOf("Level"), "第2层");
  EXPECT_EQ(Floor(), 2);

  Do({"tap StartBtn"});
  RunOutOfTime();
  service.set(service::Fault::Full);
  Do({"tap RestartBtn", "see 现在还不能开始，请再试一次 3"});
  service.set(service::Fault::None);
  Shot("tower-again");
  // The refused restart offers the choices afresh and locked, hence the wait before the next tap.
  Do({"wait 0.5", "key ok", "wait 2.5", "tap RestartBtn", "see GameTime 30"});
  EXPECT_EQ(Coins(), coins - 10 - 5) << "the try is paid once";
}

TEST_F(Tower, AFloorIsKeptWhenTheAppIsClosedOnItsResult) {
  Enter(50);
  // The second round loses the report as well: the floor must still count after the app has
  // started anew, so the result has to survive the closing and be sent later.
  for (const service::Fault fault : {service::Fault::None, service::Fault::Full}) {
    const int coins = Coins(), floor = Floor();
    Do({"tap StartBtn"});
    const int won = Finish(false, fault);
    service.set(service::Fault::None);
    Do({"start", "see DayTaskBtn 20", "wait 2"});
    EXPECT_EQ(Floor(), floor + 1);
    EXPECT_EQ(Coins(), coins - 10 + won);
    OpenFromMenu("DayDayUp", Page::QBDayDayUp);
    Do({"see 第" + std::to_string(floor + 1) + "层 3", "wait 0.5"});
  }
}

TEST_F(Tower, AFloorThatClosingBreaksOffIsNotPaidAgain) {
  // Enough for a single start, so each further one succeeds just because the broken-off play is
  // still paid for.
  Enter(10);
  for (int start = 0; start < 4; ++start) {  // more often than a guest may play in a day
    Do({start ? "see 不用金币" : "gone 不用金币", "tap StartBtn", "see GameTime 30"});
    EXPECT_EQ(Coins(), 0);
    Do({"start", "see DayTaskBtn 20", "wait 2"});
    OpenFromMenu("DayDayUp", Page::QBDayDayUp);
  }
  // Quitting on purpose uses up the paid play, unlike closing the app: the sign for a free start
  // is gone afterwards.
  Do({"see 不用金币 3", "tap StartBtn", "see GameTime 30", "key back", "see btn_confirm 2", "wait 0.5",
      "tap btn_confirm"});
  Reach(Page::QBDayDayUp);
  Do({"gone 不用金币"});
}

TEST_F(Tower, LeavingCostsNoFloorAndAGuestHasThreePlaysADay) {
  Enter(100, 1);
  Do({"tap StartBtn"});
  ASSERT_TRUE(
      player().until(5, [&] { return UIManager::Instance()->Current()->type().name == "QBLoadingDayUpGamePanel"; }));
  // Makes sure that back is tried before the game exists, where the page closes without a
  // question.
  ASSERT_FALSE(Game());
  UIManager::Instance()->Current()->OnBackHandler();  // while it loads
  Reach(Page::QBDayDayUp);
  for (int play = 0; play < 3; ++play) {  // the first is paid already
    Do({"tap StartBtn", "see GameTime 30", "key back", "see btn_confirm 2", "wait 0.5", "tap btn_confirm"});
    Reach(Page::QBDayDayUp);
  }
  EXPECT_EQ(Floor(), 2);
  Open("StartBtn", Page::QBDayUpTips);
  Do({"see TimsOutView"});
  // Three plays at 10 each from 100. The one left while loading was not charged again, and the
  // fourth start was refused without cost.
  EXPECT_EQ(Coins(), 70);
}

TEST_F(Tower, AMemberReplaysAFloorForMoreStars) {
  Enter(50, 1);
  Back(Page::MapPrimary);
  Do({"member year", "wait 1", "tap DayDayUp"});
  Reach(Page::Award);
  Reach(Page::QBDayDayUp);
  // The 50 coins and 10 from the task.
  EXPECT_EQ(Coins(), 60) << "the tower's task pays once";
  Open("MyScoreBtn", Page::QBDayUpScore);
  // The floor was passed with a score of 20, which does not earn this star, so seeing it later
  // proves that the replay raised the row.
  Do({"gone ScoreItem(Clone)/Stars/star2/star", "tap ReChallange"});
  bool isGameTheSource = false;
  Log::keeper = [&](const Log::Line& line) {
    if (line.text.find(R"("accessCode":"QB_TTXStranscript_column")") != line.text.npos)
      isGameTheSource |= line.text.find(R"("sourceType":"game")") != line.text.npos;
  };
  const int won = Win(false);
  Do({"see ScoreItem(Clone)/Stars/star2/star 3", "wait 1"});
  // The function holds a reference to a local variable and must not outlive this test.
  Log::keeper = {};
  EXPECT_TRUE(isGameTheSource);
  // The 60 coins less 10 for the replay, plus what it won.
  EXPECT_EQ(Coins(), 50 + won);
  EXPECT_EQ(Floor(), 2);
}

TEST_F(Tower, ItsTopHasAPrize) {
  // Passing 15 floors reaches the top, where no start is offered any more.
  Enter(10, 15);
  Do({"see 你登上了第", "gone StartBtn"});
  Shot("tower-top");
  Open("MyAwardBtn", Page::QBDayUpMyAward);
  Shot("tower-prize");
  Do({"see 登顶小奖杯 2"});
  Back(Page::QBDayDayUp);
  Do({"panel PersonalCenter", "see trophy(Clone)/root 3", "see 登顶小奖杯"});
}

// The order of the bases matters: they are built as listed, and folder must exist when Tower
// receives it.
struct TowerPrizeByPost : service::SentPrizes, Tower {
  TowerPrizeByPost() : Tower({.columns = folder}) {}
};

TEST_F(TowerPrizeByPost, IsClaimedInTheMessengerAndGoesToTheAddress) {
  Enter(10, 15);
  Open("MyAwardBtn", Page::QBDayUpMyAward);
  Do({"see \"奖品为 登顶小奖杯\"", "tap gainBtn", "see 未安装微信,请安装微信关注公众号后领取奖励 2", "wait 0.5",
      "key ok", "wait 0.5"});
  // Stands for an installed messenger, so the same button now leads on instead of asking to
  // install it.
  Preferences::set("hostHasWechat", true);
  Do({"tap gainBtn", "see 请在手机上打开微信小程序 2"});
  Shot("tower-claim");
  // The address goes straight to the service, in place of the form in the messenger.
  Ask("gsg/user/add-contact-info", R"("realName":"小明","phone":"13000000000","province":"浙江省","city":"杭州市",)"
                                   R"("area":"西湖区","address":"浙江省,杭州市,西湖区,文三路1号")");
  // Acts as the return to the app, after which the page must show the address and no longer offer
  // the claim.
  Screen::focused();
  Do({"see \"地址: 小明 13000000000 浙江省 杭州市 西湖区 文三路1号\" 2",
      "see *亲，您的奖品正在寄送中，请耐心等待奖品送达", "gone gainBtn"});
  Shot("tower-address");
}

// Gives the tower a start price of 20 instead of the usual 10. As above, the base that provides
// folder is listed first.
struct DearTower : service::OwnColumns, Tower {
  static constexpr const char* tower =
      R"({"games": ["QB1009900001"], "costs": {"start_cost_gold": 20, "time_limit": 360}})";
  DearTower() : OwnColumns(ByCode{{"tower", tower}}), Tower({.columns = folder}) {}
};

TEST_F(DearTower, TellsAPriceThatIsTooHighToBeCounted) {
  Enter(50);
  // The price must appear as a number, with no picture of single coins.
  Do({"see StartCoin", "see 20", "gone coin1"});
  Shot("tower-dear");
}

TEST_F(Tower, AReplayThatCannotBePaidAgainEndsOnTheTower) {
  // No coins at all, so the 10 from the task are spent on the replay and nothing remains for a
  // retry.
  Enter(0, 1);
  Do({"member year"});
  Reach(Page::Award);  // the task's coins pay for one replay
  Reach(Page::QBDayDayUp);
  Open("MyScoreBtn", Page::QBDayUpScore);
  Do({"tap ReChallange"});
  RunOutOfTime();
  Open("RestartBtn", Page::QBDayUpTips);
  Open("CheckBtn", Page::QBDayDayUp);
  // The music shows that the score page ended the replay on its way out, although it never came
  // back to the top.
  EXPECT_TRUE(Sound::playing("BGMMain"));
  EXPECT_EQ(Floor(), 2);
  EXPECT_FALSE(Ask("ssg/task/end-rechallenge", R"("progress":1,"pass":true,"score":"99")")) << "it has ended";
  // With coins in the purse, a refusal cannot be put down to the price.
  SetCoins(10);
  EXPECT_FALSE(Ask("ssg/task/restart-challenge")) << "there is nothing to try again";
}

TEST_F(Tower, ItsTasksCoinsAreReceivedOnce) {
  Enter(0, 1);
  QB::Task->GetTaskInfo("DailyTask009", false,
                        [](const QEMBOTaskInfo* task) { PanelMgr::Open(Page::QBDayUpCoinReceive, {*task}); });
  Reach(Page::QBDayUpCoinReceive);
  Shot("tower-coins");
  Do({"see \"会员福利:  10 金币\"", "tap ReceiveBtn"});
  Reach(Page::Award);
  Reach(Page::QBDayDayUp);
  // From an empty purse, so taking the task's coins twice would show as 20.
  EXPECT_EQ(Coins(), 10);
}

TEST_F(Tower, TellsWhatItsGameTrainsAndOnlyATestBuildKnowsAShortCut) {
  Enter(10);
  // Uses the key that the objective builds for unit 1, level 1, so that the hint xg is shown to
  // this guest.
  QB::Setting->GetFreeCountPlay("1_1", 0, true);  // today's free plays of this level are used up
  Do({"tap StartBtn", "see xg 20", "wait 0.5", "see objective"});
  Shot("tower-objective");
  Do({"wait 5"});
  const auto pressFiveTimes = [&] {
    for (int press = 0; press < 5; ++press) Do({"key left"});
  };
  Shot("tower-game");
  // The same presses first without the test flag, where they must not win, then with it.
  pressFiveTimes();
  Do({"wait 3", "gone 挑战成功！"});
  GlobalConfig::Instance()->RuntimeConfig.isTest = true;
  pressFiveTimes();
  GlobalConfig::Instance()->RuntimeConfig.isTest = false;
  Reach(Page::QBWinDayUpGame);
  // The win page leaves after 0.8 and 9 seconds, which fits just inside this limit.
  Reach(Page::QBDayDayUp, 10);  // by itself
  EXPECT_EQ(Floor(), 2);
}

}  // namespace app

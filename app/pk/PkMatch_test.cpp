// Whole matches, from the map on, with the real games.
// Needs: order
#include "app/pk/PkMatch.h"

#include <filesystem>

#include "app/account/EyeShieldManager.h"
#include "app/content/StageManager.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/Recording_test.h"
#include "app/pk/PKHomePanel.h"
#include "app/pk/PkRival.h"
#include "app/pk/pk_test.h"
#include "app/ui/PanelMgr.h"
#include "engine/files.h"

namespace app {

namespace fs = std::filesystem;

// The content as links, so that a test can take a game off the server, and the operators can name the questions.
struct LinkedContent {
  const fs::path folder = Files::temporaryPath("battle");
  explicit LinkedContent(const std::string& questions) {
    fs::create_directories(folder / "ab");
    // Copied, not linked, because the next line overwrites one of these files and would write
    // through a link into the shipped one.
    fs::copy(service::Settings().columns, folder / "columns");
    Files::write(folder / "columns/QB_pk_column.json", R"([{"name": "pk_game_list", "text": ")" + questions + "\"}]");
    // A relative target would be looked up from the folder of the link, so the path is made
    // absolute first.
    const fs::path shipped = fs::absolute(service::Settings().content);
    // Everything but ab is linked whole. ab becomes a real folder with a link per file, so that a
    // test can remove one game and leave the shipped file alone.
    for (const auto& part : fs::directory_iterator(shipped))
      if (part.path().filename() != "ab") fs::create_symlink(part, folder / part.path().filename());
    for (const auto& file : fs::directory_iterator(shipped / "ab"))
      fs::create_symlink(file, folder / "ab" / file.path().filename());
  }
  ~LinkedContent() { fs::remove_all(folder); }
};

// LinkedContent stands first among the bases: its folder must exist when PkTest is built with it,
// and it is removed after PkTest is gone.
class MatchTest : private LinkedContent, public PkTest {
 protected:
  explicit MatchTest(const std::string& questions = "{known}")
      : LinkedContent(questions), PkTest({.content = folder, .columns = folder / "columns"}) {}
  void SetUp() override {
    Start();
    SetRival(1000, 0);
  }
  // The two equal times leave no chance in the rival's pace. With 1000 seconds and IQ 0, as in
  // SetUp, it stays out of the way; 2 and 100 make one that wins soon.
  static void SetRival(int seconds, int IQ) { PkConfig::Instance()->listIQ = {{1000000, seconds, seconds, IQ}}; }
  // The list is padded or cut to six, and the first question is its second entry, as Question(1)
  // reads list[1].
  static void AskOnly(std::vector<PKIndex> questions) {
    GlobalConfig::Instance()->gameAccessEnum = GameAccessTypeEnum::DeveloperPk;
    GlobalConfig::Instance()->developerPk = {1000, 1000, 0, std::move(questions)};
  }
  void TakeOffTheServer(const std::string& game) {
    fs::remove(folder / "ab" / ("GamePrimary" + game + ".ab"));
    Do({"expect " + game});
  }
  void GiveTool(const std::string& code) { Ask("ssg/prop/provide-prop", R"("propCode":")" + code + '"'); }

  static PkMatch& Match() { return *PkMatch::Instance(); }
  static Ref<GameBasePanel> Game() { return PkQuestionMgr::Instance()->game; }
  void FindRival() {
    PanelMgr::OpenPKFromHome();
    Reach(UIPanelType::PKHome);
    Do({"key ok", "see 正在寻找对手 3", "see InfoPanel 10", "see ladder 5"});
  }
  void AwaitQuestion() {
    ASSERT_TRUE(player().until(10, [] { return bool(Game()); })) << player().screen();
  }
  void Answer(bool isRight, bool byRemote) {
    AwaitQuestion();
    const int question = Match().currentIndex;
    Child child(player(), robot.world(), Game());
    child.byRemote = byRemote;
    child.errs = [=] { return !isRight; };
    // currentIndex grows after a right and a wrong answer alike, so its change tells that the
    // answer has arrived, on the last step too.
    child.stops = [=] { return Match().currentIndex != question; };
    child.deadline = Time::realNow + 300;
    while (!child.stops() && Time::realNow < child.deadline) child.turn();
    ASSERT_TRUE(child.stops()) << player().screen();
  }
  void Leave() {
    Do({"key back", "see 要离开比赛吗？ 2", "wait 0.4", "key left", "key ok"});
    for (const bool down : {true, false}) Input::key(Key::Enter, down);  // twice, as small hands do
    Reach(UIPanelType::PKHome);
    EXPECT_EQ(Time::scale, 1);
  }
  // Makes the rival climb at once, without waiting time and with IQ 100. The start must be over
  // first, and Play() comes after the new values, so that it works with them.
  void LoseAtOnce() {
    ASSERT_TRUE(player().until(10, [] { return Match().isStartPk; }));
    PkRival::Instance()->rivalTimeMin = PkRival::Instance()->rivalTimeMax = 0;
    PkRival::Instance()->rivalIQ = 100;
    PkRival::Instance()->Play();
    Do({"see 下次加油 10", "wait 1"});
  }
};

// Every game has its own battles on the common road; here a few do.
class WonMatch : public MatchTest, public testing::WithParamInterface<bool> {
 protected:
  WonMatch() : MatchTest("1-1-1,1-1-2,1-1-3,1-2-1,1-2-2,1-2-3,1-3-1,1-4-2,1-5-1,2-1-2,3-1-1,5-5-1,10-1-1") {}
};
INSTANTIATE_TEST_SUITE_P(ByRemote, WonMatch, testing::Bool());

TEST_P(WonMatch, IsKeptAndCanBeDoubled) {
  const Recording recording(GetParam() ? "battle-by-remote" : "battle");
  GiveTool(AppConfig::propCode_jiabei);
  Do({"tap pkBtn"});
  Reach(UIPanelType::PKHome);
  Do({GetParam() ? "key ok" : "tap btn_play", "see InfoPanel 10", "see ladder 5"});
  for (int asked = 0; asked < 20 && !Match().isPKOver; ++asked) {
    // The second answer is wrong, so the steps run 2, 2, 3, 4, 5, 6, 7 and the win takes seven
    // answers.
    ASSERT_NO_FATAL_FAILURE(Answer(asked != 1, GetParam()));
    const auto showsBarOrGame = [this] { return player().see("progressTxt") || Game(); };
    player().frame();
    if (Match().isPKOver) break;
    // 0.6 seconds cover the pause of 0.5. The wait ends with the bar or the game, whichever comes
    // first, and a bar means that the game was still being loaded.
    EXPECT_TRUE(player().until(0.6, showsBarOrGame) && Game()) << "the next question was not fetched beforehand";
  }
  Do({"key back", "wait 1", "gone 要离开比赛吗？", "see 你赢啦 5", "wait 1", "see 启明值+25"});
  // The first tap doubles 25 to 50; the second is refused, and the 50 below shows that it added
  // nothing.
  Do({"tap btn_prop", "wait 1", "tap btn_prop", "see 您已经使用道具，不能重复使用！ 2"});
  EXPECT_EQ(Kept("brainScore"), 50);
  EXPECT_EQ(Kept("pkWinCount"), 1);
  EXPECT_EQ(Ask("qembo/user/get-winning-streak").integer(), 1);
  const Value tasks = Ask("qembo/page/mobile-task-page");
  EXPECT_EQ(tasks["dailyTaskList"][size_t(2)]["process"].integer(), 1) << "参加一次对战";
  EXPECT_EQ(tasks["mainTaskList"][size_t(2)]["process"].integer(), 1) << "对战赢五次";

  Do({"wait 0.5", "key ok", "wait 0.5", "key back"});
  Reach(UIPanelType::PKHome);
  Do({"key back"});
  Reach(UIPanelType::MapPrimary);
  EXPECT_EQ(TextOf("brainScore"), "50");
}

TEST_F(MatchTest, WhoHasNoPointsLosesNoneAndUsesUpNoShield) {
  SetRival(2, 100);
  FindRival();
  Do({"see guangsu 30", "key back", "see 启明值不变 5", "wait 1"});
  for (int press = 0; press < 2; ++press)
    Do({"tap btn_prop", "see 免扣启明道具数量不足！不能使用！ 2", "tap btn_confirm", "wait 0.6"});
  GiveTool(AppConfig::propCode_dunpai);
  Do({"tap btn_prop", "see 启明值没有变，道具留着下次用吧！ 2"});
}

TEST_F(MatchTest, ALossIsBookedOnceAndTheShieldGivesItBack) {
  // Something to lose: 100 - 13 = 87, and the shield brings it back to 100, while the match stays
  // counted once.
  QB::Account->UpdateUserBrain(ID::usrId, 100, {});
  GiveTool(AppConfig::propCode_dunpai);
  SetRival(2, 100);
  FindRival();
  Do({"see guangsu 30", "key back", "see 启明值-13 5", "wait 1"});
  EXPECT_EQ(Kept("brainScore"), 87);
  Do({"tap btn_prop", "wait 1"});
  EXPECT_EQ(Kept("brainScore"), 100);
  EXPECT_EQ(Kept("pkCount"), 1);
  // The free match of the day is spent, so another leads back home, and play then opens a
  // different page instead of the search.
  Do({"tap btn_again", "see 免费的次数用完啦，明天又可以免费玩！ 5", "wait 0.5", "key ok"});
  Reach(UIPanelType::PKHome);
  Do({"tap btn_play", "wait 1", "gone 正在寻找对手"});
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::PKHome)->inThisPanel) << "a membership is offered";
}

TEST_F(MatchTest, NothingMovesWhileTheChildIsAskedBetweenTwoQuestions) {
  // Question 1 is list[1], 1-2-1, and question 2 is list[2], 1-2-2; hence the index 2 expected
  // after the pause.
  AskOnly({{1, 2, 1}, {1, 2, 1}, {1, 2, 2}});
  QB::Account->UpdateUserBrain(ID::usrId, 100, {});
  FindRival();
  Answer(true, false);
  // Falls in the half second between the games. Five seconds are far longer than that pause, so a
  // game would show if its timer still ran.
  Do({"key back", "see 要离开比赛吗？ 2"});
  const double thought = PkRival::Instance()->answerTimer;
  Do({"wait 5"});
  EXPECT_FALSE(Game());
  EXPECT_EQ(PkRival::Instance()->answerTimer, thought);
  Do({"tap btn_cancel"});
  AwaitQuestion();
  EXPECT_EQ(PkQuestionMgr::Instance()->GetPkGameIndex(), 2);

  Do({"wait 1"});
  EXPECT_FALSE(Game()->isTips()) << "no potion was drunk";
  player().press(Key::P);
  EXPECT_EQ(Match().currectCount, 2) << "the tester's key wins nothing in a family's build";
  Leave();
  Do({"wait 5"});
  EXPECT_EQ(Kept("pkCount"), 1);
  EXPECT_EQ(Kept("brainScore"), 87);
}

TEST_F(MatchTest, AGameThatFailsToLoadGivesWayToAnother) {
  // Question 1 is 1-3-1, the game that is gone. Striking it out leaves five entries of 1-2-1, so
  // level 2 must come up.
  AskOnly({{1, 2, 1}, {1, 3, 1}, {1, 2, 1}, {1, 2, 1}, {1, 2, 1}, {1, 2, 1}});
  TakeOffTheServer("T1L3");
  FindRival();
  AwaitQuestion();
  EXPECT_EQ(Game()->gameLevel, 2);
}

TEST_F(MatchTest, WithoutAnyGameTheMatchCanBeLeft) {
  // The empty list is padded to six entries of one game, 1-1. Once it fails, no other is left, and
  // the host offers to try again.
  AskOnly({});
  TakeOffTheServer("T1L1");
  FindRival();
  Do({"see 再试一次 10", "see closeBtn", "wait 3"});
  EXPECT_EQ(PkRival::Instance()->answerTimer, 0);
  Leave();
}

TEST_F(MatchTest, TheServiceOffersWhatTheChildHasPlayedAndTheFirstUnits) {
  QEMBOStageScoreInfo played;
  played.unit = 3;
  played.stage = 1;
  played.score = 90;
  QB::Stage->UpdateFreeStageScore(ID::usrId, played, {});
  std::vector<QEMBOPKGameInfo> offered;
  // The score travels to the service in the background, so the list is requested again until its
  // last entry is from stage 3-1.
  ASSERT_TRUE(player().until(5, [&] {
    QB::PK->LoadDefPKList(ID::usrId, [&](const auto& games) { offered = games; });
    return !offered.empty() && offered.back() == QEMBOPKGameInfo{3, 1, 3};
  }));
  // 15 questions from each of the first two units and three of the stage played.
  EXPECT_EQ(offered.size(), 2 * 15 + 3u);
}

TEST_F(MatchTest, OnlyGamesOfThisBuildAreDrawn) {
  bool isDrawn = false;
  Match().RandomQuestion([&] { isDrawn = true; });
  ASSERT_TRUE(player().until(5, [&] { return isDrawn; }));
  ASSERT_GE(Match().Questions().size(), 29u);
  for (int n = 0; n < int(Match().Questions().size()); ++n)
    EXPECT_TRUE(GameHost::Exists(Match().GetUnit(n), Match().GetLevel(n)));
}

TEST_F(MatchTest, ARestForTheEyesEndsTheMatchAtNoCost) {
  FindRival();
  AwaitQuestion();
  Do({"wait 1", "key back", "see 要离开比赛吗？ 2"});
  // Comes while the question whether to leave is open: that page and the scene must both go, and
  // the clock must run again.
  QB::EyeShield->InvokeExitEyeShieeldEvent();
  Reach(UIPanelType::PKHome);
  EXPECT_EQ(Time::scale, 1);
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::PKScene));
  EXPECT_EQ(Kept("pkCount"), 0);
  Do({"wait 1", "key back"});
  Reach(UIPanelType::MapPrimary);
  Do({"tap pkBtn"});
  Reach(UIPanelType::PKHome);
  Do({"tap 开始对战"});  // the free one of today is spent, but was not played
  Reach(UIPanelType::PkSearch);
}

TEST_F(MatchTest, WhatWasPaidForIsPlayedWhereverTheAppCloses) {
  const auto openForPoints = [this] {
    UIManager::Instance()->PushPanel(UIPanelType::PKHome, false, {PKHomePanel::Param::Create(10)});
    Reach(UIPanelType::PKHome);
  };
  const auto close = [this] { Do({"start", "see DayTaskBtn 20", "wait 1"}); };
  for (int times = 0; times < 2; ++times) Ask("ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl")");
  openForPoints();
  Do({"expect \"\"", "service slow", "tap btn_play"});
  ASSERT_TRUE(player().until(10, [&] { return Points() == 0; }));
  service.set(service::Fault::None);
  close();  // before the reply has come
  openForPoints();
  Do({"tap btn_play", "see ladder 20"});
  AwaitQuestion();
  close();  // in the middle of the match, as during a rest for the eyes
  openForPoints();
  // The price is hidden, as the paid match is still to be played; after its end it shows again.
  Do({"gone \"每局10积分\"", "tap btn_play", "see ladder 20"});
  AwaitQuestion();
  LoseAtOnce();
  Do({"key back"});
  Reach(UIPanelType::PKHome);
  Do({"see \"每局10积分\""});

  FindRival();  // the free one of today
  AwaitQuestion();
  close();
  FindRival();
  AwaitQuestion();
  Leave();
  Do({"tap btn_play", "wait 1", "gone 正在寻找对手"});
}

TEST_F(MatchTest, APotionTurnsTheHintsOn) {
  GiveTool(AppConfig::propCode_yaoshui);
  FindRival();
  Reach(UIPanelType::PropTips);
  Do({"key back", "wait 3"});
  EXPECT_FALSE(Match().isStartPk);
  Do({"key ok"});
  AwaitQuestion();
  Do({"wait 0.2"});
  EXPECT_TRUE(Game()->isTips());
  EXPECT_EQ(TextOf("tiShi/CountValue"), "0");

  const auto owned = [this] {
    return Ask("ssg/prop/list-owned-with-code", R"("code":"tsys")")[size_t(0)]["propCount"].integer();
  };
  EXPECT_EQ(owned(), 0);
  // The match ends before a game has given a hint, so GiveBackPotion returns the potion; the
  // service hears of it a little later, hence the wait.
  LoseAtOnce();
  EXPECT_TRUE(player().until(5, [&] { return owned() == 1; })) << "no game has helped: the child keeps it";
}

TEST_F(MatchTest, TheFifthMatchOfADayEarnsPointsOnce) {
  BecomeMember();
  FindRival();
  // The sixth match shows that the reward is not paid twice: 3 points after the fifth and still 3
  // after it.
  for (int match = 1; match <= 6; ++match) {
    LoseAtOnce();
    EXPECT_EQ(bool(player().see("今天PK次数达到5次，增加3积分奖励")), match == 5) << match;
    if (match == 5) Do({"key ok", "wait 0.5"});
    EXPECT_EQ(Points(), match >= 5 ? 3 : 0);
    // Waits for the result page to go: isStartPk can still be true from the last match until Reset
    // clears it, and LoseAtOnce would then act on the old one.
    Do({"tap btn_again", "gone btn_again 2", "wait 0.2"});
  }
}

TEST_F(MatchTest, PointsBuyAMatchOnlyWhenThereAreEnough) {
  const auto earnFive = [this] { Ask("ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl")"); };
  const auto play = [this] {
    UIManager::Instance()->PushPanel(UIPanelType::PKHome, false, {PKHomePanel::Param::Create(10)});
    Reach(UIPanelType::PKHome);
    Do({"tap btn_play", "key ok", "wait 1"});
  };
  // 5 points are fewer than the 10 asked, so nothing is searched or taken. Two more rewards make
  // 15, and 15 - 10 leaves 5.
  earnFive();
  play();
  Do({"gone 正在寻找对手"});
  EXPECT_EQ(Points(), 5);
  earnFive();
  earnFive();
  play();
  Do({"see 正在寻找对手"});
  EXPECT_EQ(Points(), 5);
  Do({"see ladder 15"});
  AwaitQuestion();
  Leave();
  Do({"see \"每局10积分\""});
}

TEST_F(MatchTest, AfterABoughtMatchTheNextCostsPointsToo) {
  for (int times = 0; times < 2; ++times) Ask("ssg/integral/add-user-integral", R"("strategyCode":"E5nYlFpl")");
  UIManager::Instance()->PushPanel(UIPanelType::PKHome, false, {PKHomePanel::Param::Create(10)});
  Reach(UIPanelType::PKHome);
  Do({"tap btn_play", "see ladder 20"});
  LoseAtOnce();
  Do({"key back"});
  Reach(UIPanelType::PKHome);
  Do({"see \"每局10积分\""});
  // A visit to another page must not turn the home page back to free matches.
  Do({"tap btn_top"});
  Reach(UIPanelType::Season);
  Do({"key back"});
  Reach(UIPanelType::PKHome);
  Do({"see \"每局10积分\""});
}

TEST_F(MatchTest, WithoutAnAnswerOfTheServiceTheChildStillGetsOut) {
  FindRival();
  AwaitQuestion();
  Do({"wait 1", "expect \"\""});
  service.set(service::Fault::Error);
  Leave();
}

TEST_F(MatchTest, ABrainValueThatTheServiceHasYetToHearStillCounts) {
  Do({"expect \"\""});
  service.set(service::Fault::Full);
  // The service does not take this change, so the device keeps 50 as a difference. Together with
  // the 30 from elsewhere it makes 80; a stored total would have overwritten the 30.
  QB::Account->UpdateUserBrain(ID::usrId, 50, {});
  Do({"wait 0.2"});
  service.set(service::Fault::None);
  Ask("qembo/user/update-brain-score", R"("brainScore":30)");  // won on another device meanwhile
  int known = -1;
  QB::Account->GetUserInfo(ID::usrId, [&](const QEMBOUserInfo& user) { known = user.brainScore; });
  EXPECT_TRUE(player().until(1, [&] { return known >= 0; }));
  EXPECT_EQ(known, 80);
  Do({"start", "see DayTaskBtn 20", "wait 1"});
  EXPECT_EQ(Kept("brainScore"), 80);
}

TEST_F(MatchTest, AMatchThatEndsWithoutTheNetworkShowsItsResultAndKeepsIt) {
  QB::Account->UpdateUserBrain(ID::usrId, 100, {});
  SetRival(2, 100);
  FindRival();
  AwaitQuestion();
  // The loss is worked out and shown without the service: 100 - 13 = 87. After the restart the
  // device hands it in, once.
  Do({"service stop", "see 启明值-13 60", "wait 3", "gone 网络断开了", "service start", "start", "see DayTaskBtn 20",
      "wait 1"});
  EXPECT_EQ(Kept("brainScore"), 87) << "the device knows the streak";
  EXPECT_EQ(Kept("pkCount"), 1);
}

TEST_F(MatchTest, AResultOutlastsTheAppUntilTheServiceHasIt) {
  Do({"expect \"\""});
  // The win is reported while the service refuses it; the restart has to deliver it from what the
  // device kept.
  service.set(service::Fault::Full);
  QB::PK->UpdateWinRepeated(ID::usrId, true, {});
  Do({"wait 0.2"});
  service.set(service::Fault::None);
  Do({"start", "see DayTaskBtn 20", "wait 1"});
  EXPECT_EQ(Kept("pkWinCount"), 1);
}

}  // namespace app

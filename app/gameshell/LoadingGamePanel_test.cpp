// The road of a lesson's game as the child goes it: loading screen, play, result, and what follows.
// Needs: activity
#include "app/gameshell/LoadingGamePanel.h"

#include <httplib.h>

#include "app/content/StageManager.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameOfTaps_test.h"
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/GameRooms.h"
#include "app/gameshell/NpcTalkPanel.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/net/PathUtility.h"
#include "app/ui/UIManager.h"
#include "engine/http.h"
#include "engine/screen.h"

namespace app {
using enum UIPanelType;

// Counts the node itself and all below it, so a single leaf gives 1.
static size_t count(const Node& node) {
  size_t all = 1;
  for (const Node* child : node.children()) all += count(*child);
  return all;
}

// Plays the lesson as a child would, by taps and keys, against a real HTTP server on this machine.
// The server's flags let a test take the games away, hold them back or refuse the scores while the
// panels run unchanged.
class Lesson : public GameStage, public Player, public testing::Test {
 protected:
  Lesson() : GameStage(1), Player(world) {
    // Whatever level is asked for, the same game of taps is sent. While `isSlow` is set the
    // handler holds the request, so a test chooses the moment at which the game arrives.
    server.Get("/ab/GamePrimaryT(.*)", [this](const httplib::Request&, httplib::Response& to) {
      while (isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(1));
      to.status = hasGames ? 200 : 404;
      to.set_content(hasGames ? gameOfTapsFile() : "", "application/octet-stream");
    });
    server.Post("/api/(.*)", [this](const httplib::Request& request, httplib::Response& to) {
      // Only scores are counted; tokens and other calls pass through the same handler.
      if (request.path.ends_with("update-stage-score")) ++posts;
      to.status = takesScores ? 200 : 500;
      const bool isToken = request.path.ends_with("isg/token");
      to.set_content(isToken ? R"({"code":0,"data":"token"})" : R"({"code":0})", "application/json");
    });
    server.set_keep_alive_max_count(1);
    server.set_keep_alive_timeout(1);  // an open connection holds up the end
    // The port is bound before the thread starts, so the addresses below are right whichever port
    // was free.
    const std::string url = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
    PathUtility::assetbundleServer = url + "/ab/";
    PathUtility::urlGamePrefix = url + "/api/";
    // Frames would otherwise run ahead of the real server: while a request is under way, each of
    // them waits a little for it.
    eachFrame = [] {
      if (Http::running()) Http::wait(0.1);
    };
    GameRooms::afterUnit = [](int, bool, bool) { return std::pair(Activity, Args()); };
    // An empty BasePanel is enough for them, as the tests only ask whether such a page is open.
    UIManager::loadFromPackage = [](UIPanelType, Handler<Node*> then) {  // the pages of other rooms
      Node* page = new Node("page");
      page->add<BasePanel>();
      then(page);
    };
  }
  // The client ends before the server. stop() must come before join(), since the thread stays in
  // listen_after_bind() until then. The hooks and addresses are static and would reach into the
  // next test if they were not put back.
  ~Lesson() {
    Http::shutdown();
    server.stop();
    thread.join();
    PathUtility::assetbundleServer.clear();
    PathUtility::urlGamePrefix.clear();
    GameRooms::afterUnit = after;
    UIManager::loadFromPackage = {};
  }
  // A page is laid under the lesson first, so that there is somewhere to return to. The mode is
  // set after that page has opened and before the lesson reads it.
  void open(GamePlayModeEnum mode, int unit = 1, int level = 2) {
    UIManager::Instance()->PushPanel(WeixinUI);
    run(0.2);
    DataMgr::Instance()->GamePlayMode = mode;
    UIManager::Instance()->PushPanel(LoadingGame, false, {LoadingGamePanel::Param::Create(unit, level, false)});
  }
  // Being on the stack is not enough: a panel that lies under another one has `inThisPanel` false
  // and does not count as open.
  bool isOpen(UIPanelType type) {
    return UIManager::Instance()->GetPanel(type) && UIManager::Instance()->GetPanel(type)->inThisPanel;
  }
  bool comes(const std::string& what) {
    return until(3, [&] { return bool(see(what)); });
  }
  // Three right taps win this game. The pauses give it time to begin and to take each tap.
  void win() {
    ASSERT_TRUE(comes("right")) << screen();
    run(1);
    for (int i = 0; i < 3; ++i) {
      tap("right");
      run(0.2);
    }
  }
  void picture(const std::string& name) {
    // Pictures are saved only on demand. The folder is joined to the name as it stands, so it has
    // to end with a slash.
    if (const char* folder = std::getenv("PICTURES")) Screen::save(world, folder + name + ".png");
  }
  // The lesson's panel must be on the stack, or this dereferences nothing. The result is empty
  // while no game has arrived.
  Ref<GameBasePanel> game() {
    return static_cast<LoadingGamePanel&>(*UIManager::Instance()->GetPanel(LoadingGame)).GetGameBasePanel();
  }

  // Atomic, because the server's thread reads and counts while the test sets and compares.
  std::atomic<bool> hasGames = true, isSlow = false, takesScores = true;
  std::atomic<int> posts = 0;

 private:
  httplib::Server server;
  std::thread thread;
  decltype(GameRooms::afterUnit) after = GameRooms::afterUnit;
};

// Starts at level 2: one score is posted, and after the result the talk of the next game leads to
// level 3.
TEST_F(Lesson, FromTheLoadingScreenToTheNextGameByTouch) {
  open(GamePlayModeEnum::DayTask);
  win();
  ASSERT_TRUE(comes("80")) << screen();
  EXPECT_EQ(posts, 1);
  ASSERT_TRUE(comes("继续")) << screen();
  run(1);
  EXPECT_TRUE(tap("继续"));
  ASSERT_TRUE(until(3, [&] { return isOpen(NpcTalk); })) << screen();
  EXPECT_TRUE(comes("小鸟飞进笼子")) << screen();
  run(0.5);
  EXPECT_TRUE(tap("跳过"));
  ASSERT_TRUE(comes("right")) << screen();
  EXPECT_EQ(game()->gameLevel, 3);
}

TEST_F(Lesson, AUnitBeginsWithItsNameAndItsFriends) {
  UIManager::Instance()->PushPanel(WeixinUI);
  run(0.2);
  UIManager::Instance()->PushPanel(UnitTitle, true, {UnitTitlePanel::Param::Create(1, false)});
  ASSERT_TRUE(comes("第1单元")) << screen();
  EXPECT_TRUE(see("欢乐动物园"));
  picture("title");
  // Two talks follow each other, and each has to be skipped before the next can come.
  for (const char* words : {"数一数，找一找！", "看看影子"}) {
    ASSERT_TRUE(until(5, [&] { return isOpen(NpcTalk) && see(words); })) << words << " in\n" << screen();
    run(0.3);
    EXPECT_TRUE(tap("跳过"));
  }
  ASSERT_TRUE(comes("right")) << screen();
  EXPECT_EQ(game()->gameLevel, 1);
  EXPECT_TRUE(errors().empty() && missing().empty());
}

// Level 5 is the last of unit 3, so the result leads to the medal, the unit's own result and a
// closing talk, and then to the page that `afterUnit` names.
TEST_F(Lesson, TheLastLevelEndsTheUnit) {
  open(GamePlayModeEnum::DayTask, 3, 5);
  win();
  ASSERT_TRUE(comes("继续")) << screen();
  run(0.5);
  picture("result");
  tap("继续");
  constexpr double medalIsToldFor = 6;  // seconds, at most
  ASSERT_TRUE(until(medalIsToldFor, [&] { return bool(see("第3单元")); })) << screen();
  ASSERT_TRUE(comes("继续")) << screen();
  // After these 14 seconds the unit's result must still stand. The 3 below and up to 3 more of
  // waiting must bring the talk without a tap.
  run(14);
  picture("unit");
  EXPECT_TRUE(see("Logic/result/Stars")) << screen();
  run(3);  // it goes on by itself
  ASSERT_TRUE(comes("这个单元都完成啦")) << screen();
  picture("talk");
  EXPECT_TRUE(until(20, [&] { return isOpen(Activity); })) << screen();
  run(0.2);
  // Neither may remain on the stack, not even covered, which isOpen() would not tell.
  EXPECT_FALSE(UIManager::Instance()->GetPanel(NpcTalk) || UIManager::Instance()->GetPanel(LoadingGame));
  EXPECT_TRUE(errors().empty() && missing().empty());
}

TEST_F(Lesson, ByTheRemoteAloneAndBackWhereItWasOpened) {
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("right"));
  run(1);
  // The focus is set by hand only for the game. The Enter after the result works only if that
  // panel takes the focus itself.
  Input::focus = see("right");
  for (int i = 0; i < 3; ++i) {
    press(Key::Enter);
    run(0.2);
  }
  ASSERT_TRUE(comes("继续")) << screen();
  run(0.2);
  press(Key::Enter);
  run(0.5);
  EXPECT_TRUE(isOpen(WeixinUI)) << screen();
  EXPECT_FALSE(UIManager::Instance()->GetPanel(LoadingGame));
}

TEST_F(Lesson, AScoreThatTheServerDoesNotTakeHidesNoResult) {
  takesScores = false;
  open(GamePlayModeEnum::Home);
  win();
  // Waits longer than comes() does, to leave room for the failing requests. The score must be kept
  // on the device all the same.
  EXPECT_TRUE(until(8, [&] { return bool(see("继续")); })) << screen();
  EXPECT_GT(QB::Stage->GetSystemStageScore(1, 2)->score, 0);
}

// Each round starts a new game and interrupts it at another moment, early or late in its course.
TEST_F(Lesson, IsPausedResumedAndLeftAtAnyMoment) {
  for (const double moment : {0.6, 1., 2.5}) {
    SCOPED_TRACE(moment);
    open(GamePlayModeEnum::Home);
    ASSERT_TRUE(comes("right"));
    press(Key::Escape);  // too early: a press meant for the page before
    run(0.1);
    EXPECT_FALSE(isOpen(QuitGame));
    run(moment);
    press(Key::Escape);
    ASSERT_TRUE(comes("继续玩")) << screen();
    // While the question is open neither the game's clock nor a tap may get through; after it both
    // must work again.
    const float played = game()->timerCount;
    run(2);
    EXPECT_EQ(game()->timerCount, played);
    EXPECT_FALSE(tap("right"));
    EXPECT_TRUE(tap("继续玩")) << screen();
    run(0.5);
    EXPECT_GT(game()->timerCount, played);
    EXPECT_TRUE(tap("right"));
    run(0.2);
    press(Key::Escape);
    ASSERT_TRUE(comes("离开"));
    run(0.3);
    EXPECT_TRUE(tap("btn_confirm"));
    run(0.5);
    EXPECT_TRUE(isOpen(WeixinUI)) << screen();
    // The pause must not outlive the game that was left, or the pages below would stand still. Nor
    // may a score be noted for it.
    EXPECT_EQ(Time::scale, 1);
    EXPECT_FALSE(QB::Stage->GetSystemStageScore(1, 2));
  }
}

TEST_F(Lesson, AGameThatCannotBeHadIsTriedAgainOrLeft) {
  hasGames = false;
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("再试一次")) << screen();
  run(0.2);
  hasGames = true;
  EXPECT_TRUE(tap("retryBtn"));
  EXPECT_TRUE(comes("right")) << screen();

  hasGames = false;
  // Level 4 has not been fetched before, unlike level 2 above, so it really has to fail.
  open(GamePlayModeEnum::Home, 1, 4);
  ASSERT_TRUE(comes("再试一次"));
  // Without a game there is nothing to ask about, so Escape leaves at once.
  press(Key::Escape);
  run(0.5);
  EXPECT_TRUE(isOpen(WeixinUI)) << screen();
}

TEST_F(Lesson, AGameThatArrivesUnderAnotherPanelWaits) {
  isSlow = true;
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(until(1, [&] { return isOpen(LoadingGame); })) << screen();
  UIManager::Instance()->PushPanel(Activity);
  ASSERT_TRUE(until(1, [&] { return isOpen(Activity); })) << screen();
  isSlow = false;
  run(1);
  // The scene that came under the other panel was thrown away. When that panel closes, the lesson
  // loads it once more.
  EXPECT_FALSE(game());
  UIManager::Instance()->PopPanel(true);
  ASSERT_TRUE(comes("right")) << screen();
  run(0.5);
  EXPECT_GT(game()->timerCount, 0);
}

TEST_F(Lesson, NothingGoesOnByItselfBehindAnotherPanel) {
  // Covers the panel under test for longer than it would take to go on by itself; the covering
  // panel must still be on top at the end.
  const auto cover = [this](double time) {
    UIManager::Instance()->PushPanel(LogOff);
    run(time);
    EXPECT_TRUE(isOpen(LogOff)) << screen();
    UIManager::Instance()->PopPanel(true);
  };
  open(GamePlayModeEnum::Home);
  win();
  ASSERT_TRUE(comes("继续")) << screen();
  cover(15);
  run(0.2);
  EXPECT_TRUE(isOpen(Win)) << screen();
  EXPECT_TRUE(tap("继续"));
  run(0.5);
  EXPECT_TRUE(isOpen(WeixinUI)) << screen();

  UIManager::Instance()->PushPanel(NpcTalk, false,
                                   {NpcTalkPanel::Param::Create(1, 3, NpcTypeEnum::GameStartNpc, false)});
  ASSERT_TRUE(comes("跳过")) << screen();
  cover(15);
  // Once uncovered, the talk must still lead on to its game.
  EXPECT_TRUE(comes("right")) << screen();
}

TEST_F(Lesson, ManyGamesLeaveNothingBehind) {
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("right"));
  // Counted while a game runs, as at the end, so both numbers describe the same state and must
  // agree exactly after 50 games. One node left over per game would make a difference of 50.
  const size_t nodes = count(*world.canvas().parent());
  for (int i = 0; i < 50; ++i) {
    run(0.7);
    press(Key::Escape);
    ASSERT_TRUE(comes("离开"));
    run(0.3);
    tap("btn_confirm");
    run(0.3);
    open(GamePlayModeEnum::Home);
    ASSERT_TRUE(comes("right")) << screen();
  }
  EXPECT_EQ(count(*world.canvas().parent()), nodes);
  EXPECT_TRUE(errors().empty());
}

}  // namespace app

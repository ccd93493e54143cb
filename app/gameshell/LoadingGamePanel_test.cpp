// The road of a lesson's game as the child goes it: loading screen, play, result, and what follows.
#include "app/gameshell/LoadingGamePanel.h"

#include "app/data/DataMgr.h"

#include "app/gameshell/GameOfTaps_test.h"
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/GameRooms.h"
#include "app/ui/UIManager.h"

namespace app {
using enum UIPanelType;

static size_t count(const Node& node) {
  size_t all = 1;
  for (const Node* child : node.children()) all += count(*child);
  return all;
}

class Lesson : public GameStage, public Player, public testing::Test {
 protected:
  Lesson() : GameStage(1), Player(world) {
    GameLoader::load = [this](const std::string& name, Handler<double>, GameLoader::Loaded done) {
      asked += name + ' ';
      done(name.starts_with("GamePrimaryT") ? bundle : nullptr);
    };
    GameRooms::postScore = [this](const QEMBOStageScoreInfo& info, bool, Handler<bool> done) {
      posted.push_back(info.score);
      done(online);
    };
    UIManager::loadFromPackage = [](UIPanelType, Handler<Node*> then) {  // the pages of other rooms
      Node* page = new Node("page");
      page->add<BasePanel>();
      then(page);
    };
  }
  ~Lesson() { GameLoader::load = load, GameRooms::postScore = post, UIManager::loadFromPackage = {}; }
  void open(GamePlayModeEnum mode, int unit = 1, int level = 2) {
    UIManager::Instance()->PushPanel(WeixinUI);
    run(0.2);
    DataMgr::Instance()->GamePlayMode = mode;
    UIManager::Instance()->PushPanel(LoadingGame, false, {LoadingGamePanel::Param::Create(unit, level, false)});
  }
  bool isOpen(UIPanelType type) {
    return UIManager::Instance()->GetPanel(type) && UIManager::Instance()->GetPanel(type)->inThisPanel;
  }
  bool comes(const std::string& what) {
    return until(3, [&] { return bool(see(what)); });
  }
  void win() {
    ASSERT_TRUE(comes("right")) << screen();
    run(1);
    for (int i = 0; i < 3; ++i) tap("right"), run(0.2);
  }
  Ref<GameBasePanel> game() {
    return static_cast<LoadingGamePanel&>(*UIManager::Instance()->GetPanel(LoadingGame)).GetGameBasePanel();
  }

  std::shared_ptr<Bundle> bundle = gameOfTaps();
  std::string asked;
  std::vector<int> posted;
  bool online = true;

 private:
  decltype(GameLoader::load) load = GameLoader::load;
  decltype(GameRooms::postScore) post = GameRooms::postScore;
};

TEST_F(Lesson, FromTheLoadingScreenToTheNextGameByTouch) {
  open(GamePlayModeEnum::DayTask);
  win();
  ASSERT_TRUE(comes("100")) << screen();
  EXPECT_EQ(posted, std::vector{100});
  EXPECT_TRUE(comes("太厉害了")) << screen();
  ASSERT_TRUE(comes("继续")) << screen();
  run(1);
  EXPECT_TRUE(tap("继续"));
  ASSERT_TRUE(until(3, [&] { return isOpen(NpcTalk); })) << screen();
  EXPECT_TRUE(comes("第三个游戏")) << screen();
  run(0.5);
  EXPECT_TRUE(tap("跳过"));
  ASSERT_TRUE(comes("right")) << screen();
  EXPECT_EQ(game()->gameLevel, 3);
}

TEST_F(Lesson, ByTheRemoteAloneAndBackWhereItWasOpened) {
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("right"));
  run(1);
  Input::focus = see("right");
  for (int i = 0; i < 3; ++i) press(Key::Enter), run(0.2);
  ASSERT_TRUE(comes("继续")) << screen();
  run(0.2);
  press(Key::Enter);
  run(0.5);
  EXPECT_TRUE(isOpen(WeixinUI)) << screen();
  EXPECT_FALSE(UIManager::Instance()->GetPanel(LoadingGame));
}

TEST_F(Lesson, WithoutANetworkTheResultShowsAndTheScoreIsSentLater) {
  online = false;
  open(GamePlayModeEnum::Home);
  win();
  ASSERT_TRUE(comes("继续")) << screen();
  online = true;
  run(0.2), tap("继续"), run(0.5);
  open(GamePlayModeEnum::Home, 1, 3);
  win();
  ASSERT_TRUE(comes("继续"));
  EXPECT_EQ(posted, (std::vector{100, 100, 100}));  // the first one twice
}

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
    EXPECT_EQ(Time::scale, 1);
    EXPECT_TRUE(posted.empty());
  }
}

TEST_F(Lesson, AGameThatCannotBeHadIsTriedAgainOrLeft) {
  const std::shared_ptr<Bundle> good = std::exchange(bundle, nullptr);
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("再试一次")) << screen();
  run(0.2);
  bundle = good;
  EXPECT_TRUE(tap("retryBtn"));
  EXPECT_TRUE(comes("right")) << screen();

  bundle = nullptr;
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("再试一次"));
  press(Key::Escape);
  run(0.5);
  EXPECT_TRUE(isOpen(WeixinUI)) << screen();
}

TEST_F(Lesson, ManyGamesLeaveNothingBehind) {
  open(GamePlayModeEnum::Home);
  ASSERT_TRUE(comes("right"));
  const size_t nodes = count(*world.canvas().parent());
  for (int i = 0; i < 50; ++i) {
    run(0.7);
    press(Key::Escape);
    ASSERT_TRUE(comes("离开"));
    run(0.3), tap("btn_confirm"), run(0.3);
    open(GamePlayModeEnum::Home);
    ASSERT_TRUE(comes("right")) << screen();
  }
  EXPECT_EQ(count(*world.canvas().parent()), nodes);
  EXPECT_TRUE(errors().empty());
}

}  // namespace app

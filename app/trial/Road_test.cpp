// The road of one lesson as a family walks it: a fresh start, the map, a unit, a game, its result, and all of it still
// there after the app was killed.
#include <gtest/gtest.h>

#include <cmath>

#include "app/account/PlatformCallBack.h"
#include "app/content/EntranceManager.h"
#include "app/core/Log.h"
#include "app/data/CacheManager.h"
#include "app/data/DataMgr.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/gameshell/WinPanel.h"
#include "app/net/ID.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/sound.h"
#include "engine/ui.h"

namespace app {

enum class Means { Touch, Remote };

// Each test runs twice, once with taps and once with the arrow keys. Choose hides the difference,
// so the tests just name the controls they want. Start can be called again within a test to play
// the killed app; the server lives on through that, as the real service would.
class Road : public testing::TestWithParam<Means> {
 protected:
  void SetUp() override {
    Files::setDataPath(folder);
    Sound::loadFolder("build/content/builtin/sound");
    robot = std::make_unique<Robot>(server);
    Start();
  }
  // The robot goes first, since it runs the app; requests are ended before the folder is removed.
  // The service address is global and was changed by the robot, so it is put back for the tests
  // that follow.
  void TearDown() override {
    robot.reset();
    Http::shutdown();
    PathNetJsonMgr::service = address;
    Log::enabled = true;
    Files::remove(folder);
  }

  void Start() {  // what was not yet written is lost, as when the app is killed
    Preferences::reload();
    robot->start();
    Log::enabled = false;
  }
  // Returns as soon as the control shows, so expecting that something is not seen takes the full
  // time.
  bool Sees(const std::string& what, double within = 20) {
    return robot->player().until(within, [&] { return bool(robot->player().see(what)); });
  }
  std::string Says(const std::string& label) {
    const Ref<Node> node = robot->player().see(label);
    return node ? node->get<Text>().text : "nothing";
  }

  void Choose(const std::string& control) {  // with a finger, or with the arrows and OK
    ASSERT_TRUE(Sees(control)) << control << " is not there\n" << robot->player().screen();
    // Lets the page come to rest, so that the control is no longer on the move when it is chosen.
    robot->player().run(0.6);
    if (GetParam() == Means::Touch) {
      ASSERT_TRUE(robot->player().tap(control)) << robot->player().screen();
    } else {
      const Ref<Node> to = robot->player().see(control);
      for (int steps = 0; Input::focus != to; ++steps) {
        ASSERT_LT(steps, 20) << "the remote does not get to " << control << '\n' << robot->player().screen();
        // Every third step goes along the shorter way, which leads round a spot where the longer
        // direction has no neighbour or goes back and forth.
        StepTowards(*to, steps % 3 == 2);
      }
      robot->player().press(Key::Enter);
    }
    robot->player().run(0.6);
  }
  // For a target 300 to the right and 100 below, the key is Right, or Down if the shorter way is
  // asked for. Up is where y grows. Without a focus the way is measured from the origin.
  void StepTowards(Node& to, bool shorterWay) {
    const Vec way = Player::placeOf(to) - (Input::focus ? Player::placeOf(*Input::focus) : Vec{});
    const bool across = (std::abs(way.x) > std::abs(way.y)) != shorterWay;
    robot->player().press(across ? way.x > 0 ? Key::Right : Key::Left : way.y > 0 ? Key::Up : Key::Down);
    robot->player().run(0.1);
  }

  // A game can be played in parts: 2 rounds, then (3, 2) for the last one alone. The table holds
  // three rounds, so that is the most there can be.
  void PlayFirstGame(int rounds = 3, int first = 0) {  // whose shadow is it?
    static const char* const answers[3][3] = {{"Button_3", "Button_2", "Button_1"},
                                              {"Button_4", "Button_2", "Button_1"},
                                              {"Button_1", "Button_2", "Button_3"}};
    for (int round = first; round < rounds; ++round) {
      ASSERT_TRUE(Sees("ring")) << robot->player().screen();
      robot->player().run(1);
      for (const char* card : answers[round]) {
        Choose(card);
        robot->player().run(0.6);
      }
      robot->player().run(5);
    }
  }

  service::Server server;
  std::unique_ptr<Robot> robot;

 private:
  const std::string folder = Files::temporaryPath("road");
  // Taken when the fixture is built, which is before SetUp makes the robot that changes it.
  const std::string address = PathNetJsonMgr::service;
};

TEST_P(Road, LeadsFromTheFirstStartToStarsThatStay) {
  Choose("BtnLevel1");
  EXPECT_TRUE(Sound::playing("unitIntroduce1"));
  Choose("btn_1");
  PlayFirstGame(1);

  Start();  // killed in the middle of the game
  Choose("BtnLevel1");
  // One round of three does not finish the game, so no stars may show.
  EXPECT_FALSE(robot->player().see("btn_1/Stars"));
  Choose("btn_1");
  PlayFirstGame();
  ASSERT_TRUE(Sees("btn_confirm")) << robot->player().screen();
  // Read here because the page is about to be left; after the last start the map must show the
  // same score.
  const std::string score = Says("coinLvPrize");
  Choose("btn_confirm");
  ASSERT_TRUE(Sees("闯关挑战")) << robot->player().screen();
  EXPECT_TRUE(Sees("btn_1/Stars")) << robot->player().screen();
  Choose("btn_2");  // on to the next one, and out of it
  ASSERT_TRUE(Sees("backBtn")) << robot->player().screen();
  robot->player().run(2);
  robot->player().press(Key::Escape);
  Choose("btn_confirm");
  Choose("closeBtn");
  ASSERT_TRUE(Sees("BtnLevel1"));
  const std::string coins = Says("Gold/Text");
  EXPECT_NE(coins, "0");

  Start();
  ASSERT_TRUE(Sees("BtnLevel1"));
  EXPECT_EQ(Says("Gold/Text"), coins);
  Choose("BtnLevel1");
  EXPECT_TRUE(Sees("btn_1/Stars"));
  EXPECT_TRUE(Sees(score + "分")) << robot->player().screen();
  // The message is built only when the check fails, so the first error is not asked of an empty
  // list.
  EXPECT_TRUE(errors().empty()) << errors()[0];
}

TEST_P(Road, ShowsTheResultWithoutTheServiceAndLosesNothing) {
  Choose("BtnLevel1");
  Choose("btn_1");
  PlayFirstGame(2);
  server.stop();
  PlayFirstGame(3, 2);  // ends 5 seconds after the last answer
  // Two seconds are far less than the usual wait, so the result may not hang on an answer from the
  // service.
  ASSERT_TRUE(Sees("coinLvPrize", 2)) << robot->player().screen();
  const std::string score = Says("coinLvPrize"), coins = Says("coinPrize");
  Choose("btn_confirm");
  ASSERT_TRUE(Sees("btn_1/Stars")) << robot->player().screen();
  EXPECT_FALSE(robot->player().see("btn_retry"));

  server.start();
  Start();
  ASSERT_TRUE(Sees("BtnLevel1"));
  // The prize is written with a plus sign. The two are equal because this game is all that the new
  // user has earned.
  EXPECT_EQ("+" + Says("Gold/Text"), coins);
  Choose("BtnLevel1");
  EXPECT_TRUE(Sees(score + "分")) << robot->player().screen();
}

TEST_P(Road, AUnitsStarsFollowFromTheScoresJustPlayed) {
  ASSERT_TRUE(Sees("BtnLevel1"));
  QEMBOStageScoreInfo played;
  played.score = 80;
  // The five scores are stored before the page is pushed, so that the unit's stars can follow from
  // them: 80 in every level has to give the second star and not the third.
  for (int level = 1; level <= 5; ++level) QB::Cache->CacheStageScore(ID::usrId, 2, level, played);
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
  UIManager::Instance()->PushPanel(UIPanelType::Win, false, {WinPanel::Param::Create(2, 5, true, played.score)});
  ASSERT_TRUE(Sees("coinLvPrize"));
  for (int pages = 0; pages < 3 && !Sees("unitStars", 3); ++pages) robot->player().press(Key::Escape);
  EXPECT_TRUE(Sees("unitStars/star2/star", 3)) << robot->player().screen();
  EXPECT_FALSE(Sees("unitStars/star3/star", 3));
}

TEST_P(Road, ArrowKeysSoundOnPages) {
  ASSERT_TRUE(Sees("DayTaskBtn"));
  robot->player().run(1);
  robot->player().press(Key::Right);
  EXPECT_TRUE(Sound::playing("effectselect"));
}

TEST_P(Road, EveryEntranceLeadsBackToTheMap) {
  for (const std::string entrance : {"Unit@1@3", "H5activity@http://127.0.0.1/h5/a.html", "Episode@Live@none@1"}) {
    // The entry has to be set before the start that is to follow it. The first one reads
    // "Unit@1@3@source@exit2qembo" in full.
    PlatformCallBack::entry = entrance + "@source@exit2qembo";
    Start();
    for (int pages = 0; pages < 4 && !Sees("BtnLevel1", 3); ++pages) robot->player().press(Key::Escape);
    EXPECT_TRUE(Sees("BtnLevel1", 1)) << entrance << '\n' << robot->player().screen();
    robot->player().run(0.2);
    EXPECT_FALSE(QB::Entrance->IsEntrance()) << entrance;
  }
  // The entry is static and would send the next test's app to the last entrance as well.
  PlatformCallBack::entry.clear();
}

INSTANTIATE_TEST_SUITE_P(By, Road, testing::Values(Means::Touch, Means::Remote),
                         [](const auto& way) { return way.param == Means::Touch ? "Touch" : "Remote"; });

}  // namespace app

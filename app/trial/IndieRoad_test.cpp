// Every stand-alone game that is built, played by the player that its own test announces (app/indie/IndiePlay_test.h).
//
// SHOTS=folder saves its menu, its levels, its play, a pause, a win, a loss and the remote's ring. SEED and PACE are
// those of GameRoad_test.cpp. HANDS=small lets a child play that taps as clumsily as the one there.
#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/Voices.h"
#include "app/data/GradeTool.h"
#include "app/indie/IndieManager.h"
#include "app/indie/IndiePlay_test.h"
#include "app/trial/EveryGame_test.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"

namespace app {
namespace {
using namespace everyGame;
using ViewType = IndieLevelGame::ViewType;

// One game from its title to its last record.
class Visit : public IndiePlay {
 public:
  Visit(const std::string& name, bool byRemote) : IndiePlay(name, seed() + byRemote), name(name), pace(name) {
    child.byRemote = byRemote;
    child.isSmall = getenv("HANDS");
    eachFrame = [this, usual = eachFrame] {
      usual();
      pace.eachFrame(world);
      if (Voices::Speaking().size() > 1 && !std::exchange(heardTwo, true)) ADD_FAILURE() << "two voices at once";
    };
    child.beforeInput = [this] {
      if (++inputs == 1 || game->IsGuiding) shoot(game->IsGuiding ? "3-guide" : "3-first");
      if (!game->IsGuiding) shoot(child.byRemote ? "9-remote" : "4-play", inputs % 8 == 3);
    };
  }

  void playSingleLevels() {
    waitFor("ModuleSelectView");
    run(1);
    shoot("1-menu");
    press("LevelSelectBtn");
    run(0.5);
    if (itemOf(2).get<LevelItem>().IsLock()) press(itemOf(2));  // a game with stars opens more without its service
    ASSERT_EQ(view(), ViewType::LevelSelectView) << "a locked level opens";
    press(itemOf(1));
    playFor(ways().longest, true, [this, turns = 0]() mutable { return ++turns > 1 && !game->IsGuiding; });
    if (isPlaying()) pauseByItself();
    ASSERT_NO_FATAL_FAILURE(win());
    if (game->GetLevel() == 0) {  // that was its guide
      press("NextLevelBtn");
      ASSERT_NO_FATAL_FAILURE(win());
    }
    run(1);
    shoot("6-win");
    EXPECT_FALSE(records.empty() || records.back().showReport);

    press("NextLevelBtn");
    EXPECT_EQ(game->GetLevel(), 2);
    if (ways().loses) loseAndRestart();
    leaveByPause();
    ASSERT_EQ(view(), ViewType::LevelSelectView);
    run(0.5);
    shoot("2-levels");
    EXPECT_FALSE(itemOf(2).get<LevelItem>().IsLock());
    back();
    EXPECT_TRUE(see("ModuleSelectView") && game->EnableQuitGame());
  }

  void playChallenge() {
    press("ChallangeBtn");
    if (!levels()->challengeLevel) {
      ASSERT_NO_FATAL_FAILURE(win());
      press("NextLevelBtn");
      EXPECT_EQ(game->GetLevel(), 2);
    }
    if (ways().loses && !child.byRemote) playLevel(false);
    else leaveByPause();
  }

  void playEndless() {
    constexpr double forAWhile = 30;  // seconds
    EXPECT_TRUE(playFor(forAWhile, true)) << "a child who plays well has lost at once";
    shoot("6-later");
    pauseByHost();
    playLevel(!ways().loses);
    shoot("7-loss");
  }

  void expectOneLastRecord() {
    run(4);
    ASSERT_EQ(std::ranges::count_if(records, &IndieScoreInfo::showReport), 1);
    const IndieScoreInfo& last = records.back();
    EXPECT_TRUE(last.showReport && last.isUpdateScore && game->isOverGame);
    EXPECT_EQ(GradeTool::ToGameName(last.unit, last.stage), name);
    EXPECT_EQ(Time::scale, 1);
  }

 private:
  ViewType view() const { return levels()->curViewType(); }
  static Ref<Node> itemBelow(Node& node, int level) {
    if (const Ref<LevelItem> item = node.has<LevelItem>(); item && item->GetLevel() == level) return node;
    for (Node* below : node.children())
      if (const Ref<Node> found = itemBelow(*below, level)) return found;
    return {};
  }
  Node& itemOf(int level) const { return *itemBelow(levels()->levelSelectView->node(), level); }

  void win() { ASSERT_TRUE(playLevel(true)) << "level " << game->GetLevel() << " is lost:\n" << screen(); }
  void loseAndRestart() {
    EXPECT_FALSE(playLevel(false));
    waitFor("GameFaildView");
    run(0.6);
    shoot("7-loss");
    press("RestartBtn");
    EXPECT_EQ(game->GetLevel(), 2);
  }
  void expectStill() {
    const double now = Time::now;
    run(1);
    EXPECT_EQ(Time::now, now) << "the game goes on during a pause";
  }
  void pauseByItself() {
    openPause();
    expectStill();
    shoot("5-pause");
    press("ContinueBtn");
    EXPECT_EQ(Time::scale, 1);
  }
  void pauseByHost() {
    game->SetPause(true);
    expectStill();
    game->SetPause(false);
    run(0.05);
  }

  void shoot(const std::string& moment, bool again = false) {
    const char* const folder = getenv("SHOTS");
    if (!folder || child.byRemote != moment.ends_with("remote") ||
        !(taken.insert(moment).second || (again && inputs < 30)))
      return;
    std::filesystem::create_directories(folder);
    EXPECT_TRUE(Screen::save(world, std::string(folder) + "/" + name + "-" + moment + ".png"));
  }

  const std::string name;
  Pace pace;
  std::set<std::string> taken;
  int inputs = 0;
  bool heardTwo = false;
};

using IndieRoad = testing::TestWithParam<std::string>;

TEST_P(IndieRoad, LeadsFromItsMenuToItsLastRecord) {
  ASSERT_TRUE(AnnouncedPlayer::all().contains(GetParam())) << "write PLAYER(" << GetParam() << ") in its test";
  for (const bool byRemote : {false, true}) {
    SCOPED_TRACE(byRemote ? "by remote" : "by touch");
    Visit visit(GetParam(), byRemote);
    if (visit.levels()) {
      ASSERT_NO_FATAL_FAILURE(visit.playSingleLevels());
      ASSERT_NO_FATAL_FAILURE(visit.playChallenge());
    } else {
      visit.playEndless();
    }
    visit.expectOneLastRecord();
  }
}

using IndieHosted = testing::TestWithParam<std::string>;

// In the app: the service takes the game's record, and the result shows it as the child's best. With a point it has a
// place.
TEST_P(IndieHosted, EndsAtItsResultAndItsRanking) {
  service::Server service;
  Robot robot(service);
  Sound::loadFolder(PathConfig::builtin + "/sound");
  const Recording recording(GetParam());
  ASSERT_TRUE(robot.line("game " + GetParam()) && robot.line("see title 20") && robot.line("gone title 10"))
      << robot.why();
  QB::Indie->GetGameListInfo({});  // as the hall has done
  const Node& host = UIManager::Instance()->Current()->node("gameView");
  const Ref<GameBasePanel> game = host.children().back()->has<GameBasePanel>();
  IndieSitting sitting(robot.player(), robot.world(), game);
  sitting.child.byRemote = true;
  if (sitting.levels()) {
    sitting.press("ChallangeBtn");
    if (!sitting.levels()->challengeLevel) sitting.playFor(3, true);
    sitting.leaveByPause();
  } else {
    sitting.playLevel(!sitting.ways().loses);
  }
  ASSERT_TRUE(robot.line("see BestScore 20")) << robot.why() << robot.player().screen();
  const bool hasPlace = game->indieScoreInfo->HasWonAnything();
  sitting.press("rankBtn");
  EXPECT_TRUE(robot.line(hasPlace ? "see bottom/item/order/1 10" : "see 还没有人上榜 10") && robot.line("wait 1"))
      << robot.why() << robot.player().screen();
}

FOR_GAMES(IndieHosted, lastChallengeUnit + 1, lastUnit);
FOR_GAMES(IndieRoad, lastChallengeUnit + 1, lastUnit);

}  // namespace
}  // namespace app

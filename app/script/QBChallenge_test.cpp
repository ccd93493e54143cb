// Needs: T402L4
#include "app/data/GradeTool.h"
#include "app/games/units25-30/SatelliteGame_test.h"
#include "app/gameshell/GameHost.h"
#include "app/net/ID.h"
#include "app/script/script_test.h"
#include "app/ui/PanelMgr.h"

namespace app {

namespace {

class Challenge : public ScriptTest {
 protected:
  // Looks the game up anew at each call instead of keeping it. The result is empty until the host
  // has a game, which SeeItArrive waits for; the Lua panel itself must already be open.
  static Ref<GameBasePanel> Game() {
    return UIManager::Instance()->GetPanel(UIPanelType::Lua)->node("host").get<GameHost>().game();
  }
  // A failed ASSERT leaves only this helper, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
  // as well.
  void OpenFromTheMap() {
    Serve();
    ASSERT_TRUE(Plays("start\nsee DayTaskBtn 20\nwait 4\ntap closeOrOpenMenuBtn\nwait 1"));
    ASSERT_TRUE(Plays("tap challengeBtn\nsee 挑战赛 5\ngone best"));
  }
  void PlayLayer(int layer, bool passes) {
    ASSERT_TRUE(Plays("see 第" + std::to_string(layer) + "关 20"));
    Child child(robot->player(), robot->world(), Game());
    // Asked by the player whether to make a mistake: always when the layer is to be lost, never
    // when it is to be passed.
    child.errs = [=] { return !passes; };
    // At most 200 seconds of game time. A game that never ends then fails at the missing quitBtn
    // below instead of hanging the test.
    for (const double end = Time::now + 200; !Game()->isOverGame && Time::now < end; child.player.frame())
      dodgeSatellites(child);
    ASSERT_TRUE(Plays("see quitBtn\nwait 1"));
  }
};

TEST_F(Challenge, LeadsFromTheMapThroughTenLayersAndKeepsEachChildsBest) {
  ASSERT_NO_FATAL_FAILURE(OpenFromTheMap());
  // Turns at most four pages; if the card is still not in sight, the tap below fails.
  for (int page = 0; page < 4 && !robot->player().see("卫星大冒险"); ++page)
    ASSERT_TRUE(Plays("wait 0.3\ntap followingBtn\nwait 0.3"));
  ASSERT_TRUE(Plays("wait 0.3\ntap 卫星大冒险"));
  // Layer 1 is lost first, to see that only another try is offered, and is then played again in
  // the loop.
  PlayLayer(1, false);
  ASSERT_TRUE(Plays("see 差一点点！\ngone nextBtn\ntap againBtn"));
  // Layer 10 stays outside the loop, because its result has no nextBtn.
  for (int layer = 1; layer < 10; ++layer) {
    PlayLayer(layer, true);
    // Odd layers go on by touch, even ones by the remote's key.
    ASSERT_TRUE(Plays(layer % 2 ? "tap nextBtn" : "key ok"));
  }
  PlayLayer(10, true);
  ASSERT_TRUE(
      Plays("see 十关全部通过！\ngone nextBtn\ntap quitBtn\nsee 10关 1\nsee trophy\nkey back\nsee challengeBtn 2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::MapPrimary));

  // Compares with the Lua global `expected`, which must be set first; the && below keeps that
  // order.
  const auto best = [] { return Runs(R"(assert(require("Challenges").Best { code = "T402L4" } == expected))"); };
  ASSERT_TRUE(robot->signIn());
  EXPECT_TRUE(Runs("expected = 10") && best());
  // Another child on the same device starts from 0, so the best of 10 belongs to the user and not
  // to the device.
  ID::usrId = "sister";
  EXPECT_TRUE(Runs("expected = 0") && best());
}

TEST_F(Challenge, OpensByItsCodeRestsUnderOtherPanelsAndAsksBeforeLeaving) {
  SignIn();
  // Lies underneath as the page that leaving the challenge must lead back to.
  ASSERT_TRUE(Plays("panel UpdateTips"));
  PanelMgr::InnerOpenGame(402, 4);
  ASSERT_TRUE(Plays("see 第1关 20"));
  // Runs the app for 0.3 seconds and tells whether the game's timer moved; false means that the
  // game rests.
  const auto clockRuns = [&] {
    const float before = Game()->timerCount;
    robot->player().run(0.3);
    return Game()->timerCount > before;
  };
  PanelMgr::OpenPopUp("休息一下");
  ASSERT_TRUE(Plays("see 休息一下 2\nwait 0.5"));
  EXPECT_FALSE(clockRuns());
  ASSERT_TRUE(Plays("tap 确定\nwait 0.2\ngone leaveBtn"));
  EXPECT_TRUE(clockRuns());
  ASSERT_TRUE(Plays("key back\nsee 要离开挑战吗？ 1"));
  EXPECT_FALSE(clockRuns());
  ASSERT_TRUE(Plays("key ok\ngone leaveBtn 1"));
  EXPECT_TRUE(clockRuns());
  ASSERT_TRUE(Plays("tap backBtn\nwait 0.3\ntap leaveBtn\nsee 知道了 2\nwait 0.2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::UpdateTips));
  // Leaving must not keep time halted for the page underneath.
  EXPECT_EQ(Time::scale, 1);

  // This unit and level open no game: the child gets a message and lands in the hall.
  PanelMgr::InnerOpenGame(499, 1);
  ASSERT_TRUE(Plays("see 即将开放，敬请期待 2\nsee 挑战赛"));
}

TEST_F(Challenge, ARestThatBeginsWhileTheHallLoadsStaysInSight) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips"));
  EXPECT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("QBChallenge"));
  // Pushed directly after the hall was asked for, without a frame between, so that the hall
  // finishes loading under it. UnlockBtn must still be in sight three seconds later.
  UIManager::Instance()->PushPanel(UIPanelType::EyeShield);
  ASSERT_TRUE(Plays("wait 3\nsee UnlockBtn"));
  UIManager::Instance()->PopPanel(true);
  ASSERT_TRUE(Plays("see 挑战赛 2\nwait 1\nkey back\nsee 知道了 2"));
}

// ---- every challenge that is built ----

struct Built {
  int unit, level;
  int place;  // among the hall's cards, from 0
  std::string Code() const { return GradeTool::ToGameName(unit, level); }
};
// googletest prints a parameter through this, so a failure names the game instead of showing raw
// bytes.
void PrintTo(const Built& built, std::ostream* to) { *to << built.Code(); }

std::vector<Built> builtChallenges() {
  constexpr int firstUnit = 401, lastUnit = 406, levels = 5;
  std::vector<Built> all;
  for (int unit = firstUnit; unit <= lastUnit; ++unit)
    for (int level = 1; level <= levels; ++level)
      if (GameHost::Exists(unit, level)) all.push_back({unit, level, int(all.size())});
  return all;
}

// By touch and by remote in turn. SHOTS=folder saves the hall, the first layer, its result and the way out.
class HallOfChallenges : public Challenge, public testing::WithParamInterface<Built> {
 protected:
  void Press(Node& control) {
    // No game is passed, since this child only presses a control of the hall or of a result.
    Child child(robot->player(), robot->world(), {});
    child.byRemote = byRemote;
    child.press(control);
    robot->player().run(0.5);
  }
  void Press(const std::string& name) {
    ASSERT_TRUE(Plays("see " + name + " 3\nwait 0.6"));
    // The wait above has made sure that the name is in sight, so there is a node to dereference.
    Press(*robot->player().see(name));
  }
  // Does nothing unless SHOTS is set. The game's code in the name, as in T402L4-hall.png, keeps
  // the games' pictures apart.
  void Shoot(const std::string& moment) {
    const char* folder = getenv("SHOTS");
    if (folder) Plays("shot " + std::string(folder) + "/" + built.Code() + "-" + moment + ".png");
  }

  void ChooseItsCard() {
    constexpr int cardsOnPage = 8;
    // With eight cards to a page, place 11 means one page turn and then card 3 of those shown.
    for (int page = 0; page < built.place / cardsOnPage; ++page) ASSERT_NO_FATAL_FAILURE(Press("followingBtn"));
    ASSERT_TRUE(Plays("wait 0.6"));
    Shoot("hall");
    const Node& cards = UIManager::Instance()->GetPanel(UIPanelType::Lua)->node("hall/cards");
    Press(*Child::shown(cards).at(built.place % cardsOnPage));
  }
  void SeeItArrive() {
    ASSERT_TRUE(robot->player().until(30, [] { return bool(Game()); })) << robot->player().screen();
    // Also notices a press that opened a neighbouring card.
    ASSERT_EQ(std::pair(Game()->gameUnit, Game()->gameLevel), std::pair(built.unit, built.level));
  }
  void PlayToItsResult(const Ways& ways) {
    Child child(robot->player(), robot->world(), Game());
    child.byRemote = byRemote;
    // Takes the picture just before the first input, when the layer is on screen but not yet
    // played. The flag lives in the lambda, hence `mutable`.
    child.beforeInput = [this, isFirst = true]() mutable {
      if (std::exchange(isFirst, false)) Shoot("layer");
    };
    // Measured in real time, which goes on even while the game's own time rests.
    child.deadline = Time::realNow + ways.longest;
    while (!Game()->isOverGame && Time::realNow < child.deadline) child.turn();
    ASSERT_TRUE(Plays("see quitBtn 10\nwait 1"));
    Shoot("result");
    // A player that is known to stumble may lose the layer; any other must pass it.
    EXPECT_TRUE(ways.stumbles || robot->player().see("第1关成功！")) << robot->player().screen();
  }
  void Leave() {
    ASSERT_TRUE(Plays(byRemote ? "key back" : robot->player().see("giveUpBtn") ? "tap giveUpBtn" : "tap backBtn"));
    ASSERT_TRUE(Plays("see 要离开挑战吗？ 1"));
    Shoot("leave");
    Press("leaveBtn");
  }

  // Must stay before byRemote, which is initialised from it: members are initialised in the order
  // of their declaration.
  const Built built = GetParam();
  const bool byRemote = built.place % 2 == 1;
};

TEST_P(HallOfChallenges, LeadsFromTheMapIntoItsFirstLayerAndBack) {
  ASSERT_NO_FATAL_FAILURE(OpenFromTheMap());
  ASSERT_NO_FATAL_FAILURE(ChooseItsCard());
  ASSERT_NO_FATAL_FAILURE(SeeItArrive());
  int layer = 1;

  // A game that was built without its tests has no player.
  if (const auto player = AnnouncedPlayer::all().find(built.Code()); player != AnnouncedPlayer::all().end()) {
    ASSERT_NO_FATAL_FAILURE(PlayToItsResult(player->second.ways));
    // A result with nextBtn leads to layer 2; after a loss, layer 1 comes again. Both count as a
    // good way on.
    if (robot->player().see("nextBtn")) ++layer;
    ASSERT_NO_FATAL_FAILURE(Press(layer > 1 ? "nextBtn" : "againBtn"));
  }
  ASSERT_TRUE(Plays("gone quitBtn 1\nsee 第" + std::to_string(layer) + "关 20\nwait 1"));
  ASSERT_FALSE(Game()->isOverGame);
  ASSERT_NO_FATAL_FAILURE(Leave());
  ASSERT_TRUE(Plays("see 挑战赛 1"));
  EXPECT_EQ(Time::scale, 1);
  ASSERT_NO_FATAL_FAILURE(Press("closeBtn"));
  EXPECT_TRUE(Comes(UIPanelType::MapPrimary));
}

TEST_P(HallOfChallenges, PlaysItsLayersForAnyScriptThatEndsThem) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips\npanel QBChallenge\nsee 挑战赛 5"));
  // Sets Lua globals, which the following pieces of script share.
  ASSERT_TRUE(Runs("unit, level = " + std::to_string(built.unit) + ", " + std::to_string(built.level)));
  // The host's `made` handler is set before Load, so that it is in place whenever the game is
  // ready. Each result is appended to `told`, which is compared as a whole at the end.
  ASSERT_TRUE(Runs(R"lua(
    told, host = "", App.Host().node:find("host"):get("GameHost")
    function host.made(made)
      game, isMade = made, true
      game:Init(unit, level)
      function game.OnGameOverHandler(score) told = told .. score.index .. (score.isPass and " won " or " lost ") end
    end
    host:Load(unit, level)
  )lua"));
  ASSERT_TRUE(Becomes("isMade"));
  ASSERT_TRUE(Plays("wait 1"));
  EXPECT_TRUE(Runs("assert(SoundMgr.Instance:ContainClip(game.AudioClips[1]))"));
  // Three layers end as won, lost and won. No step names layer 3, yet the last result must carry
  // index 3.
  for (const std::string step : {"game:OnGameLayerChange(1)", "game:GameOver(true)", "game:OnGameLayerChange(2)",
                                 "game:GameOver(false)", "game:GameTest(true)", "game:GameOver(true)"}) {
    ASSERT_TRUE(Runs(step)) << step;
    ASSERT_TRUE(Plays("wait 2")) << step;
  }
  EXPECT_TRUE(Runs("assert(told == '1 won 2 lost 3 won ' and game.IsOverGame, told)"));
  // Only these games take the numbers of SetLevelData; for the others the call must raise an
  // error, which pcall turns into false.
  const bool hasNumbers = std::set<std::string>{"T401L1", "T401L5", "T403L1"}.contains(built.Code());
  EXPECT_TRUE(Runs(
      "assert(pcall(game.SetLevelData, game, 8, 2, 30, 1, 1) == " + std::string(hasNumbers ? "true" : "false") + ")"));
  ASSERT_TRUE(Runs("game:CaputureScreen(function(picture) isCaptured = #picture > 0 end)"));
  // The picture comes through a callback, so the test waits for the flag instead of reading it at
  // once.
  EXPECT_TRUE(Becomes("isCaptured"));
}

// Names each case by its code, so that a single game can be picked with a test filter.
INSTANTIATE_TEST_SUITE_P(Every, HallOfChallenges, testing::ValuesIn(builtChallenges()),
                         [](auto& info) { return info.param.Code(); });

}  // namespace
}  // namespace app

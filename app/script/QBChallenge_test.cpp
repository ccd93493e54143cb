// Needs: T402L4
#include "app/games/units25-30/SatelliteGame_test.h"
#include "app/gameshell/GameHost.h"
#include "app/net/ID.h"
#include "app/script/script_test.h"
#include "app/ui/PanelMgr.h"

namespace app {

class Challenge : public ScriptTest {
 protected:
  static Ref<GameBasePanel> Game() {
    return UIManager::Instance()->GetPanel(UIPanelType::Lua)->node("host").get<GameHost>().game();
  }
  void PlayLayer(int layer, bool passes) {
    ASSERT_TRUE(Plays("see 第" + std::to_string(layer) + "关 20"));
    Child child(robot->player(), robot->world(), Game());
    child.errs = [=] { return !passes; };
    for (const double end = Time::now + 200; !Game()->isOverGame && Time::now < end; child.player.frame())
      dodgeSatellites(child);
    ASSERT_TRUE(Plays("see quitBtn\nwait 1"));
  }
};

TEST_F(Challenge, LeadsFromTheMapThroughTenLayersAndKeepsEachChildsBest) {
  Serve();
  ASSERT_TRUE(Plays("start\nsee primary 20\ntap primary\nwait 4\ntap closeOrOpenMenuBtn\nwait 1"));
  ASSERT_TRUE(Plays("tap challengeBtn\nsee 挑战赛 5\ngone best"));
  for (int page = 0; page < 4 && !robot->player().see("卫星大冒险"); ++page)
    ASSERT_TRUE(Plays("wait 0.3\ntap followingBtn\nwait 0.3"));
  ASSERT_TRUE(Plays("wait 0.3\ntap 卫星大冒险"));
  PlayLayer(1, false);
  ASSERT_TRUE(Plays("see 差一点点！\ngone nextBtn\ntap againBtn"));
  for (int layer = 1; layer < 10; ++layer) {
    PlayLayer(layer, true);
    ASSERT_TRUE(Plays(layer % 2 ? "tap nextBtn" : "key ok"));
  }
  PlayLayer(10, true);
  ASSERT_TRUE(
      Plays("see 十关全部通过！\ngone nextBtn\ntap quitBtn\nsee 10关 1\nsee trophy\nkey back\nsee challengeBtn 2"));
  EXPECT_TRUE(IsOnTop(UIPanelType::MapPrimary));

  const auto best = [] { return Runs(R"(assert(require("Challenges").Best { code = "T402L4" } == expected))"); };
  ASSERT_TRUE(robot->signIn());
  EXPECT_TRUE(Runs("expected = 10") && best());
  ID::usrId = "sister";
  EXPECT_TRUE(Runs("expected = 0") && best());
}

TEST_F(Challenge, OpensByItsCodeRestsUnderOtherPanelsAndAsksBeforeLeaving) {
  SignIn();
  ASSERT_TRUE(Plays("panel UpdateTips"));
  PanelMgr::InnerOpenGame(402, 4);
  ASSERT_TRUE(Plays("see 第1关 20\nwait 4"));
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
  EXPECT_EQ(Time::scale, 1);

  PanelMgr::InnerOpenGame(499, 1);
  ASSERT_TRUE(Plays("see 即将开放，敬请期待 2\nsee 挑战赛"));
}

}  // namespace app

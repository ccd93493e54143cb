/*
 * Plays the start of the app in a world without a screen and checks when the loading panel opens.
 * The fixture replaces GameRoot's handlers with ones that record the calls, so each test chooses
 * when, and whether, the version check answers. The last test uses the same scene to see how a
 * channel picks its implementation.
 */
#include "app/core/GameRoot.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/DebugScreen.h"
#include "app/core/GameEntry.h"
#include "app/core/QEMBOManager.h"
#include "engine/files.h"
#include "engine/player.h"

namespace app {

class StartUp : public testing::Test {
 protected:
  World world;
  Player player{world};
  std::string folder = std::filesystem::temp_directory_path() / "start_test.XXXXXX";
  Handler<QEMBOUpgradeStrategy> answer;
  Handler<> decline;
  std::vector<int> panels;

  void SetUp() override {
    // mkdtemp writes the real name over the X's, so folder holds the path from here on.
    ASSERT_TRUE(mkdtemp(folder.data()));
    PathConfig::builtin = folder;
    GameRoot::chooseServers = {};
    // Keeps the callback and does not call it, which leaves the version check open until a test
    // answers.
    GameRoot::askVersion = [this](Handler<QEMBOUpgradeStrategy> to) { answer = to; };
    GameRoot::showUpgrade = [this](Handler<> declined) { decline = declined; };
    GameRoot::pushPanel = [this](int panel, Handler<>) { panels.push_back(panel); };
  }
  void TearDown() override {
    // The handlers are static and outlive the test, so what was there before must return for the
    // tests that follow.
    PathConfig::builtin = builtin;
    GameRoot::chooseServers = servers;
    GameRoot::askVersion = ask;
    GameRoot::showUpgrade = upgrade;
    GameRoot::pushPanel = push;
    NetCheck::reachable = true;
    Files::remove(folder);
  }

 private:  // what the rooms above have set
  // These are filled when the fixture is constructed, which is before SetUp replaces the values.
  std::string builtin = PathConfig::builtin;
  Handler<> servers = GameRoot::chooseServers;
  Handler<Handler<QEMBOUpgradeStrategy>> ask = GameRoot::askVersion;
  Handler<Handler<>> upgrade = GameRoot::showUpgrade;
  Handler<int, Handler<>> push = GameRoot::pushPanel;
};

TEST_F(StartUp, ReadsTheBuildRecordAndWaitsForTheVersion) {
  Files::write(folder + "/Data/config_platform.json", R"({"channel": 30, "isLog": false})");
  std::string channel;
  GameRoot::chooseServers = [&] { channel = GlobalConfig::Instance()->channelStr(); };
  startApp(world);
  // No frame has run yet: the record is read and the servers are chosen within startApp.
  EXPECT_EQ(channel, "duvuzadi_mobile");
  EXPECT_EQ(GlobalConfig::Instance()->VersionCode(), "2.3.0");
  EXPECT_EQ(AppConfig::channelConfigData(), "QB_duvuzadi_mobile_control");
  EXPECT_TRUE(QB::Sys->IsAndroid());

  player.run(1);
  ASSERT_TRUE(answer);
  EXPECT_TRUE(panels.empty());
  // User is no reason to offer an upgrade, so loading follows without the upgrade panel.
  answer(QEMBOUpgradeStrategy::User);
  player.run(0.1);
  EXPECT_EQ(panels, std::vector{GameRoot::Loading});
  EXPECT_TRUE(errors().empty());
}
TEST_F(StartUp, TestBuildsShowTheirSpeed) {
  Files::write(folder + "/Data/config_platform.json", R"({"isTest": true})");
  startApp(world);
  // A little over a second, because the rate is first shown when a full second has gathered.
  player.run(1.1);
  EXPECT_TRUE(player.see("Version:2.3.0  FPS:60")) << player.screen();

  DebugScreen& debug = *DebugScreen::Instance();
  for (int line = 1; line <= 31; ++line) debug.Log("line " + std::to_string(line));
  const std::string shown = world.canvas().child("DebugScreen").get<Text>().text;
  EXPECT_TRUE(shown.starts_with("debug 0:line 2\n") && shown.ends_with("debug 29:line 31\n")) << shown;
  TimeCounter::Instance()->SetLoginTime();
  player.run(1);
  // Marked again a second later; the text must still show the 1100 milliseconds of the first call.
  TimeCounter::Instance()->SetLoginTime();
  // The label changes only in update, so one more frame is needed before looking.
  player.frame();
  EXPECT_TRUE(world.canvas().child("TimeCounter").get<Text>().text.ends_with("\nloginTime:1100"));
}
TEST_F(StartUp, AnUpgradeCanBeDeclined) {
  startApp(world);
  player.frame();
  answer(QEMBOUpgradeStrategy::Advice);
  player.run(0.1);
  ASSERT_TRUE(decline);
  // Loading waits for the user's choice, and declining opens it.
  EXPECT_TRUE(panels.empty());
  decline();
  EXPECT_EQ(panels, std::vector{GameRoot::Loading});
}
TEST_F(StartUp, GoesOnWithoutAnAnswer) {
  startApp(world);
  player.run(GameRoot::longestVersionCheck - 1);
  EXPECT_TRUE(panels.empty());
  // 14 and 2 seconds make 16, just past the limit of 15.
  player.run(2);
  EXPECT_EQ(panels, std::vector{GameRoot::Loading});
  answer(QEMBOUpgradeStrategy::Force);  // too late to get in the child's way
  player.run(1);
  // Force would have shown the upgrade panel, had it come in time.
  EXPECT_FALSE(decline);
  EXPECT_EQ(panels.size(), 1u);
}
TEST_F(StartUp, LeavesTheNoNetworkPanelInPlace) {
  startApp(world);
  NetCheck::reachable = false;
  // Four times the limit, yet nothing opens, as waiting without a network is not counted.
  player.run(60);
  EXPECT_TRUE(panels.empty());
  NetCheck::reachable = true;
  // One second with a network is well below the limit, so the answer that follows still counts.
  player.run(1);
  answer(QEMBOUpgradeStrategy::None);
  player.run(0.1);
  EXPECT_EQ(panels.size(), 1u);
}

// ---- managers for channels ----

struct IFruit {
  virtual ~IFruit() = default;
  virtual std::string Name() { return "apple"; }
};
struct Pear : IFruit {
  std::string Name() override { return "pear"; }
};
struct FruitManager : QEMBOManager<IFruit> {};

TEST_F(StartUp, TheChannelChoosesTheImplementation) {
  startApp(world);
  FruitManager& fruit = world.canvas().add<FruitManager>();
  try {
    fruit.currentManager();
    // Reached only when nothing was thrown, which would be the failure.
    ADD_FAILURE();
  } catch (const VexoException& error) { EXPECT_STREQ(error.what(), "app.IFruit 渠道 mobile_qembo未实现"); }
  fruit.RegisteDefaultManager<IFruit>();
  // An implementation for the channel goes before the default, which is registered as well.
  fruit.RegisteManager<Pear>(ChannelEnum::zuvire_mobile);
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::zuvire_mobile;
  EXPECT_EQ(fruit.currentManager().Name(), "pear");
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::mobile_qembo;
  // Still the pear: the implementation is chosen once, at the first call that succeeds, and a
  // later change of channel does not replace it.
  EXPECT_EQ(fruit.currentManager().Name(), "pear");
}

}  // namespace app

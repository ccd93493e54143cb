/*
 * Plays the whole app through a simulated player while its service is stopped and started again,
 * and checks what the no-network and download panels do. The fixture points the app at a local
 * server and a temporary folder. Each test first prepares the server or replaces
 * GameRoot::pushPanel, then starts the app, because start-up may already bring up panels. After
 * that it taps by visible text and lets frames pass, since panels and replies need several of
 * them.
 */
#include <gtest/gtest.h>

#include "app/core/GameRoot.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/net/WebConnector.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/player.h"
#include "service/Server.h"

namespace app {
namespace {

class Family : public testing::Test {  // the whole app, with a service that can be unplugged
 protected:
  Family() {
    Files::setDataPath(folder);
    Log::enabled = false;
    server.start();
    // The address goes in without its last character, the closing slash.
    PathNetJsonMgr::service = server.url().substr(0, server.url().size() - 1);
    player.eachFrame = [] { Http::wait(0.05); };
  }
  ~Family() override {
    // Transfers end first, while world, player and server still exist: members are destroyed only
    // after this body. The static handlers and addresses are put back because the next test shares
    // them.
    Http::shutdown();
    PathNetJsonMgr::service = service;
    GameRoot::pushPanel = pushPanel;
    WebConnector::Reset();
    Log::enabled = true;
    Preferences::save();
    Files::remove(folder);
  }
  void Start() {
    startApp(world);
    player.frame();
    Log::enabled = false;
  }
  void Tap(const char* what) {
    EXPECT_TRUE(player.tap(what)) << "no " << what << " in\n" << player.screen();
    player.run(1.5);
  }

  const std::string folder = Files::temporaryPath("family");
  // Members are made before the constructor's body runs, so these two still hold the values from
  // before the test changed them.
  const std::string service = PathNetJsonMgr::service;
  const Handler<int, Handler<>> pushPanel = GameRoot::pushPanel;
  app::service::Server server;
  World world;
  Player player{world};
};

TEST_F(Family, RetryGoesOnWhereItStoppedAlsoDuringStartUp) {
  server.stop();
  Start();
  EXPECT_TRUE(player.until(10, [&] { return bool(player.see("网络断开了")); })) << player.screen();
  std::string got;
  ResourcesMgr::Instance()->Download("GamePrimaryT1L1", *UIManager::Instance(),
                                     [&](std::shared_ptr<Bundle> bundle) { got += bundle ? "game" : "none"; });
  // Long enough for four tries with three pauses of 0.5 seconds between them. The request then
  // waits for the network instead of ending with null.
  player.run(3);
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow);  // one that was on its way
  player.run(1);
  Tap("重试");
  EXPECT_TRUE(player.see("还是没有网络，等一会儿再试试吧")) << player.screen();
  EXPECT_EQ(got, "");

  server.start();
  Tap("重试");
  EXPECT_FALSE(player.see("网络断开了")) << player.screen();
  EXPECT_TRUE(player.until(5, [&] { return !got.empty(); }));
  player.run(2);
  // The callback appends, so a second arrival would read "gamegame".
  EXPECT_EQ(got, "game");
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::NoNet));
}

TEST_F(Family, WhatNeedsTheNetworkIsTriedAgain) {
  GameRoot::pushPanel = [&](int type, Handler<> retry) {
    // The unqualified name is the fixture's saved handler, so the call is passed on and does not
    // come back here.
    if (type == GameRoot::NoNet) pushPanel(type, retry);
  };
  Start();
  int tried = 0;
  const Handler<> again = [&] { ++tried; };
  EXPECT_TRUE(NetCheck::ReachNet(again));
  NetCheck::reachable = false;
  EXPECT_FALSE(NetCheck::ReachNet(again));
  player.run(1);
  Tap("重试");
  // The first ReachNet found the network reachable and left the handler alone; only the second one
  // kept it for the tap.
  EXPECT_EQ(tried, 1);
  EXPECT_FALSE(player.see("网络断开了")) << player.screen();
  EXPECT_TRUE(NetCheck::ReachNet(again));
}

TEST_F(Family, APageThatGoesOnByItselfLeavesTheWayBackToTheNetwork) {
  GameRoot::pushPanel = [](int, Handler<>) {};
  Start();
  UIManager& ui = *UIManager::Instance();
  ui.PushPanel(UIPanelType::PopWindow);
  player.run(1);
  NetCheck::reachable = false;
  ui.PushPanel(UIPanelType::NoNet, false, {"retry"});
  player.run(1);
  // With true the new page takes the place of PopWindow, which lies below the no-network panel.
  // That panel has to survive this, or there would be nothing to tap later on.
  ui.PushPanelAsync(UIPanelType::DownloadTips, true);
  player.run(1);
  EXPECT_FALSE(ui.GetPanel(UIPanelType::PopWindow));
  ui.PushPanel(UIPanelType::PopWindow, true);
  player.run(1);
  EXPECT_FALSE(ui.GetPanel(UIPanelType::DownloadTips));
  Tap("重试");
  EXPECT_TRUE(NetCheck::reachable);
  EXPECT_TRUE(ui.IsOnTop(UIPanelType::PopWindow)) << player.screen();
}

TEST_F(Family, WithoutARetryTheAppCanOnlyBeLeft) {
  GameRoot::pushPanel = [](int, Handler<>) {};
  Start();
  UIManager::Instance()->PushPanel(UIPanelType::NoNet);
  player.run(1);
  EXPECT_FALSE(player.see("重试")) << player.screen();
  Tap("退出");
  EXPECT_TRUE(GameApplication::ended);
}

TEST_F(Family, LessonsAreFetchedOnceAParentAgrees) {
  GameRoot::pushPanel = [](int, Handler<>) {};
  Start();
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow);  // the page below
  player.run(1);
  int opened = 0;
  // The refusal comes first: the check that opens the second round then proves that it stored
  // nothing. Only the acceptance runs the handler, hence 1 after two rounds.
  for (const char* answer : {"不下载", "下载"}) {
    EXPECT_EQ(Preferences::text("download_state"), "");
    UIManager::Instance()->PushPanelAsync(UIPanelType::DownloadTips, false, {Handler<>([&] { ++opened; })});
    player.run(1);
    Tap(answer);
    EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::DownloadTips)) << player.screen();
  }
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(Preferences::text("download_state"), "enable");
}

}  // namespace
}  // namespace app

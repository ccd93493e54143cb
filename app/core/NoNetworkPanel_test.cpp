/*
 * Plays the network gate through a first and a later start, with a switchable network and focus
 * changes sent by hand. The expected counts build on one another, so the order of the steps
 * matters.
 */
#include "app/core/NoNetworkPanel.h"

#include <gtest/gtest.h>

#include "app/core/GameEntry.h"
#include "app/core/GameRoot.h"
#include "app/core/HostDevice.h"
#include "engine/files.h"
#include "engine/player.h"
#include "engine/screen.h"

namespace app {

TEST(NetworkGate, StartUpWaitsUntilTheParentsHaveAgreed) {
  World world;
  Player player{world};
  // Show puts the panel under this layer, so it must exist first.
  world.canvas().add("PopLayer").fill = true;
  SysManager& system = world.canvas().add<SysManager>();
  Preferences::remove("key_firstOpen");
  int passed = 0, settings = 0;
  const auto host = std::exchange(NoNetworkPanel::gotoSettings, [&] { ++settings; });
  const auto request = [&] { iOSNetwork::Instance()->RequestNetwork([&] { ++passed; }); };

  // Static, because isOnline is a plain function pointer and its lambda can capture nothing.
  static bool isOnline;
  HostDevice::isOnline = [] { return isOnline; };
  isOnline = false;
  request();
  EXPECT_EQ(passed, 1) << "other devices do not ask";

  system.platForm = SysManager::iOS;
  player.frame();
  request();
  player.run(1);
  EXPECT_FALSE(player.see("settingBtn")) << "the system itself asks at the first start";
  // Focus returns twice while offline, yet only one panel may open; the tap below closes it and
  // none remains.
  Screen::focused();
  Screen::focused();
  player.run(1);
  EXPECT_TRUE(player.tap("去设置")) << player.screen();
  player.run(1);
  EXPECT_FALSE(player.see("settingBtn")) << "it was there once only";
  EXPECT_EQ(settings, 1);
  EXPECT_EQ(passed, 1);
  isOnline = true;
  Screen::focused();
  EXPECT_EQ(passed, 2);
  player.frame();
  // The gate has unsubscribed, so the continuation does not run a third time.
  Screen::focused();
  EXPECT_EQ(passed, 2);

  isOnline = false;  // a later start
  // The first start has stored its mark, so this new gate shows the panel without waiting for
  // focus.
  request();
  player.run(1);
  EXPECT_TRUE(player.tap("退出"));
  player.run(0.1);
  EXPECT_TRUE(GameApplication::ended);
  EXPECT_TRUE(missing().empty());

  // These are static and would otherwise carry over into other tests.
  GameApplication::ended = false;
  HostDevice::isOnline = HostDevice::HasNetworkCard;
  NoNetworkPanel::gotoSettings = host;
}

}  // namespace app

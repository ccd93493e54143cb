/*
 * Plays the real-name check against a service inside the test: two inputs that the panel refuses
 * by itself, one that the server accepts, then a second entry that must pass without asking. It
 * also checks that the identity number does not reach the log.
 */
#include <gtest/gtest.h>

#include "app/account/LoginModule.h"
#include "app/core/Driver.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"
#include "service/Server.h"

namespace app {

TEST(RealName, OneStoreAsksOnceBeforeTheFirstPage) {
  service::Server server;
  const std::unique_ptr<Driver> robot = Driver::Make(server);
  // A failed ASSERT leaves only this lambda; the test itself runs on.
  const auto begin = [&] {
    ASSERT_TRUE(robot->signIn());
    GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::baidu_mobile;
    LoginModule::Instance()->JumpToMap();
  };
  const auto gives = [&](const char* name, const char* number) {
    robot->player().see("nameInput")->get<TextInput>().set(name);
    robot->player().see("numberInput")->get<TextInput>().set(number);
    return robot->line("wait 0.2") && robot->line("tap confirmBtn");
  };
  const auto isPast = [] {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top && top->node().name() != "RealNamePanel";
  };
  begin();
  ASSERT_TRUE(robot->line("see 实名认证 10") && robot->line("wait 0.5")) << robot->why();
  // The name is checked first, so a good number here proves that the blank name was refused.
  EXPECT_TRUE(gives(" ", "11010519491231002X") && robot->line("see 真实姓名"));
  // These 17 digits call for X as the last character, so 1 is wrong; the accepted input below also
  // shows that a small x will do.
  EXPECT_TRUE(gives("张三", "110105194912310021") && robot->line("see 正确的身份证号"));
  std::string logged;
  const auto keeper = std::exchange(Log::keeper, [&](const Log::Line& line) { logged += line.text; });
  EXPECT_TRUE(gives("张三", "11010519491231002x") && robot->player().until(10, isPast));
  // The keeper refers to the local string, so it must not outlive the test.
  Log::keeper = keeper;
  EXPECT_EQ(logged.find("1101051949"), logged.npos);

  begin();
  EXPECT_TRUE(robot->player().until(10, isPast));
}

}  // namespace app

// The whole app with its scripts, beside a service whose columns a test may change.
#pragma once
#include "app/baselib/site_test.h"
#include "app/core/Driver.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/net/PathUtility.h"
#include "app/script/QBLuaManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "service/own_test.h"

namespace app {

class ScriptTest : public testing::Test {
 protected:
  void SetUp() override { QBLuaManager::RoutePanels(); }
  void TearDown() override { robot.reset(); }
  void Serve() {
    robot.reset();  // the next one notes how it found all
    server.emplace(service::Settings{.columns = columns.folder});
    robot = Driver::Make(*server);
  }
  void SignIn() {
    Serve();
    ASSERT_TRUE(robot->signIn()) << robot->why();
    PathUtility::ablumUrlPrefix = site.url + "/";  // scripts ask the app's own servers alone
  }
  bool Plays(const std::string& lines) {
    std::istringstream text(lines);
    return robot->play(text, "test");
  }
  static bool Runs(const std::string& script) {  // as the file Test.lua, which a press has called
    ScriptState::latestClick = Time::realNow;
    const ScriptValue chunk = QBLua::Find("load")(script, "@Test.lua").value().at(0);
    return chunk().has_value();
  }
  void OpenOwnPage() {  // an empty one; scripts know it as `page`
    ASSERT_TRUE(
        Runs("for _, name in ipairs { 'HasPage', 'OpenPanel', 'ResumePanel', 'PausePanel' } do "
             "App[name] = function() return true end end"));
    ASSERT_TRUE(QEMBOCS2LuaBridge::OpenLuaPanel("Own"));
    ASSERT_TRUE(Comes(UIPanelType::Lua));
    ASSERT_TRUE(Runs("page = UIManager.Instance:GetPanel(UIPanelType.Lua).root"));
  }
  bool Becomes(const std::string& global) {
    return robot->player().until(20, [&] { return QBLua::Find(global).IsTrue(); });
  }
  static bool IsOnTop(UIPanelType type) { return UIManager::Instance()->IsOnTop(type); }
  bool Comes(UIPanelType type) {
    return robot->player().until(20, [&] { return IsOnTop(type); });
  }

  const service::OwnColumns columns;
  Site site;
  std::optional<service::Server> server;
  std::unique_ptr<Driver> robot;
};

}  // namespace app

// The whole app with its scripts, beside a service whose columns a test may change.
#pragma once
#include "app/baselib/site_test.h"
#include "app/script/QBLuaManager.h"
#include "app/core/Driver.h"
#include "service/Server.h"
#include "app/ui/UIManager.h"

namespace app {

class ScriptTest : public testing::Test {
 protected:
  void SetUp() override {
    QBLuaManager::RoutePanels();
    std::filesystem::copy(service::Settings().columns, columns);
  }
  void TearDown() override {
    robot.reset();
    Files::remove(columns);
  }
  void SetColumn(const std::string& name, const std::string& json) {
    Files::write(columns + "/" + name + ".json", json);
  }
  void Serve() {
    server.emplace(service::Settings{.columns = columns});
    robot = Driver::Make(*server);
  }
  void SignIn() {
    Serve();
    ASSERT_TRUE(robot->signIn()) << robot->why();
  }
  bool Plays(const std::string& lines) {
    std::istringstream text(lines);
    return robot->play(text, "test");
  }
  static bool Runs(const std::string& script) {  // as the file Test.lua
    const ScriptValue chunk = QBLua::Find("load")(script, "@Test.lua").value().at(0);
    return chunk().has_value();
  }
  bool Becomes(const std::string& global) {
    return robot->player().until(20, [&] { return QBLua::Find(global).IsTrue(); });
  }
  static bool IsOnTop(UIPanelType type) {
    const Ref<BasePanel> panel = UIManager::Instance()->GetPanel(type);
    return panel && panel->inThisPanel;
  }
  bool Comes(UIPanelType type) {
    return robot->player().until(20, [&] { return IsOnTop(type); });
  }

  const std::string columns = std::filesystem::temp_directory_path() / ("columns" + std::to_string(getpid()));
  Site site;
  std::optional<service::Server> server;
  std::unique_ptr<Driver> robot;
};

}  // namespace app

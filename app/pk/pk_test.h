// A child on the map, with the real service behind it: what tests of battles and ranks begin with.
#pragma once
#include <gtest/gtest.h>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/core/Driver.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"
#include "service/own_test.h"

namespace app {

class PkTest : public testing::Test {
 protected:
  explicit PkTest(service::Settings settings = {}) : service(std::move(settings)) {}

  void Start() { Do({"start", "see DayTaskBtn 20", "wait 2"}); }
  // Runs the lines in order. The first that fails throws, with its reason and what the screen
  // shows, so the rest of the test is not run.
  void Do(std::initializer_list<std::string> lines) {
    for (const std::string& line : lines)
      if (!robot.line(line)) throw std::runtime_error(line + ": " + robot.why() + "\n" + player().screen());
  }
  Player& player() { return robot.player(); }
  std::string TextOf(const char* path) { return player().see(path)->get<Text>().plain(); }
  void Reach(UIPanelType type, double seconds = 5) {
    const auto isThere = [=] { return UIManager::Instance()->IsOnTop(type); };
    if (!player().until(seconds, isThere)) throw std::runtime_error("no " + nameOf(type) + ":\n" + player().screen());
    // A panel is on top before it has finished moving in, and a tap too early could miss its
    // buttons.
    Do({"wait 0.7"});  // its entrance
  }

  // Goes to the service past the app. The fields in more are JSON without the outer braces, and
  // only the "data" of the reply comes back.
  Value Ask(const std::string& path, const std::string& more = {}, const std::string& user = ID::usrId) {
    return service::askAs(service, user, path, more)["data"];
  }
  int Kept(const char* field) { return int(Ask("qembo/user/get-user")[field].integer()); }
  int Points() { return int(Ask("ssg/integral/get-integral", R"("type":"gold_coin")")["count"].integer()); }
  static void BecomeMember() { membership().vipTypes = {QEMBOVipType::Month}; }

  service::Server service;
  // Declared after service and before robot, because members are built in this order and each
  // needs the one before it.
  const std::unique_ptr<Driver> driver = Driver::Make(service);
  Driver& robot = *driver;
};

}  // namespace app

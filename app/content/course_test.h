// A signed-in child and the real service: what tests of the course begin with.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/content/GuideManager.h"
#include "app/content/StageManager.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/data/ConfigManager.h"
#include "app/data/PathNetJsonMgr.h"
#include "app/data/course_test.h"
#include "app/net/ID.h"
#include "app/net/WebConnector.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/player.h"

namespace app {

// Gives each test a service, a data folder and a started app with a signed-in user. SetUp changes
// static settings of the app and TearDown puts them back, so a derived class that overrides either
// must call the one here too.
class CourseTest : public testing::Test {
 protected:
  explicit CourseTest(service::Settings settings = service::wholeCourse()) : server(std::move(settings)) {}
  void SetUp() override {
    Files::setDataPath(folder);
    GuideManager::isWanted = false;
    Log::enabled = false;
    GameRoot::pushPanel = {};
    // From here the clock runs on with real time; noon leaves twelve hours until the day changes.
    DateTime::SetNow(DateTime::Of(2026, 5, 10, 12));
    server.start();
    // The server has to be started before its address is taken. The address goes in without its
    // last character, and before Restart, which already signs in through it.
    PathNetJsonMgr::service = server.url().substr(0, server.url().size() - 1);
    Restart();
  }
  void TearDown() override {
    // The player works on the world, so it goes first.
    player.reset();
    world.reset();
    Http::shutdown();
    PathNetJsonMgr::service = address;
    GameRoot::pushPanel = pushPanel;
    Log::enabled = true;
    GuideManager::isWanted = true;
    Files::remove(folder);
  }

  // Takes down the player, the world and the connections, reads the settings again and starts a
  // new app up to the login. A failed ASSERT leaves only this function: within SetUp that skips
  // the test, but a test that calls Restart itself runs on.
  void Restart() {  // the app; the device keeps what it has written
    player.reset();
    world.reset();
    Http::shutdown();
    Preferences::reload();
    world = std::make_unique<World>();
    player = std::make_unique<Player>(*world);
    player->eachFrame = [] {
      // Waits only while a request is under way; otherwise the frames could use up the time limit
      // of until() before a reply arrives.
      if (Http::running()) Http::wait(0.05);  // replies take real time
    };
    startApp(*world);
    WebConnector::ShowNoNetwork = {};  // nobody here taps "retry"
    GlobalConfig::Instance()->RuntimeConfig.isLog = false;
    bool isSignedIn = false;
    // The login begins only when the configuration has answered, whatever its result.
    QB::Config->Initialize("", [&](bool) { LoginModule::Instance()->Login([&] { isSignedIn = true; }); });
    ASSERT_TRUE(player->until(20, [&] { return isSignedIn; }));
    player->run(0.1);
  }
  // Account first, then authorisation, then the loads that belong to the login step. The bool
  // results are ignored: isKnown says that both have answered, not that they succeeded.
  void SignIn(const std::string& userId) {  // another user of the same device
    bool isKnown = false;
    ID::usrId = userId;
    QB::Account->Login(userId, [&](bool) { QB::Auth->Auth(userId, [&](bool) { isKnown = true; }); });
    ASSERT_TRUE(player->until(20, [&] { return isKnown; }));
    StartSteps loads;
    loads.Begin(StartStep::Login);
    ASSERT_TRUE(player->until(20, [&] { return loads.Progress() == 1; }));
  }
  void BecomeMember() { membership().vipTypes = {QEMBOVipType::Month}; }
  void SetGrade(int grade) {
    QB::Account->UpdateUserGrade(ID::usrId, grade, {});
    player->run(0.1);
  }
  // A result ready to be sent. Time and correct answers are fixed, whatever the score; the score
  // type comes from the details of that stage.
  static QEMBOStageScoreInfo Score(int unit, int level, int score) {
    QEMBOStageScoreInfo info;
    info.unit = unit;
    info.stage = level;
    info.score = score;
    info.time = 30;
    info.correctCount = 3;
    info.scoreType = GetStageDetail(unit, level).scoreType;
    return info;
  }

  // Members are destroyed in reverse order, so the tables outlast the server, the world and the
  // player.
  const CourseTables tables;
  service::Server server;
  std::unique_ptr<World> world;
  std::unique_ptr<Player> player;

 private:
  const std::string folder = Files::temporaryPath("course");
  // This and pushPanel are read when the fixture is constructed, before SetUp overwrites the
  // originals.
  const std::string address = PathNetJsonMgr::service;
  const Handler<int, Handler<>> pushPanel = GameRoot::pushPanel;
};

}  // namespace app

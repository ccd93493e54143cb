// A family at the app, beside the real service: what the tests of the parents' area begin with.
#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <sstream>

#include "app/account/AccountManager.h"
#include "app/core/AppConfig.h"
#include "app/core/Driver.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/ui/UIManager.h"
#include "app/ui/lock_test.h"
#include "engine/files.h"
#include "engine/sound.h"
#include "engine/worker.h"
#include "service/own_test.h"

namespace app {

// The folder lives as long as this object. The path is ready before the constructor's body runs,
// though it is declared below it.
struct ServiceFolder {
  ServiceFolder() { Files::makeFolder(path); }
  ~ServiceFolder() { Files::remove(path); }
  const std::string path = Files::temporaryPath("family");
};

class FamilyTest : public testing::Test {
 protected:
  explicit FamilyTest(const service::OwnColumns::ByCode& own = {}) : columns(own) {
    Sound::loadFolder(PathConfig::builtin + "/sound");
    // Preferences are read anew from disk, so that nothing an earlier test left in memory counts.
    Preferences::reload();
  }

  testing::AssertionResult Play(const std::string& lines) {  // the robot's, joined by ";"
    std::string text = lines;
    std::ranges::replace(text, ';', '\n');
    std::istringstream script(text);
    // A failed script reports the robot's own reason, which then stands in the test's message.
    return robot.play(script, "lines") ? testing::AssertionSuccess() : testing::AssertionFailure() << robot.why();
  }
  testing::AssertionResult Tap(const std::string& names) {  // one after the other, at a parent's pace
    std::istringstream words(names);
    // Names are parted at blanks, so one that holds a blank cannot be tapped this way. The first
    // failure ends the row.
    for (std::string name; words >> name;)
      if (const auto result = Play("tap " + name + "; wait 0.4"); !result) return result;
    return testing::AssertionSuccess();
  }
  testing::AssertionResult StartToMap() { return Play("start; see personCenterBtn 30; wait 1"); }
  testing::AssertionResult OpenSettings() {
    if (const auto result = Tap("settingBtn"); !result) return result;
    // On failure the message shows what was on the screen.
    return passLock(player()) ? testing::AssertionSuccess() : testing::AssertionFailure() << player().screen();
  }

  // Ends the app without letting it write a last word.
  void Kill() {
    // Background work must be finished first, or the copy below could catch a file half written.
    Worker::wait();
    const std::string device = Files::dataPath(), asItWas = folder.path + "/device";
    std::filesystem::copy(device, asItWas, std::filesystem::copy_options::recursive);
    // Whatever the ending app still writes goes into the old folder, which is then thrown away and
    // replaced by the copy taken before.
    robot.start(false);
    // Removed first, because a folder cannot be renamed onto one that still has files.
    Files::remove(device);
    std::filesystem::rename(asItWas, device);
    Preferences::reload();
  }

  Player& player() { return robot.player(); }
  std::string TextOf(const std::string& name) {
    const Ref<Node> node = player().see(name);
    // A missing node gives a text instead of a crash, so a failed comparison tells why.
    return node ? node->get<Text>().text : "(not on the screen)";
  }
  static bool IsOnTop(UIPanelType type) { return UIManager::Instance()->IsOnTop(type); }

  // The order matters: the server uses the folder and the columns, and the driver uses the server.
  // They are destroyed in reverse, so the folder goes after those who work in it.
  ServiceFolder folder;
  const service::OwnColumns columns;
  service::Server service{{.data = folder.path + "/data", .columns = columns.folder}};
  const std::unique_ptr<Driver> driver = Driver::Make(service);
  Driver& robot = *driver;
};

}  // namespace app

// A parent in front of the app, beside the real service.
#pragma once
#include <gtest/gtest.h>

#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/Driver.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "app/ui/lock_test.h"
#include "engine/files.h"
#include "engine/sound.h"
#include "engine/ui.h"
#include "service/own_test.h"

namespace app {

// Tests drive the app through parent() with Sees and Taps, then check what left it: Sent reads the
// request bodies out of the collected log, and Ask questions the server itself as the current
// user.
class ParentTest : public testing::Test {
 protected:
  using Columns = service::OwnColumns::ByCode;
  // Columns that a test passes in replace service content by code; with none given the server
  // starts with an empty set of them.
  explicit ParentTest(const Columns& own = {}) : columns(own) {}

  void SetUp() override {
    Sound::loadFolder("build/content/builtin/sound");
    // This comes before Listen, so what is logged while the page opens is not among the collected
    // lines.
    ASSERT_TRUE(robot.line("panel OrderDsc")) << robot.why();  // some page to come back to
    Listen();
    PlatformCallBack::webView = [](const std::string& url) {
      webPage = url;
      return true;
    };
  }
  void TearDown() override {
    // The message is only evaluated when the expectation fails, so [0] is not reached on an empty
    // list.
    EXPECT_TRUE(errors().empty()) << errors()[0];
    EXPECT_TRUE(missing().empty()) << missing()[0];
    // The keeper holds this fixture's address, so it has to go before the fixture does.
    Log::keeper = {};
    Log::enabled = true;
    PlatformCallBack::webView = PlatformCallBack::OpenInBrowser;
    webPage.clear();
  }
  void Listen() {
    Log::enabled = false;
    Log::keeper = [this](const Log::Line& line) { lines.push_back(line.text); };
  }

  Player& parent() { return robot.player(); }
  testing::AssertionResult Sees(const std::string& what, double within = 15) {
    if (parent().until(within, [&] { return bool(parent().see(what)); })) return testing::AssertionSuccess();
    return testing::AssertionFailure() << what << " is not there\n" << parent().screen();
  }
  // Stops at the first control that does not appear or cannot be tapped, so the answer names it. A
  // parental lock that shows after payBtn is passed here, before the next control is looked for.
  testing::AssertionResult Taps(std::initializer_list<std::string> controls) {
    for (const std::string& control : controls) {
      if (testing::AssertionResult seen = Sees(control); !seen) return seen;
      parent().run(0.6);
      if (!parent().tap(control)) return testing::AssertionFailure() << control << " is shut\n" << parent().screen();
      parent().run(0.2);
      if (control == "payBtn" && parent().see("tiMuLabel")) passLock(parent());
    }
    return testing::AssertionSuccess();
  }
  bool IsOn(UIPanelType panel) {
    return parent().until(15, [=] { return UIManager::Instance()->IsOnTop(panel); });
  }

  std::vector<Value> Sent(const std::string& path) const {  // the bodies of the requests to it
    std::vector<Value> bodies;
    // For path "a/b" the line "request url:host/a/b json:{...}" yields the part from the brace on.
    // A longer path that ends in "a/b" matches too.
    const std::string mark = path + " json:";
    for (const std::string& line : lines)
      if (const size_t at = line.find(mark); line.starts_with("request url:") && at != line.npos)
        bodies.push_back(jsonOf(line.substr(at + mark.size())));
    return bodies;
  }
  Value Ask(const std::string& path, const std::string& members = R"("pageSize":99)") {
    return service::askAs(server, ID::usrId, path, members);
  }
  size_t PaidOrders() { return Ask("ssg/mall/order/list-my-order")["data"]["dataList"].size(); }
  static void SetChannel(ChannelEnum channel) { GlobalConfig::Instance()->RuntimeConfig.channel = channel; }

  // The order of these members matters: the server is built from columns and the driver from the
  // server, and they are destroyed the other way round.
  const service::OwnColumns columns;
  service::Server server{{.columns = columns.folder}};
  const std::unique_ptr<Driver> driver = Driver::Make(server);
  Driver& robot = *driver;
  std::vector<std::string> lines;  // of the log
  // Static, so that the webView handler needs no capture; TearDown empties it for the next test.
  static inline std::string webPage;
};

}  // namespace app

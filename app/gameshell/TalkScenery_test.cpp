#include "app/baselib/site_test.h"
#include "app/core/BaseJson.h"
#include "app/core/Driver.h"
#include "app/core/GlobalConfig.h"
#include "app/net/PathUtility.h"
#include "service/Server.h"

namespace app {
namespace {

TEST(TalkScenery, ANewerScriptBringsItsOwnPlaceTitleAndCharacter) {
  const auto shipped = RemoteTables::load;
  RemoteTables::load = [&](const std::string& name, Handler<const std::string&> complete) {
    if (name != "UnitNpcTalkAnim") return shipped(name, complete);
    complete(R"([{"BG": "CAVE", "NpcAnim": "dragon_daiji_left_nofilm_CAVE_daiji|lost_daiji_left_nofilm_LOST_daiji"}])");
  };
  Site site;
  for (const std::string name : {"cave", "unittitle1", "dragon"})
    site.Serve("/" + name + ".ab",
               {bundleOf({{"scene.json", R"({"root": {"name": "its_)" + name + R"(", "w": 99, "h": 99}})"}})});
  service::Server server;
  const std::unique_ptr<Driver> robot = Driver::Make(server);
  EXPECT_TRUE(robot->signIn());
  RemoteTables::load = shipped;
  PathUtility::assetbundleServer = site.url + "/";
  GlobalConfig::Instance()->RuntimeConfig.channel = ChannelEnum::zuvire_mobile;
  std::string usage;
  const auto keeper = std::exchange(Log::keeper, [&](const Log::Line& line) {
    if (line.text.starts_with("updateLog")) usage = line.text;
  });

  std::istringstream lines(
      "panel UnitTitle\nsee its_unittitle1 10\nsee its_cave\nsee its_dragon 20\nsee its_cave\n"
      "gone its_dragon 20\nsee its_cave");
  EXPECT_TRUE(robot->play(lines, "test"));
  EXPECT_EQ(usage, "updateLog usage npcUnit1 unit free unpurchased");
  Log::keeper = keeper;
}

}  // namespace
}  // namespace app

/*
 * Checks how PathNetJsonMgr chooses between a channel's own row and "common", first with a small
 * table written to a temporary folder, then with the shipped one. Both tests pass their rows
 * through table(), call Init and read the results from PathUtility and the config.
 */
#include "app/data/PathNetJsonMgr.h"

#include <gtest/gtest.h>

#include "app/core/GlobalConfig.h"
#include "app/net/PathUtility.h"
#include "engine/files.h"

namespace app {

struct PathNetJsonTest : testing::Test {
  World world;
  GlobalConfig& config = world.canvas().add("App").add<GlobalConfig>();
  const std::string shipped = PathConfig::builtin, folder = Files::temporaryPath("table");
  // Puts the table path back and drops the singletons, so that a later test doesn't meet this
  // one's rows.
  ~PathNetJsonTest() override {
    PathConfig::builtin = shipped;
    Files::remove(folder);
    forgetSingletons();
  }
  PathNetJsonMgr& table(const std::string& rows) {
    forgetSingletons();
    // The path and the file must be in place before Instance() makes a new manager from them.
    PathConfig::builtin = folder;
    Files::write(folder + "/Config/PathNetJson.json", rows);
    return *PathNetJsonMgr::Instance();
  }
};

TEST_F(PathNetJsonTest, ChannelsOwnRowComesFirst) {
  PathNetJsonMgr& servers = table(R"([
    {"channel":"mobile_qembo","normalAPI":"","appCode":"a","appCodeTest":"t","isEncrypt":true,"imgUrlTest":"{service}/i"},
    {"channel":"mobile_qembo","appCode":"never reached"},
    {"channel":"common","normalAPI":"n","testAPI":"nt","accountUrl":"acc","carrier":"c"}])");
  servers.Init();
  EXPECT_EQ(PathUtility::urlGamePrefix, "") << "an empty text counts";
  EXPECT_EQ(PathUtility::accoutUrlPrefix, "acc");
  // The own row's true is ignored, and "common" doesn't set the flag, so it keeps its default,
  // false.
  EXPECT_FALSE(PathUtility::isEncrypt);
  EXPECT_EQ(config.appCode(), "a");
  EXPECT_EQ(servers.GetCarrier(ChannelEnum::mobile_qembo), "") << "of its own row alone";
  // This channel has no row here, hence the default instead of an empty text.
  EXPECT_EQ(servers.GetCarrier(ChannelEnum::vivo_mobile), "ott");

  config.RuntimeConfig.isTest = true;
  servers.Init();
  // The own row has no testAPI, so the one from "common" is taken.
  EXPECT_EQ(PathUtility::urlGamePrefix, "nt");
  EXPECT_EQ(PathUtility::accoutUrlPrefix, "") << "a test build never talks to the real server";
  EXPECT_EQ(PathUtility::unitImgPrefix, PathNetJsonMgr::service + "/i");
  EXPECT_EQ(config.appCode(), "t");
}

TEST_F(PathNetJsonTest, ShippedTableLeadsToTheLocalService) {
  std::string rows;
  ASSERT_TRUE(Files::read("assets/tables/PathNetJson.json", rows));
  table(rows).Init();
  EXPECT_EQ(PathUtility::urlGamePrefix, PathNetJsonMgr::service + "/");
  EXPECT_EQ(config.appCode(), "a1");
  // The quotes around the name keep it from matching inside a longer channel name.
  for (int channel = 0; channel <= int(ChannelEnum::duvuzadi_mobile); ++channel)
    EXPECT_NE(rows.find('"' + nameOf(ChannelEnum(channel)) + '"'), rows.npos) << "no row for channel " << channel;
}

}  // namespace app

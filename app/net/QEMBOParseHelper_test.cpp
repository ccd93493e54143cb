/*
 * Checks by two tables how a column is narrowed to this build: which group a channel gets, and
 * which materials a version text enables.
 */
#include "app/net/QEMBOParseHelper.h"

#include <gtest/gtest.h>

#include "app/core/GlobalConfig.h"

namespace app {

TEST(QEMBOParseHelper, PicksTheChannelsGroupAndTheVersionsMaterials) {
  World world;
  world.canvas().add("App").add<GlobalConfig>().RuntimeConfig.channel = ChannelEnum::vivo_mobile;
  // Expected is the position of the chosen group: the later of two vivo_mobile groups, then
  // mobile_qembo, then the first, and an empty name when there are no groups.
  const std::pair<std::vector<const char*>, const char*> groups[] = {
      {{"mobile_qembo", "vivo_mobile", "vivo_mobile", "x"}, "2"},
      {{"x", "mobile_qembo"}, "1"},
      {{"x", "y"}, "0"},
      {{}, ""}};
  for (const auto& [channels, chosen] : groups) {
    PageDetailResponseData data;
    for (const char* channel : channels) {
      data.groups.emplace_back().description = channel;
      // Groups are named by their position, so that two with the same channel can be told apart.
      data.groups.back().name = std::to_string(data.groups.size() - 1);
    }
    EXPECT_EQ(QEMBOParseHelper::ParseTargetGroup(data).name, chosen);
  }

  // With no entry for 2.3.0 an older one counts and a newer one does not: 2_2_0 gives all three,
  // 2_4_0 alone gives none. Bad pieces drop out one by one, and an unreadable text enables
  // nothing.
  const std::pair<const char*, const char*> selections[] = {// the version is 2.3.0
                                                            {R"({"2_3_0":"2,1","2_2_0":"-1"})", "ba"},
                                                            {R"({"2_2_0":-1,"2_4_0":"0"})", "abc"},
                                                            {R"({"2_4_0":"-1"})", ""},
                                                            {R"({"2_9":"1"})", "a"},
                                                            {R"({"2_3_0":"1, 3"})", "ac"},
                                                            {R"({"2_3_0":"0,2,2,4,a,1x"})", "bb"},
                                                            {R"({"2_3_0":0})", ""},
                                                            {"", ""},
                                                            {"[", ""}};
  for (const auto& [extra, enabled] : selections) {
    PageDetailResponseGroup group;
    group.extra = extra;
    for (const char* name : {"a", "b", "c"}) group.materials.emplace_back().name = name;
    std::string names;
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::ParseMaterials(group)) names += material.name;
    EXPECT_EQ(names, enabled) << extra;
  }
}

}  // namespace app

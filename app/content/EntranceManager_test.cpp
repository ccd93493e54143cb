/*
 * Checks how the host's text becomes an EntranceInfo and what such an entrance does once the app
 * runs. One test sends a table of texts through EntranceInfo::Parse and compares summaries. The
 * other replaces the panel openers with recorders, so one string shows which panels opened and in
 * what order.
 */
#include "app/content/EntranceManager.h"

#include "app/account/PlatformCallBack.h"
#include "app/content/course_test.h"
#include "app/net/WebMgr.h"
#include "app/ui/PanelMgr.h"

namespace app {

// Fields of one type are printed for that type alone. An empty entry leaves two spaces in a row,
// hence those in the expected Normal lines.
static std::string show(const std::string& text) {
  const EntranceInfo info = EntranceInfo::Parse(text);
  std::string all =
      nameOf(info.type) + " " + info.entry + " " + nameOf(info.backType) + " x" + std::to_string(info.times);
  const auto add = [&](int one, int other) { all += " " + std::to_string(one) + "-" + std::to_string(other); };
  if (info.type == EntranceType::Game) add(info.unit, info.level);
  if (info.type == EntranceType::Unit) add(info.unit, int(info.timesList.size()));
  if (info.type == EntranceType::Challenge) add(info.challenge.unit, info.challenge.level);
  if (info.type == EntranceType::Indie) add(info.indie.unit, info.indie.level);
  if (info.type == EntranceType::Video)
    all += " " + info.video.columnCode + " " + info.video.episodeCode + " " + std::to_string(info.video.videoIndex);
  return all;
}

TEST(Entrance, ReadsWhatTheHostAsksFor) {
  // Games are numbered through the units by fives: 12 gives (12-1)/5+1 = 3 with remainder 1, so
  // level 2. 0 and 300 land on the ends of the range, 1-1 and 42-5.
  const char* const cases[][2] = {
      {"Game@12@3@src@exit2epg", "Game src QuitApplication x3 3-2"},
      {"Game@0@x@src@exit2qembo", "Game src ToFirstPanel x1 1-1"},
      {"Game@300@-1@src@exit2qembo", "Game src ToFirstPanel x-1 42-5"},
      {"Unit@3@2,1,0@src@exit2qembo", "Unit src ToFirstPanel x2 3-2"},
      {"Challenge@src@exit2qembo", "Challenge src ToFirstPanel x1 0-0"},
      {"Challenge@2@3@src@exit2qembo", "Challenge src ToFirstPanel x1 2-3"},
      {"indie@x@0@src@exit2qembo", "Indie src ToFirstPanel x1 601-0"},
      {"Video@Live@ep1@2@5@src@exit2qembo", "Video src ToFirstPanel x5 QB_Extra_Live ep1 1"},
      {"", "Normal  ToFirstPanel x1"},
      {"game@12@3@src@exit2epg", "Normal  ToFirstPanel x1"},
      {"Game@12@3@src", "Normal  ToFirstPanel x1"},
      {"Map", "Normal  ToFirstPanel x1"}};
  Log::enabled = false;
  for (const auto& [text, expected] : cases) EXPECT_EQ(show(text), expected) << text;
  Log::enabled = true;
}

class EntranceTest : public CourseTest {
 protected:
  // The openers are static and the test's lambdas refer to its locals, so the old ones must return
  // before anything else calls them.
  void TearDown() override {
    PlatformCallBack::entry.clear();
    PanelMgr::OpenMapGame = game;
    PanelMgr::OpenOrderPanel = order;
    CourseTest::TearDown();
  }
  const decltype(PanelMgr::OpenMapGame) game = PanelMgr::OpenMapGame;
  const decltype(PanelMgr::OpenOrderPanel) order = PanelMgr::OpenOrderPanel;
};

TEST_F(EntranceTest, AGameOpensAsOftenAsTheHostAllowsAndForMembersAlways) {
  PlatformCallBack::entry = "Game@12@2@src@exit2qembo";
  Restart();
  std::string opened;
  PanelMgr::OpenMapGame = [&](int unit, int level) {
    opened += std::to_string(unit) + "-" + std::to_string(level) + " ";
  };
  PanelMgr::OpenOrderPanel = [&](std::string, std::string code, bool, PanelMgr::Paid) { opened += code + " "; };
  EntranceManager& entrance = *QB::Entrance;
  const auto open = [&] {
    LoginModule::Instance()->JumpToFirstPage();
    player->run(0.1);
  };
  open();
  open();
  EXPECT_EQ(opened, "3-2 3-2 ");
  EXPECT_EQ(WebMgr::GetEntryCode(), "src");
  opened.clear();
  BecomeMember();
  open();
  EXPECT_EQ(opened, "3-2 ");
  // With the two allowed plays used up and membership gone, the next jump shows the order panel
  // and ends the entrance.
  membership().vipTypes.clear();
  opened.clear();
  open();
  EXPECT_EQ(opened, "QB1009900012 ");
  EXPECT_FALSE(entrance.IsEntrance());
}

}  // namespace app

// From the map through the five games of a unit to its report, with the prizes on the way.
// Needs: T1L1 T1L2 T1L3 T1L4 T1L5 order
#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "app/account/AccountManager.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/sound.h"
#include "engine/ui.h"

namespace app {

// Plays a whole unit by looking at the screen again and again and doing what the page on top asks
// for. Scores and prizes are gathered on the way, to be compared with the report and with what the
// app still knows after a new start.
class ReportRoad : public testing::TestWithParam<bool /*as a member*/> {
 protected:
  void SetUp() override { Sound::loadFolder("build/content/builtin/sound"); }
  void TearDown() override { Log::enabled = true; }

  void Do(std::initializer_list<const char*> lines) {
    for (const char* line : lines) {
      ASSERT_TRUE(robot.line(line)) << line << ": " << robot.why();
      Log::enabled = false;
    }
  }
  std::string Says(const std::string& label) {
    const Ref<Node> node = robot.player().see(label);
    return node ? node->get<Text>().text : "";
  }
  static void FindChoices(Node& node, std::vector<Node*>& choices) {
    if (const Ref<Button> button = node.has<Button>(); button && button->usable() && Input::shows(node))
      choices.push_back(&node);
    for (Node* child : node.children()) FindChoices(*child, choices);
  }
  void Guess() {  // a child who tries things out makes mistakes, so the scores differ
    std::vector<Node*> choices;
    if (const Ref<Node> game = robot.player().see("gameContent/game")) FindChoices(*game, choices);
    // The dice have a fixed seed, so the same choices on the screen lead to the same guesses in
    // every run. With no game or no usable button nothing is tapped, and the next round tries
    // again.
    if (!choices.empty()) robot.player().tap(*choices[dice() % choices.size()]);
  }
  void PlayUnit() {
    // A round lasts 0.7 seconds of the app's time, so 1500 rounds give up after about 1050
    // seconds.
    for (int second = 0; second < 1500 && !robot.player().see("scoreUnitTxt"); ++second) {
      for (const char* heading : {"获得成就！", "荣 誉 证 书", "获得勋章！", "获得礼物！"})
        if (robot.player().see(heading) && !prizes.ends_with(heading)) prizes += heading;
      const std::string top(UIManager::Instance()->Current()->type().name);
      if (top == "WinPanel" && robot.player().see("btn_confirm")) {
        // The score has to be read before the tap below leaves the page.
        if (const std::string score = Says("coinLvPrize"); !score.empty()) scores.push_back(std::stoi(score));
        robot.player().tap("btn_confirm");
      } else if (top == "LoadingGamePanel") {
        Guess();
      } else if (top == "GuideOrderPanel") {
        robot.player().tap("previewBtn");
      }
      robot.player().run(0.7);
    }
  }

  // The robot keeps a reference to the server, so the server is declared first and destroyed last.
  service::Server server;
  Robot robot{server};
  std::mt19937 dice{1};
  std::vector<int> scores;
  std::string prizes;
};

TEST_P(ReportRoad, FiveGamesLeadToTheirReportAndToPrizesThatStay) {
  const bool isMember = GetParam();
  Do({"start", "see DayTaskBtn 20", "wait 2"});
  if (isMember) Do({"member", "wait 3"});
  Do({"tap DayTaskBtn", "wait 1"});
  if (!isMember) Do({"see 你几岁啦？", "tap primary"});
  Do({"see startBtn 10", "wait 1", "tap startBtn"});
  PlayUnit();
  ASSERT_EQ(scores.size(), 5u) << robot.player().screen();
  robot.player().run(1);
  EXPECT_EQ(UIManager::Instance()->Current()->type().name, isMember ? "ReportPanel" : "FreeReportPanel");
  int total = 0, coins = std::stoi(Says("unitCoinTxt"));
  for (const int score : scores) {
    total += score;
    // Whole tens of a score become coins: 87 gives 80. They come on top of the coins that the
    // report shows for the unit.
    coins += score / 10 * 10;
  }
  EXPECT_EQ(Says("scoreUnitTxt"), std::to_string(total));
  // Comparing one joined text checks the order of the prizes too, and that no other came between.
  EXPECT_EQ(prizes, std::string(isMember ? "荣 誉 证 书" : "获得成就！") + "获得勋章！获得礼物！");
  // The second start builds the world anew, so the checks below see what outlasted the first run.
  Do({"tap CloseBtn", "see BtnLevel1 10", "start", "see BtnLevel1 20", "wait 2"});

  const Info& child = DataMgr::Instance()->Player;
  EXPECT_EQ(child.achievementList, std::vector{33});
  EXPECT_EQ(child.medalList, std::vector{201});
  EXPECT_EQ(child.giftList, std::vector{101});
  EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, coins);
}

INSTANTIATE_TEST_SUITE_P(As, ReportRoad, testing::Bool(), [](const auto& as) { return as.param ? "Member" : "Guest"; });

}  // namespace app

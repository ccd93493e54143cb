// Needs: order
#include "app/course/HomePagePanel.h"

#include "app/course/HomePageTables.h"
#include "app/course/visit_test.h"
#include "app/ui/PanelMgr.h"

namespace app {
namespace {

using enum UIPanelType;
using TrainingPage = VisitTest;

// Section 7 lies beyond the five abilities, yet the page must open with games in it. The tap on
// another section then has to take the old games away, not just add new ones.
TEST_F(TrainingPage, ShowsTheGamesOfAnAbility) {
  ASSERT_TRUE(Play("wait 0"));
  PanelMgr::Open(HomePage, {HomePagePanel::Param::Create(7)});
  ASSERT_TRUE(Play("see 影子找朋友 2; wait 1; tap 数学; see 数一数打靶 1; wait 0.5; gone 影子找朋友"));
  EXPECT_TRUE(Opens("数一数打靶", LoadingGame));
  EXPECT_EQ(HomePageMathConfigJson::Instance()->GetInfo(0).btnText, "数一数打靶");
}

TEST_F(TrainingPage, FreePlaysComeBackTheNextDay) {
  // Without zeros and dashes both days of this test read 2027111, from 2027-1-11 and 2027-11-1, so
  // a day kept in that form would hold back the new free plays.
  ASSERT_TRUE(Play("clock 2027-01-11 10:00; panel HomePage; see 水果天平 2"));
  for (const UIPanelType opens : {LoadingGame, LoadingGame, Order}) EXPECT_TRUE(Opens("水果天平", opens));
  ASSERT_TRUE(Play("clock 2027-11-01 10:00"));
  EXPECT_TRUE(Opens("水果天平", LoadingGame));
}

TEST_F(TrainingPage, TheVersionLimitsTheListAndAMemberPlaysAll) {
  // These games are served as paid ones, so the very first press leads to the order page, with no
  // free plays before it.
  Serve({{"QB_mobile_Logic2_0_column", R"({"groups": [{"extra": {"0_0_0": "2"},
    "materials": [{"each": "games", "ability": "Logic", "description": "付费@0@会员"}]}]})"}});
  ASSERT_TRUE(Play("panel HomePage; see 水果天平 2; wait 1; gone 叠个大汉堡; see corner"));
  EXPECT_TRUE(Opens("水果天平", Order));
  ASSERT_TRUE(Play("panel FontPage; wait 1; member; wait 1; panel HomePage; wait 1; gone corner"));
  EXPECT_TRUE(Opens("水果天平", LoadingGame));
}

TEST_F(TrainingPage, OnATabletListsReachTheFootOfTheScreen) {
  // Half its height below a node's middle is its lower edge; out() makes the edges of differently
  // nested nodes comparable.
  const auto footOf = [](const Node& list) { return list.frame().out({0, -list.size.y / 2}).y; };
  ASSERT_TRUE(Play("window 1024x768; panel HomePage; see 水果天平 2; wait 1"));
  const float foot = footOf(robot->world().canvas());
  EXPECT_FLOAT_EQ(footOf(UIManager::Instance()->Current()->node("list")), foot);
  ASSERT_TRUE(Play("panel QBFlowCourse; see 推荐 2; wait 1"));
  EXPECT_FLOAT_EQ(footOf(*UIManager::Instance()->Current()->node("FlowLayoutGroupRoot").children().back()), foot);
}

}  // namespace
}  // namespace app

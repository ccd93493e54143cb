// Needs: order
#include "app/course/FontPageMenu.h"
#include "app/course/visit_test.h"

namespace app {
namespace {

using enum UIPanelType;
using FrontPage = VisitTest;

// The age group is set before 免费课 is opened, because FreeLessonPanel opens the choice of age while
// the account's group is still unknown.
TEST_F(FrontPage, TheMapLeadsToEveryPageOfTheCourse) {
  ASSERT_TRUE(Play("start; see DayTaskBtn 20; wait 3"));
  QB::Account->UpdateUserAgeGroup(ID::usrId, QEMBOAgeGroup::Low, {});
  EXPECT_TRUE(Opens("trainBtn", HomePage));
  EXPECT_TRUE(Opens("courseBtn", QBFlowCourse));
  ASSERT_TRUE(Play("tap homePageBtn; see 免费课 3; wait 1"));
  EXPECT_TRUE(Opens("免费课", FreeLesson));
  EXPECT_TRUE(Opens("系统课", SystemLesson));
  EXPECT_TRUE(Opens("orderBtn", Order));
  EXPECT_EQ(OrderSource(), "QB_First_Column");
  ASSERT_TRUE(Play("member; wait 1; gone 免费课; see head/vip; tap mapBtn"));
  EXPECT_TRUE(Reaches(MapPrimary));
}

TEST_F(FrontPage, TheCardsRestWithOneInTheMiddleAndInviteToLessons) {
  ASSERT_TRUE(Play("panel FontPage; see mid/finger 3; panel HomePage; wait 1"));
  ASSERT_TRUE(Play("panel FontPage; see mid/finger 3; gone mid/left; see mid/right"));  // as from the map
  const auto middle = [&](const char* name) { return Player::placeOf(*player().see(name)).x; };
  // The cards settle by themselves after the swipe: a second later 系统课 lies within 1 of x = 0, the
  // middle.
  player().drag({300, 0}, {-200, 0}, 3);
  ASSERT_TRUE(Play("gone mid/finger; wait 1; see mid/left"));
  EXPECT_NEAR(middle("系统课"), 0, 1);
  // On 系统课 the finger comes back, but on the card after it the finger is still away nine seconds
  // after the key press.
  ASSERT_TRUE(Play("see mid/finger 2; key right; wait 1; gone mid/finger; wait 8; gone mid/finger"));
  EXPECT_NEAR(middle("全部课程"), 0, 1);
}

TEST_F(FrontPage, WithoutItsCardsItSendsTheChildToTheMap) {
  // A failing service leaves the page without cards, so it shows its message and puts the focus on
  // the button to the map.
  ASSERT_TRUE(Play("start; see DayTaskBtn 20; wait 3; service error; panel FontPage; see 先去探险吧 5"));
  EXPECT_EQ(Input::focus, player().see("mapBtn"));
  // Coming back from another page with the service running again must bring the cards and take the
  // message away.
  ASSERT_TRUE(Play("service start; panel HomePage; wait 1; key back; see 免费课 5; gone 先去探险吧"));
}

TEST_F(FrontPage, AGuestHasSoManyFreeEntries) {
  Serve({{"QB_First_Column", R"([{"name": "试玩", "type": "content", "objectCode": "QB1009900006",
    "imageUrl": {"img0": "course/front_game.webp"}, "extra": {"free_count": "1", "free_rate": "1"}}])"}});
  ASSERT_TRUE(Play("panel FontPage; see 试玩 2"));
  // With a free_count of 1 the first opening leads into the game and the second to the order page.
  EXPECT_TRUE(Opens("试玩", LoadingGame));
  EXPECT_TRUE(Opens("试玩", Order));
}

TEST_F(FrontPage, ItsBannerComesRoundAndItsNoticesPass) {
  ASSERT_TRUE(Play("panel FontPage; wait 1"));
  const auto shown = [&] { return player().see("ad1")->get<Picture>().image; };
  const std::string first = shown();
  ASSERT_TRUE(Play("wait 3"));
  EXPECT_NE(shown(), first);
  // Six seconds after the change the first picture must be back, so the banner goes round.
  ASSERT_TRUE(Play("wait 6"));
  EXPECT_EQ(shown(), first);
  EXPECT_TRUE(Play("see 五种能力 40; see 学习报告 40"));
}

}  // namespace
}  // namespace app

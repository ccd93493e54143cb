/*
 * Tests the page of a unit by what follows a tap: a game, an order code, a message or the task of
 * the day. The fixture replaces the order route with one that notes the code, and After reduces
 * the outcome to one string and returns to the page, so that several taps can be checked in a row.
 * The cases cover guests, members, a host's limited plays and the spoken introduction.
 */
#include "app/report/ReviewPanel.h"

#include "app/account/PlatformCallBack.h"
#include "app/content/EntranceManager.h"
#include "app/content/course_test.h"
#include "app/core/SoundMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

class ReviewTest : public CourseTest {
 protected:
  void Open(int unit) {
    PanelMgr::EnterReviewPanel(unit);
    ASSERT_TRUE(player->until(5, [&] { return bool(player->see("闯关挑战")); }));
    player->run(1);
  }
  // An order code comes before a message and a message before the name of the panel. Another panel
  // is closed again, so the next tap starts from the review page; an order opens nothing here and
  // leaves that page on top.
  std::string After(const std::string& tapped) {  // the panel or the words that follow
    order.clear();
    EXPECT_TRUE(player->tap(tapped)) << player->screen();
    player->run(0.5);
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    const std::string opened(top->type().name);
    const Ref<Node> message = player->see("msg");
    const std::string said = message ? message->get<Text>().text : "";
    if (opened != "ReviewPanel") {
      UIManager::Instance()->PopPanel(true);
      player->run(0.5);
    }
    return !order.empty() ? order : !said.empty() ? said : opened;
  }
  void SetUp() override {
    CourseTest::SetUp();
    // The last test asks whether a clip is playing, which needs the real sounds.
    Sound::loadFolder("build/content/builtin/sound");
    PanelMgr::OpenOrderPanel = [this](std::string, std::string code, bool, PanelMgr::Paid) { order = code; };
  }
  void TearDown() override {
    PanelMgr::OpenOrderPanel = usualRoute;
    PlatformCallBack::entry.clear();
    CourseTest::TearDown();
  }
  std::string order;
  // Filled when the fixture is built, before SetUp replaces the route, so TearDown can put the
  // usual one back.
  const decltype(PanelMgr::OpenOrderPanel) usualRoute = PanelMgr::OpenOrderPanel;
};

TEST_F(ReviewTest, AGuestPlaysWhatIsFree) {  // the units of its trial begin with the task of the day, not here
  QB::Account->UpdateUserAgeGroup(ID::usrId, QEMBOAgeGroup::Low, {});
  Open(1);
  EXPECT_TRUE(player->see("btn_1/free"));
  EXPECT_EQ(After("btn_2"), "LoadingGamePanel");
  player->press(Key::Escape);
  player->run(1);
  EXPECT_FALSE(player->see("闯关挑战"));
  Open(2);
  EXPECT_FALSE(player->see("btn_1/free"));
  // The code ends in the number of the level counted through the course: one unit of 5 levels plus
  // level 2 makes 7.
  EXPECT_EQ(After("btn_2"), "QB1009900007");
  EXPECT_EQ(After("ClgBtn"), "unit_02");
  // 42 units of 5 levels make 210, the end of the course. A guest who got that far is taken for a
  // former member and is asked to renew.
  SetGrade(210);  // a member once
  EXPECT_EQ(After("btn_2"), "小朋友，您的会员已过期，请续订继续完成挑战！");
}

TEST_F(ReviewTest, AMemberGoesOnTomorrow) {
  BecomeMember();
  // Grade 5 is the last level of unit 1, so unit 2 lies ahead once the day is done. Grade 6 below
  // is the first level of unit 2, and the same taps go through.
  SetGrade(5);
  Open(2);
  EXPECT_EQ(After("btn_1"), "LoadingGamePanel");
  QB::Stage->UpdateUnLockToday(ID::usrId, 1);
  EXPECT_EQ(After("btn_1"), "今日课程已完成，明天再来吧！");
  EXPECT_EQ(After("ClgBtn"), "今日课程已完成，明天再来吧！");
  Open(13);
  EXPECT_EQ(After("btn_1"), "今日课程已完成，明天再来吧！");
  Open(2);
  SetGrade(6);
  EXPECT_EQ(After("btn_1"), "LoadingGamePanel");
  EXPECT_EQ(After("ClgBtn"), "DayTaskPanel");
}

TEST_F(ReviewTest, TheHostMayOpenAUnitForSoManyPlays) {
  // Unit 3 gets no play for the challenge, one for level 1, none for level 2 and two for each of
  // the others.
  PlatformCallBack::entry = "Unit@3@0,1,0,2,2,2@src@exit2qembo";  // of the challenge, then of each level
  Restart();
  QB::Entrance->EnterEntrancePanel(false);
  ASSERT_TRUE(player->until(5, [&] { return bool(player->see("第3单元  机器人工厂")); })) << player->screen();
  player->run(1);
  EXPECT_TRUE(player->see("Finger"));
  EXPECT_TRUE(player->see("btn_1/free") && !player->see("btn_2/free") && !player->see("clgFree"));
  EXPECT_EQ(After("btn_1"), "LoadingGamePanel");
  // The first tap used up the single play, so the second asks for an order: 2 units of 5 levels
  // plus level 1 make 11.
  EXPECT_EQ(After("btn_1"), "QB1009900011");
  EXPECT_FALSE(player->see("btn_1/free"));
  EXPECT_EQ(After("btn_2"), "QB1009900012");
  EXPECT_EQ(After("ClgBtn"), "unit_03");
  BecomeMember();
  EXPECT_EQ(After("btn_2"), "LoadingGamePanel");
  player->tap("closeBtn");
  EXPECT_TRUE(player->until(5, [&] { return bool(player->see("BtnLevel1")); })) << player->screen();
  // Closing must lead to the map and also end the entrance.
  EXPECT_FALSE(QB::Entrance->IsEntrance());
}

TEST_F(ReviewTest, TellsWhatTheUnitIsAboutAndHowItWent) {
  QB::Stage->UpdateStageScore(ID::usrId, Score(1, 1, 95), {});
  Open(1);
  // A single level was played, so the sum of the unit is its 95.
  EXPECT_TRUE(player->see("95分")) << player->screen();
  EXPECT_TRUE(player->see("btn_1/Stars") && !player->see("btn_2/Stars"));
  EXPECT_TRUE(SoundMgr::Instance()->isPlaying("unitIntroduce1"));
  // The same button stops and restarts the introduction, which began by itself on entering.
  player->tap("VoliceBtn");
  player->run(0.2);
  EXPECT_FALSE(SoundMgr::Instance()->isPlaying("unitIntroduce1"));
  player->tap("VoliceBtn");
  player->run(0.2);
  EXPECT_TRUE(SoundMgr::Instance()->isPlaying("unitIntroduce1"));
  player->tap("closeBtn");
  player->run(0.5);
  EXPECT_FALSE(SoundMgr::Instance()->isPlaying("unitIntroduce1"));
}

}  // namespace app

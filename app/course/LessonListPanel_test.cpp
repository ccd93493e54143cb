// Needs: order
#include "app/content/StageManager.h"
#include "app/core/SoundMgr.h"
#include "app/course/LessonGameItem.h"
#include "app/course/visit_test.h"
#include "app/ui/ScrollList.h"

namespace app {
namespace {

using enum UIPanelType;
// Plays through the free lessons and the whole course on the running app, looking at the list of
// whichever page is in front.
struct LessonLists : VisitTest {
  ScrollViewLoop& List() { return UIManager::Instance()->Current()->node("gameList").get<ScrollViewLoop>(); }
  // Puts the row's left edge, moved on by `further`, at the left of the list. The half second lets
  // the rows be bound and the scroll settle before a test looks or taps.
  void ShowRow(int row, float further = 0) {
    List().view().scrollTo({float(row) * List().itemSize.x + further, 0});
    player().run(0.5);
  }
  // Goes from the flag that shows as selected to the label beside it, such as "2-3" for unit 2,
  // level 3.
  std::string Marked() { return player().see("flag/selected")->parent()->child("level").get<Text>().text; }
  void FinishTrialUnit(int unit) {
    for (int level = 1; level <= GradeTool::levels; ++level) {
      QEMBOStageScoreInfo score;
      score.unit = unit;
      score.stage = level;
      score.score = 100;
      score.time = 30;
      // The score carries the type that the level itself has.
      score.scoreType = GetStageDetail(unit, level).scoreType;
      QB::Stage->UpdateFreeStageScore(ID::usrId, score, {});
      player().run(0.3);
    }
  }
};

TEST_F(LessonLists, TheDaysTaskComesBeforeAnyFreeLesson) {
  ASSERT_TRUE(Play("panel FreeLesson; see primary 2; wait 1; tap primary; see 影子找朋友 2; wait 1; key back"));
  ASSERT_TRUE(Play("see primary 2; wait 1; tap primary; wait 1"));  // the age group was not kept yet
  EXPECT_EQ(Marked(), "1-1");
  ShowRow(1);
  // Unit 1 is still unplayed, so a level of unit 2 only brings up the reminder of the day's task.
  EXPECT_TRUE(Opens("水果天平", DayTaskNotCompletePop));
  ShowRow(0, 400);
  EXPECT_TRUE(Opens("订购VIP查看", Order));
  EXPECT_EQ(OrderSource(), "QB_orderReport_column");
  ASSERT_TRUE(Play("tap 数一数打靶"));
  EXPECT_TRUE(Reaches(UnitTitle));
}

TEST_F(LessonLists, AfterTheDaysFreeUnitTheNextWaits) {
  ASSERT_TRUE(Play("wait 0"));
  QB::Account->UpdateUserAgeGroup(ID::usrId, QEMBOAgeGroup::Low, {});
  ASSERT_TRUE(Play("wait 1"));
  FinishTrialUnit(1);
  QB::Stage->UpdateUnLockTodayFree(ID::usrId, 1);
  ASSERT_TRUE(Play("panel FreeLesson; wait 1"));
  ASSERT_TRUE(Play("see flag/selected; see score/letter"));
  // Stage 6 is the report: with five levels done the mark rests there and does not move on to 2-1,
  // as the next unit has to wait.
  EXPECT_EQ(Marked(), "1-6");
  EXPECT_EQ(player().see("score/letter")->get<Text>().text, "S");
  EXPECT_TRUE(Opens("比一比大小", LoadingGame));
  ShowRow(1);
  ASSERT_TRUE(Play("tap 水果天平; see 今日免费课程已完成 2; wait 1; tap orderBtn"));
  EXPECT_TRUE(Reaches(Order));
  EXPECT_EQ(OrderSource(), "QB_orderFreeCourse_column");
}

TEST_F(LessonLists, WithoutFreeUnitsThePageSaysSo) {
  // Only the primary group is served free units, so the senior page must show its notice and no
  // cards.
  Serve({{"free_trial", R"([{"code": "primary", "value": "1"}])"}});
  EXPECT_TRUE(
      Play("panel FreeLesson; see senior 2; wait 1; tap senior; see 免费课暂时没有开放 2; gone lessonGameItem1"));
}

TEST_F(LessonLists, APressWorksAgainAfterAQueryThatFailed) {
  ASSERT_TRUE(Play("panel FreeLesson; see primary 2; wait 1; tap primary; see 影子找朋友 2; wait 1"));
  ASSERT_TRUE(Play("service stop; tap 影子找朋友"));
  ASSERT_TRUE(Reaches(NoNet));
  // With the service back, one ok key is enough to reach the title; the card is not tapped again.
  ASSERT_TRUE(Play("service start; key ok"));
  ASSERT_TRUE(Reaches(UnitTitle));
}

TEST_F(LessonLists, AGuestPlaysWhatIsFreeOfTheWholeCourse) {
  ASSERT_TRUE(Play("panel SystemLesson; see 欢乐动物园 1; wait 1"));
  EXPECT_EQ(List().count(), 36);
  EXPECT_TRUE(Opens("数一数打靶", LoadingGame));
  ShowRow(1, 640);
  // The introduction plays on after the tap, so 0.3 seconds later both its animation and its clip
  // must be there.
  ASSERT_TRUE(Play("see 水果乐园; tap voiceBtn; wait 0.3; see voiceBtn/ani"));
  EXPECT_TRUE(SoundMgr::Instance()->isPlaying("unitIntroduce2"));
  EXPECT_TRUE(Opens("第2单元", Order));
  EXPECT_EQ(OrderSourceLog::Instance()->GetOrderVideoCode(), "QB1009900011");
}

TEST_F(LessonLists, AUnitThatIsNotOfferedYetBearsNoOthersNames) {
  // Two units are on offer, so row 2, the third unit, must show the notice, without a game's name
  // or a free flag, and a tap on it must open nothing but the hint.
  Serve({{"course", R"({"units": 2, "free": [1]})"}});
  ASSERT_TRUE(Play("panel SystemLesson; wait 1"));
  ShowRow(2);
  EXPECT_TRUE(
      Play("see 这个单元还在准备中; gone 影子找朋友; gone 免费; tap lessonGameItem2; see 即将开放，敬请期待 2"));
}

TEST_F(LessonLists, AMemberPlaysAgainWhatItHasLearnt) {
  ASSERT_TRUE(Play("member"));
  QB::Account->UpdateUserGrade(ID::usrId, 7, {});
  ASSERT_TRUE(Play("wait 1; panel SystemLesson; wait 1"));
  // Seven levels are the five of unit 1 and two of unit 2, so the next is 2-3. PositionAfter(7)
  // agrees: 7 / 5 * 6 + 7 % 5 = 8, the third card of the second row.
  EXPECT_EQ(Marked(), "2-3");
  ShowRow(0, 640);
  EXPECT_TRUE(Opens("比一比大小", LoadingGame));
  EXPECT_TRUE(Opens("第1单元", Report));
  ShowRow(2);
  // Unit 3 is ahead of the child, who is sent to the day's task first; the button there leads
  // straight to it.
  ASSERT_TRUE(Play("tap 齿轮配对"));
  ASSERT_TRUE(Reaches(DayTaskNotCompletePop));
  ASSERT_TRUE(Play("tap startBtn"));
  EXPECT_TRUE(Reaches(UnitTitle));
}

TEST_F(LessonLists, APressWorksWhenTheListIsOpenedAnew) {
  ASSERT_TRUE(Play("panel SystemLesson; wait 1; tap 数一数打靶"));
  ASSERT_TRUE(Reaches(LoadingGame));
  ASSERT_TRUE(Play("panel SystemLesson; wait 1"));  // it still lies below, as it does under the map after a day's task
  // Would fail if OnEnter left isPressed set by the first tap, for the list would then ignore this
  // one.
  EXPECT_TRUE(Opens("数一数打靶", LoadingGame));
}

TEST_F(LessonLists, TheRemoteWalksThroughTheUnits) {
  ASSERT_TRUE(Play("panel SystemLesson; wait 1"));
  for (int step = 0; step < 13; ++step) ASSERT_TRUE(Play("key right; wait 0.3"));
  // From 1-1 thirteen steps lead to position 13, which is 2 * 6 + 1: the second level of unit 3.
  // Reports take up a position but no grade, so its grade is 2 * 5 + 2 = 12.
  EXPECT_EQ(Input::focus->get<LessonGameItem>().Data().grade, 12);
}

}  // namespace
}  // namespace app

/*
 * Plays through the panels around a day's task with a scripted player and checks what is on the
 * screen and where the buttons lead. The fixture swaps three hooks, so that a started unit, an
 * offered order and the stars tip become text in one string instead of real panels. Each test
 * pushes a panel, taps or presses a key, lets time run and then compares that string, the screen
 * or GamePlayMode. The hooks are shared by the whole program, so the fixture puts them back after
 * each test.
 */
#include "app/content/DayTaskPanel.h"

#include "app/content/GradeDataMgr.h"
#include "app/content/LessonPops.h"
#include "app/content/course_test.h"
#include "app/data/DataMgr.h"
#include "app/data/SettingManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

// Keeps the replaced hooks and the record of what was started; the course and the player come from
// CourseTest.
class DayTaskTest : public CourseTest {
 protected:
  void SetUp() override {
    CourseTest::SetUp();
    PanelMgr::OpenUnitTitle = [this](int unit, bool isFree, bool) {
      // Text is appended and not replaced, so a start that happens twice shows up in the
      // comparison.
      started += std::to_string(unit) + (isFree ? " free" : "");
    };
    PanelMgr::OpenOrderPanel = [this](std::string source, std::string code, bool, PanelMgr::Paid) {
      started += source + " " + code;
    };
    UIManager::openInScript = [this](UIPanelType type, const Args& args, bool& opened) {
      // Claims the stars tip alone. For other types opened becomes false, and they open as real
      // panels.
      if ((opened = type == UIPanelType::StarsTips)) started += "stars " + std::to_string(*args.get<int>());
    };
    // Gives each test a panel at the bottom, so that closing the one under test leaves something
    // below it.
    Push(UIPanelType::PopWindow);
  }
  // The replaced hooks hold this fixture, so they must be gone before it is destroyed.
  void TearDown() override {
    PanelMgr::OpenUnitTitle = title;
    PanelMgr::OpenOrderPanel = order;
    UIManager::openInScript = script;
    CourseTest::TearDown();
  }
  void Push(UIPanelType type, Args args = {}) {
    UIManager::Instance()->PushPanel(type, false, args);
    // Panels may take a while to load, so this waits for up to 5 seconds. A failed assertion
    // leaves Push but not the test that called it, which is why the name of the panel is printed.
    ASSERT_TRUE(player->until(5, [=] { return UIManager::Instance()->IsOnTop(type); })) << nameOf(type);
    player->run(1);
  }
  std::string started;

 private:
  // Taken when the fixture is built, which is before SetUp replaces them.
  const decltype(PanelMgr::OpenUnitTitle) title = PanelMgr::OpenUnitTitle;
  const decltype(PanelMgr::OpenOrderPanel) order = PanelMgr::OpenOrderPanel;
  const decltype(UIManager::openInScript) script = UIManager::openInScript;
};

TEST_F(DayTaskTest, ShowsTheUnitAndStartsIt) {
  // The score of the stage goes in first and gets a moment to arrive, since the unit's best score
  // is updated after it.
  QB::Stage->UpdateStageScore(ID::usrId, Score(3, 1, 100), {});
  player->run(0.1);
  QB::Stage->UpdateUnitMaxScore(ID::usrId, 3, {});
  player->run(0.1);
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::Map;
  Push(UIPanelType::DayTask, {DayTaskPanel::Param::Create(3, false)});
  // The test came with Map; the waking panel has turned it into DayTask.
  EXPECT_EQ(DataMgr::Instance()->GamePlayMode, GamePlayModeEnum::DayTask);
  const QEMBOUnitDetail unit = GetUnitDetail(3);
  EXPECT_TRUE(player->see("第3单元  " + unit.title)) << player->screen();
  for (const QEMBOStageDetail& level : unit.stages) EXPECT_TRUE(player->see(level.name)) << level.name;
  EXPECT_TRUE(player->see(unit.title + "勋章"));
  // Stage 1 was given a score and stage 2 was not, so one tick is expected. The unit has been
  // played, so the question mark has to be gone.
  EXPECT_TRUE(player->see("game1/done"));
  EXPECT_FALSE(player->see("game2/done"));
  EXPECT_FALSE(player->see("questionImg"));
  int abilities = 0;
  for (const char* mark : {"ability1", "ability2", "ability3", "ability4", "ability5"})
    abilities += bool(player->see(std::string(mark) + "/Grade/5"));
  // Each mark found adds 1. One game played to 100 lifts a single ability to its fifth grade, and
  // the other four must stay below.
  EXPECT_EQ(abilities, 1);

  player->press(Key::Enter);  // the start button has the focus
  player->run(0.5);
  // A free unit would have added " free".
  EXPECT_EQ(started, "3");
  EXPECT_TRUE(player->tap("closeBtn"));
  player->run(0.5);
  // Closing brings back the panel that SetUp pushed.
  EXPECT_EQ(UIManager::Instance()->Current(), UIManager::Instance()->GetPanel(UIPanelType::PopWindow));
  for (const std::string& part : missing()) EXPECT_EQ(part.find("sound: "), 0u) << part;  // the tests are silent
}

TEST_F(DayTaskTest, AMemberSeesNoTickOnAGameThatStillComes) {
  // Both levels get a score, so that the grade set below is what tells them apart.
  for (const int level : {1, 2}) QB::Stage->UpdateStageScore(ID::usrId, Score(1, level, 100), {});
  BecomeMember();
  SetGrade(1);  // the second was played alone
  Push(UIPanelType::DayTask, {DayTaskPanel::Param::Create(1, false)});
  EXPECT_TRUE(player->see("game1/done"));
  EXPECT_FALSE(player->see("game2/done"));
}

TEST_F(DayTaskTest, PrizesAreWonWhenTheChildHasThem) {
  // Scores for every level, but no prize: the words on the panel must not change because of the
  // scores alone.
  for (int level = 1; level <= GradeTool::levels; ++level)  // one by one, for the fun of it
    QB::Stage->UpdateStageScore(ID::usrId, Score(1, level, 100), {});
  player->run(0.1);
  Info& child = DataMgr::Instance()->Player;
  const std::vector<std::string> prizes = GetUnitDetail(1).prizeList;
  // The first round expects prizes still to be won. At its end the child gets them, the first as a
  // medal and the last as a gift, and the second round expects the other words.
  for (const char* words : {"学完就能得到", "已经得到"}) {
    Push(UIPanelType::DayTask, {DayTaskPanel::Param::Create(1, false)});
    EXPECT_TRUE(player->see(words)) << player->screen();
    UIManager::Instance()->PopPanel(true);
    child.medalList = {std::stoi(prizes.front())};
    child.giftList = {std::stoi(prizes.back())};
  }
}

TEST_F(DayTaskTest, AUnitBeyondTheLastShowsAsThatOne) {
  // OnEnter cuts 99 down to the highest open unit, which is 42 here.
  Push(UIPanelType::DayTask, {DayTaskPanel::Param{99}});
  EXPECT_TRUE(player->see("第42单元  " + GetUnitDetail(42).title)) << player->screen();
}

TEST_F(DayTaskTest, AFreeUnitThatWasNeverPlayed) {
  // Goes through the hook that DayTaskPanel.cpp sets, as other parts of the app do, and not
  // through Push.
  PanelMgr::EnterDayTaskPanel(1, true);
  player->run(2);
  EXPECT_TRUE(player->see("免费单元  " + GetUnitDetail(1).title)) << player->screen();
  EXPECT_TRUE(player->see("questionImg"));
  EXPECT_TRUE(player->tap("开始"));
  player->run(0.5);
  EXPECT_EQ(started, "1 free");
}

TEST_F(DayTaskTest, ThePopUpLeadsToTheTask) {
  // The child is still a guest here, so the popup has to lead to the free unit.
  Push(UIPanelType::DayTaskPop);
  EXPECT_TRUE(player->tap("去做任务"));
  player->run(2);
  EXPECT_TRUE(player->see("免费单元  " + GetUnitDetail(1).title)) << player->screen();
  EXPECT_TRUE(player->tap("closeBtn"));
  player->run(0.5);

  BecomeMember();
  // With grade 30 behind the child, the task of the day is in unit 7.
  SetGrade(30);
  DataMgr::Instance()->UnitUnlockStarsList = {{{}, 0, "7", "", "60", ""}};  // unit 7 begins a new age step
  Push(UIPanelType::DayTaskPop);
  EXPECT_TRUE(player->tap("btnStart"));
  player->run(2);
  // The tip takes the place of the unit: had the task been opened, nothing would have been
  // recorded.
  EXPECT_EQ(started, "stars 7");
}

TEST_F(DayTaskTest, DoneForToday) {
  Push(UIPanelType::HWDayTaskFinish);
  // A guest is offered the order button where a member finds the report; the end of this test
  // checks the reverse.
  EXPECT_FALSE(player->see("btn_report")) << player->screen();
  EXPECT_TRUE(player->tap("btn_order"));
  player->run(0.5);
  // The hook joins the source and the code of the order with a blank.
  EXPECT_EQ(started, "20180920_orderSourceDayTask_column order_DayTask");
  EXPECT_TRUE(player->tap("再玩一次"));
  player->run(2);
  // Playing again must not count as today's task, so the mode differs from the one OpenToday sets.
  EXPECT_EQ(DataMgr::Instance()->GamePlayMode, GamePlayModeEnum::DayTaskRestart);
  EXPECT_TRUE(player->see("startBtn"));

  BecomeMember();
  Push(UIPanelType::HWDayTaskFinish);
  EXPECT_TRUE(player->see("btn_report")) << player->screen();
  EXPECT_FALSE(player->see("btn_order"));
}

TEST_F(DayTaskTest, AChallengeGoesOnUntilTheLastUnit) {
  // Grade 5 as the point reached makes the challenge go on in unit 2.
  GradeDataMgr::Instance()->clgGrade = 5;
  Push(UIPanelType::DayTaskFinish);
  EXPECT_TRUE(player->tap("接着挑战")) << player->screen();
  player->run(2);
  EXPECT_TRUE(player->see("第2单元  " + GetUnitDetail(2).title)) << player->screen();
  // 210 lies beyond the last grade, so the panel has to show its other face, with the battle in
  // place of the next unit.
  GradeDataMgr::Instance()->clgGrade = 210;
  Push(UIPanelType::DayTaskFinish);
  EXPECT_TRUE(player->see("去对战")) << player->screen();
  EXPECT_FALSE(player->see("接着挑战"));
}

TEST_F(DayTaskTest, CoursesAndEarlierLevelsAreChosen) {
  // Limits the open units to 14 and keeps the former function. TearDown does not know of this one,
  // so the test puts it back itself; otherwise later tests would find 14 open units instead of 42.
  const auto openUnits = std::exchange(GradeTool::maxOpenUnit, [] { return 14; });
  Push(UIPanelType::Stage);
  EXPECT_TRUE(player->tap("btn_advance"));
  player->run(0.5);
  EXPECT_TRUE(player->see("课程即将推出，耐心等候")) << player->screen();
  UIManager::Instance()->PopPanel(true);
  player->run(0.5);
  EXPECT_TRUE(player->tap("btn_enhance")) << player->screen();
  player->run(0.5);
  EXPECT_EQ(QB::Setting->GetInt(SettingKey::key_LastMapIndex), 3);
  EXPECT_FALSE(player->see("btn_enhance"));
  GradeTool::maxOpenUnit = openUnits;

  Push(UIPanelType::PopWindow);
  // Two panels lie on each other here, to see that taking the challenge clears both.
  Push(UIPanelType::HWDayTaskFinish);
  Push(UIPanelType::TakeInDayTask);
  EXPECT_TRUE(player->tap("去挑战"));
  player->run(0.5);
  EXPECT_FALSE(player->see("btn_again"));  // both are gone
  EXPECT_EQ(DataMgr::Instance()->GamePlayMode, GamePlayModeEnum::DayTask);
  for (const std::string& part : missing()) EXPECT_EQ(part.find("sound: "), 0u) << part;
}

TEST_F(DayTaskTest, WhyALessonIsShut) {
  // Both panels get the same handler, so "go go " shows that each ran it once.
  const Handler<> go = [this] { started += "go "; };
  Push(UIPanelType::DayTaskNotCompletePop, {DayTaskNotCompletePopPanel::Param::Create(2, go)});
  EXPECT_TRUE(player->tap("去做任务"));
  player->run(0.5);
  Push(UIPanelType::LessonNotLearnPop, {LessonNotLearnPopPanel::Param::Create(2, 3, true, go)});
  EXPECT_TRUE(player->see(GetStageDetail(2, 3).name)) << player->screen();
  EXPECT_TRUE(player->tap("开通会员"));
  player->run(0.5);
  EXPECT_EQ(started, "go go ");
  // With false in place of true there is no order button, and so the handler can stay empty.
  Push(UIPanelType::LessonNotLearnPop, {LessonNotLearnPopPanel::Param::Create(2, 3, false, {})});
  EXPECT_FALSE(player->see("orderBtn"));
  EXPECT_TRUE(player->tap("backBtn"));
  for (const std::string& part : missing()) EXPECT_EQ(part.find("sound: "), 0u) << part;  // the tests are silent
}

}  // namespace app

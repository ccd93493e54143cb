// The last units, of which some levels have no game.
// Needs: T39L2 T39L4
#include <set>

#include "app/content/course_test.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameBasePanel.h"
#include "app/gameshell/GameMgr.h"
#include "app/gameshell/GamePlayer.h"
#include "app/gameshell/UnitTitlePanel.h"
#include "app/report/ScoreDataMgr.h"
#include "app/report/UnitReport.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {
namespace {

// Results are handed in by Finish() instead of being played, so a test can run through whole units
// and look at what the stage, the pages and the report make of them.
class CourseEnd : public CourseTest {
 protected:
  void SetUp() override {
    CourseTest::SetUp();
    BecomeMember();
    GamePlayer::openEmptyPage();
    player->run(0.1);
    UIManager::loadFromPackage = usual;
  }
  void Finish(int unit, int level, int score) {  // as a game does, up to its result
    // Set anew for each result, so that it counts for the day's task. The result page stays open
    // afterwards, and the caller has to pop it before going on.
    DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
    GameBasePanel& game = world->canvas().add("game").add<GameBasePanel>();
    game.Init(unit, level);
    GameBasePanel::lessonWon(game, Score(unit, level, score));
    GameBasePanel::lessonOver(game, Score(unit, level, score));
    Expect("btn_confirm");
  }
  void Expect(const std::string& what) {
    // A failed ASSERT leaves only this helper; the test itself goes on after the call.
    ASSERT_TRUE(player->until(30, [&] { return bool(player->see(what)); })) << what << "\n" << player->screen();
  }

 private:
  // Initialised when the fixture is built, before SetUp() runs, so it holds the loader from before
  // CourseTest::SetUp(), and SetUp() can put that one back.
  const decltype(UIManager::loadFromPackage) usual = UIManager::loadFromPackage;
};

TEST_F(CourseEnd, TheDaysTasksLeadOverWhatHasNoGame) {
  // 36 units of five levels are behind the child, so the road begins with unit 37.
  SetGrade(36 * 5);
  std::string road;
  // The limit on the length ends the loop if the tasks never come to an end.
  while (!QB::Stage->IsFinishAllUnit() && road.size() < 200) {
    const int unit = QB::Stage->GetCurrentTaskUnit();
    EXPECT_TRUE(QB::Stage->UnitIsOpen(unit));
    road += " " + std::to_string(unit) + ":";
    for (const int level : Curriculum::Levels(unit)) {
      // The unit must remain the current one until its last level with a game is finished.
      EXPECT_EQ(QB::Stage->GetCurrentTaskUnit(), unit);
      Finish(unit, level, 100);
      UIManager::Instance()->PopPanel(true);
      road += std::to_string(level);
    }
    EXPECT_EQ(QB::Stage->GetSystemUnitScore(unit).star(), 3) << unit;
    EXPECT_TRUE(ScoreDataMgr::CheckFinishUnit(unit)) << unit;
  }
  // Each unit with its levels that have a game: 39:24 means levels 2 and 4. Unit 38 is missing as
  // it has none, which leaves the five finished units expected below.
  EXPECT_EQ(road, " 37:12345 39:24 40:25 41:15 42:124");
  EXPECT_FALSE(QB::Stage->UnitIsOpen(38));
  EXPECT_EQ(ScoreDataMgr::GetFinishUnit(), 5);
}

TEST_F(CourseEnd, AUnitBeginsAndGoesOnWithItsGames) {
  // This puts the child behind unit 37; as 38 has no game, 39 is next.
  SetGrade(37 * 5);
  UIManager::Instance()->PushPanel(UIPanelType::UnitTitle, false, {UnitTitlePanel::Param::Create(39, false)});
  Expect("每两颗星星连成一条线，陪小熊数一数！");
  UIManager::Instance()->PopPanel(true);
  Finish(39, 2, 80);
  // One of the unit's two games is still to come, so the task must stay open.
  EXPECT_FALSE(QB::Stage->IsDayTaskComplete(ID::usrId));
  Expect("小路断了，帮小鸭把它补好吧！");
  UIManager::Instance()->PopPanel(true);
  Finish(39, 4, 100);
  EXPECT_TRUE(QB::Stage->IsDayTaskComplete(ID::usrId));
  for (int pages = 0; pages < 4 && !player->see("unitStars"); ++pages) {  // the result, and the unit's medal
    player->press(Key::Escape);
    player->run(3);
  }
  Expect("unitStars/star2/star");
  // Only the abilities that the unit's two games train may be shown, so memory must be missing.
  EXPECT_TRUE(player->see("数学") && player->see("逻辑"));
  EXPECT_FALSE(player->see("记忆力"));
}

TEST_F(CourseEnd, AReportSpeaksOfWhatTheUnitTrains) {
  // Level 2 counts for math and level 4 for logic. With 60 against 100, logic must be the better
  // and 60 the poorer score; with 100 each, the two are equal.
  for (const int math : {60, 100}) {
    QB::Stage->UpdateStageScore(ID::usrId, Score(39, 2, math), {});
    QB::Stage->UpdateStageScore(ID::usrId, Score(39, 4, 100), {});
    player->run(0.5);
    QB::Stage->UpdateUnitMaxScore(ID::usrId, 39, {});
    player->run(0.5);
    const QEMBOReportInfo report = reportOf(39, false, false);
    // A set drops duplicates, so comparing it with two entries also proves that the better and the
    // poorer ability differ.
    const std::set told = {report.goodEnum, report.poorEnum};
    EXPECT_EQ(told, (std::set{ScoreTypeEnum::Logic, ScoreTypeEnum::Math}));
    EXPECT_TRUE(math == 100 || report.goodEnum == ScoreTypeEnum::Logic);  // of equal ones either may be the better
    EXPECT_EQ(report.poorScore, math);
  }
  EXPECT_EQ(unitCoins(QB::Stage->GetUnitScore(39)), 550) << "with those for S in every level";
}

TEST_F(CourseEnd, ALevelWithoutAGameIsPromised) {
  PanelMgr::EnterReviewPanel(39);
  Expect("即将开放");
  player->run(1);
  player->tap("btn_1");
  Expect(Curriculum::promise);
  UIManager::Instance()->PopPanel(true);
  // Opening such a level directly must lead to the same promise, and no loading page may be left
  // behind it.
  GameMgr::OpenGame(38, 2, false);
  Expect(Curriculum::promise);
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::LoadingGame));
}

}  // namespace
}  // namespace app

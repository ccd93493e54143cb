/*
 * Tests the course as a member, a guest and a former member meet it: which units and levels are
 * open, which unit comes next, and how scores, stars and reports come out. The tests act on
 * QB::Stage and read it back, while they set the clock by hand and stop or restart the server
 * where needed. Answers from the server come in while the player runs, so a run stands between a
 * request and a check that depends on its answer. A grade is the number of levels finished, five
 * to a unit.
 */
#include "app/content/GradeDataMgr.h"
#include "app/content/course_test.h"
#include "app/data/SettingManager.h"
#include "app/net/Outbox.h"
#include "service/member_test.h"
#include "service/own_test.h"

namespace app {

using StageTest = CourseTest;

// "1:5 2:3 3:shut": how many levels are uncovered, for the first units of a list.
static std::string show(const std::vector<QEMBOUnitDetail>& units, size_t count = 3) {
  std::string all;
  for (size_t i = 0; i < std::min(count, units.size()); ++i) {
    int open = 0;
    for (const QEMBOStageDetail& stage : units[i].stages) open += !stage.isMask;
    // A unit is shut by its first level alone; for an open one the levels without a mask are
    // counted, including the one to play next.
    all += (i ? " " : "") + std::to_string(units[i].unit) + ":" +
           (units[i].stages[0].isLock ? "shut" : std::to_string(open));
  }
  return all;
}

TEST_F(StageTest, WhatAMemberMayPlayToday) {
  // Grade 7 is unit 1 and two levels of unit 2, so the third level is uncovered as well: "2:3".
  const struct {
    int grade, unlockedToday, perDay;
    const char* open;
    int task;
    bool isDone;
  } cases[] = {{0, 0, 1, "1:1 2:shut 3:shut", 1, false},  // a new member
               {7, 0, 1, "1:5 2:3 3:shut", 2, false},     // in the middle of a unit
               {10, 0, 1, "1:5 2:5 3:1", 3, false},       // the next morning
               {10, 1, 1, "1:5 2:5 3:shut", 3, true},     // unit 2 was finished today: the next one waits
               {10, 1, 2, "1:5 2:5 3:1", 3, false},       // its parents allow two a day
               {210, 0, 1, "1:5 2:5 3:5", 42, false}};    // all is finished
  StageManager& stage = *QB::Stage;
  for (const auto& one : cases) {
    SCOPED_TRACE(one.grade);
    // Each case gets a new day; otherwise a unit recorded in an earlier row would still count
    // against the daily limit.
    DateTime::SetNow(DateTime::Now().Date().AddDays(1));
    SetGrade(one.grade);
    membership().vipTypes = {QEMBOVipType::Experience};  // a trial counts as any membership
    QB::Setting->SetInt(SettingKey::key_UnLockUnitPerDay, one.perDay);
    if (one.unlockedToday) stage.UpdateUnLockToday(ID::usrId, one.grade / 5);
    EXPECT_EQ(show(stage.GetSystemUnitList(ID::usrId)), one.open);
    // The task is unit 3 even in the row where that unit is still shut; what differs there is that
    // the day's task counts as complete.
    EXPECT_EQ(stage.GetCurrentTaskUnit(), one.task);
    EXPECT_EQ(stage.IsDayTaskComplete(ID::usrId), one.isDone);
  }
  // These checks go on from the last row, grade 210, which is 42 units of five levels. The list
  // holds 36 units all the same, while unit 42 counts as open.
  EXPECT_TRUE(stage.IsFinishAllUnit());
  EXPECT_EQ(stage.GetSystemUnitList(ID::usrId).size(), 36u);
  EXPECT_TRUE(stage.UnitIsOpen(42));
  EXPECT_FALSE(stage.UnitIsOpen(43));
}

TEST_F(StageTest, MidnightOpensTheNextUnitWithoutARestart) {
  BecomeMember();
  SetGrade(5);
  DateTime::SetNow(DateTime::Of(2026, 12, 31, 23, 59, 50));
  QB::Stage->UpdateUnLockToday(ID::usrId, 1);
  EXPECT_EQ(show(QB::Stage->GetSystemUnitList(ID::usrId)), "1:5 2:shut 3:shut");
  // Ten seconds remain until midnight, so 15 lead to 00:00:05 of the next day, and the limit of
  // one unit starts afresh.
  player->run(15);
  EXPECT_EQ(show(QB::Stage->GetSystemUnitList(ID::usrId)), "1:5 2:1 3:shut");
  QB::Stage->UpdateUnLockToday(ID::usrId, 1);
  player->run(0.1);
  Restart();  // the server knows of today's unit
  EXPECT_EQ(QB::Stage->GetUnLockUnitToday(ID::usrId), 1);
}

TEST_F(StageTest, AGuestTriesTheFreeUnitsOfItsAge) {
  StageManager& stage = *QB::Stage;
  QB::Account->UpdateUserAgeGroup(ID::usrId, QEMBOAgeGroup::Mid, {});
  // Checks the list, the next unit and the day's task together. The run must stay inside, as both
  // handlers write to locals of this function.
  const auto expect = [&](const char* open, int task, bool allFinished, bool isDone) {
    std::string shown;
    std::pair<int, bool> next;
    stage.GetFreeUnitList(ID::usrId, QEMBOAgeGroup::Mid, [&](const auto& units) { shown = show(units); });
    stage.GetCurrentTaskUnitFree(ID::usrId, QEMBOAgeGroup::Mid, [&](int unit, bool all) { next = {unit, all}; });
    player->run(0.2);
    EXPECT_EQ(shown, open);
    EXPECT_EQ(next, std::pair(task, allFinished));
    EXPECT_EQ(stage.IsDayTaskComplete(ID::usrId), isDone);
  };
  // Plays levels with 80 points each. Only a range that ends with level 5 finishes the unit and
  // records it for the day.
  const auto play = [&](int unit, int from, int to) {
    for (int level = from; level <= to; ++level) stage.UpdateFreeStageScore(ID::usrId, Score(unit, level, 80), {});
    player->run(0.2);
    if (to == 5) stage.UpdateUnLockTodayFree(ID::usrId, unit);
    player->run(0.2);
  };
  player->run(0.2);
  expect("13:1 14:shut", 13, false, false);
  play(13, 1, 2);
  expect("13:3 14:shut", 13, false, false);
  play(13, 3, 5);
  expect("13:5 14:shut", 14, false, true);  // enough for today
  DateTime::SetNow(DateTime::Now().AddDays(1));
  expect("13:5 14:1", 14, false, false);
  play(14, 1, 5);
  expect("13:5 14:5", 14, true, true);
  EXPECT_EQ(stage.GetCurrentFreeUnit(), 14);
  EXPECT_EQ(stage.GetAllFreeUnitAvgScore().avgScore, 400);

  // Levels given away: those of unit 1, and no others.
  EXPECT_TRUE(stage.StageIsFree(ID::usrId, 1, 5));
  EXPECT_FALSE(stage.StageIsFree(ID::usrId, 2, 1));
  EXPECT_TRUE(stage.UnitAndStageIsFree(ID::usrId, 1));
  EXPECT_FALSE(stage.UnitAndStageIsFree(ID::usrId, 2));
}

TEST_F(StageTest, AReportBeforeTheUnitsEndComparesWhatWasPlayed) {
  QB::Stage->UpdateFreeStageScore(ID::usrId, Score(13, 1, 80), {});
  QB::Stage->UpdateFreeStageScore(ID::usrId, Score(13, 2, 20), {});
  QEMBOReportInfo report;
  QB::Stage->GetReportDetails(13, false, true, [&](const QEMBOReportInfo& it) { report = it; });
  // Level 2 with its 20 points must be the weakest: if the three unplayed levels counted as 0, one
  // of them would take its place.
  EXPECT_EQ(std::pair(report.goodEnum, report.goodScore), std::pair(Score(13, 1, 0).scoreType, 80));
  EXPECT_EQ(std::pair(report.poorEnum, report.poorScore), std::pair(Score(13, 2, 0).scoreType, 20));
}

// What a guest has played is no part of its road, unless the service counts it when it becomes a member.
TEST_F(StageTest, ANewMemberGoesOnWhereTheServiceSays) {
  const StageManager& stage = *QB::Stage;
  const auto playAsGuest = [&] {
    for (int level = 1; level <= 5; ++level) QB::Stage->UpdateFreeStageScore(ID::usrId, Score(1, level, 80), {});
    player->run(0.3);
  };
  playAsGuest();
  QB::Auth->AddVipType(QEMBOVipType::Month);  // of another service, which counts nothing
  player->run(0.3);
  // The five levels played as a guest do not move the road of this membership, so it starts at
  // unit 1.
  EXPECT_EQ(stage.GetCurrentTaskUnit(), 1);

  SignIn("somebody");
  playAsGuest();
  ASSERT_TRUE(service::buyMembership(server, "somebody"));
  QB::Auth->Auth(ID::usrId, {});
  player->run(0.5);
  EXPECT_EQ(stage.GetCurrentTaskUnit(), 2);
  EXPECT_EQ(stage.GetAllUnitAvgScore().avgScore, 400);
  EXPECT_EQ(show(stage.GetSystemUnitList(ID::usrId)), "1:5 2:1 3:shut");
}

TEST_F(StageTest, AFreeUnitThatIsNoneIsLeftOut) {
  // The course ends with unit 42, so 77 names none, and the list must look as if nothing had been
  // played.
  server.answer("qembo/user/update-free-trial-unit",
                R"({"userId":")" + ID::usrId + R"(","unit":77,"grade":1,"gradeScore":80})");
  std::string shown;
  QB::Stage->GetFreeUnitList(ID::usrId, QEMBOAgeGroup::Low, [&](const auto& units) { shown = show(units); });
  player->run(0.3);
  EXPECT_EQ(shown, "1:1 2:shut 3:shut");
}

// What it has learned stays open to see; new units are the free ones again.
TEST_F(StageTest, AMemberWhoseTimeHasRunOut) {
  BecomeMember();
  // Two units and two levels: once the membership is gone, unit 3 still shows three levels, the
  // two finished and the next.
  SetGrade(12);
  membership().vipTypes.clear();
  std::pair<int, bool> task;
  QB::Stage->GetCurrentTaskUnitFree(ID::usrId, QEMBOAgeGroup::Low, [&](int unit, bool all) { task = {unit, all}; });
  player->run(0.2);
  EXPECT_EQ(task, std::pair(1, false));
  EXPECT_FALSE(QB::Stage->IsDayTaskComplete(ID::usrId));
  EXPECT_FALSE(QB::Stage->UnitAndStageIsFree(ID::usrId, 3));
  EXPECT_EQ(show(QB::Stage->GetSystemUnitList(ID::usrId)), "1:5 2:5 3:3");
}

TEST_F(StageTest, AChallengeRunGoesFromUnitToUnit) {
  GradeDataMgr& progress = *GradeDataMgr::Instance();
  progress.SetClgUnit(7);
  EXPECT_EQ(std::pair(progress.ClgUnit(), progress.ChallengeClgUnit()), std::pair(6, 7));
  for (int level = 1; level <= 5; ++level) {
    EXPECT_EQ(progress.ChallengeClgLevel(), level);
    progress.AddClgGrade();
  }
  EXPECT_TRUE(progress.CheckChallengeUnit(8));

  // Each row is a unit, its step and its course. A unit below 7 has step 0, unit 24 belongs to
  // step 19, and step 31 reaches as far as unit 42. The course changes between units 12 and 13 and
  // between 24 and 25.
  const int steps[][3] = {{6, 0, 1}, {7, 7, 1}, {12, 7, 1}, {13, 13, 2}, {24, 19, 2}, {25, 25, 3}, {42, 31, 3}};
  for (const auto& [unit, step, course] : steps) {
    EXPECT_EQ(GradeDataMgr::GetUnitStepByUnit(unit), step) << unit;
    EXPECT_EQ(int(GradeDataMgr::GetStageFormUnit(unit)), course) << unit;
  }
  // Unit 12 ends at grade 60, so 59 is one level short, and the first AddGrade completes it.
  SetGrade(59);
  EXPECT_FALSE(GradeDataMgr::CheckFinishLessonTask(12));
  int told = 0;
  GradeDataMgr::AddGrade([&] { ++told; });
  player->run(0.1);
  EXPECT_TRUE(GradeDataMgr::CheckFinishLessonTask(12));
  // 210 is the last grade: AddGrade leaves it there but still calls its handler, so a caller that
  // waits for it goes on.
  SetGrade(210);
  GradeDataMgr::AddGrade([&] { ++told; });
  EXPECT_EQ(GradeDataMgr::Grade(), 210);
  EXPECT_EQ(told, 2);
}

static int scoresOf(service::Server& server, const std::string& user) {
  return int(service::askAs(server, user, "qembo/stage/get-list")["data"].size());
}

TEST_F(StageTest, AScoreWaitsForTheServiceAndGoesOutOnce) {
  const std::string user = ID::usrId;
  server.stop();
  std::vector<bool> arrived;
  QB::Stage->UpdateStageScore(user, Score(3, 2, 90), [&](bool it) { arrived.push_back(it); });
  // No run yet: the score counts on the device at once, before the request is known to have
  // failed.
  EXPECT_EQ(QB::Stage->GetUnitStars(3), 1);
  player->run(1);
  EXPECT_EQ(arrived, std::vector{false});

  server.start();
  Restart();
  EXPECT_EQ(scoresOf(server, user), 1);
  EXPECT_EQ(QB::Stage->GetUnitStars(3), 1);
  // Stage code 12 is unit 3, level 2: (3 - 1) * 5 + 2. The 100 found after the restart shows that
  // the earlier 90 was not sent over it.
  server.answer("qembo/stage/update-stage-score",
                R"({"userId":")" + user + R"(","stageCode":"12","stageScore":100,"stageType":"Math"})");
  Restart();  // nothing is left to send, so the best stays
  EXPECT_EQ(QB::Stage->GetSystemStageScore(3, 2)->score, 100);
  EXPECT_TRUE(Outbox::Instance()->IsEmpty());
}

TEST_F(StageTest, AnotherUserBeginsWithItsOwnScoresAndPlays) {
  const std::string first = ID::usrId;
  QB::Stage->UpdateStageScore(first, Score(1, 1, 95), {});
  QB::Stage->UpdateUnLockToday(first, 1);
  player->run(0.2);
  // Scores, stars and the day's unit go by user: the second one starts with none, and signing in
  // again brings back those of the first.
  SignIn("somebody");
  EXPECT_EQ(QB::Stage->GetUnitStars(1), 0);
  EXPECT_EQ(QB::Stage->GetUnLockUnitToday(ID::usrId), 0);
  SignIn(first);
  EXPECT_EQ(QB::Stage->GetUnitStars(1), 1);
  EXPECT_EQ(QB::Stage->GetGameStars("QB1009900001"), 5);
  EXPECT_EQ(QB::Stage->GetUnLockUnitToday(ID::usrId), 1);
}

TEST_F(StageTest, SumsStarsAndTheReport) {
  BecomeMember();
  // Two levels share the best score and two the lowest; in both cases the report names the later
  // one, level 3 and level 4. The sum is 375.
  const int scores[] = {90, 60, 90, 60, 75};
  for (int level = 1; level <= 5; ++level)
    QB::Stage->UpdateStageScore(ID::usrId, Score(1, level, scores[level - 1]), {});
  EXPECT_EQ(QB::Stage->GetUnitStars(1), 5);
  SetGrade(5);
  QB::Stage->GetUnitLatestScore(ID::usrId, 1, {});
  player->run(0.2);
  QB::Stage->UpdateUnitMaxScore(ID::usrId, 1, {});
  player->run(0.2);  // the answer overtakes the report, which still compares with what was best before
  const QEMBOUnitScoreInfo unit = QB::Stage->GetUnitScore(1);
  EXPECT_EQ(unit.totalScore, 375);
  EXPECT_EQ(unit.avgTime, 10);
  EXPECT_EQ(QB::Stage->GetAllStars(), 2);
  EXPECT_EQ(QB::Stage->GetAllUnitAvgScore().avgScore, 375);

  QEMBOReportInfo report, later;
  QB::Stage->GetReportDetails(1, true, false, [&](const QEMBOReportInfo& it) { report = it; });
  EXPECT_EQ(report.goodScore, 90);
  EXPECT_EQ(report.goodEnum, Score(1, 3, 0).scoreType);
  EXPECT_EQ(report.poorEnum, Score(1, 4, 0).scoreType);
  EXPECT_EQ(report.accuracy, 100);
  EXPECT_EQ(report.poorInfos.find(nameOf(report.poorEnum) + "_0@"), 0u);
  EXPECT_NE(QB::Stage->GetReportPoorDetail(report.poorInfos.substr(report.poorInfos.rfind('@') + 1)), nullptr);
  EXPECT_EQ(QB::Setting->GetString(SettingKey::ReportPoors), report.poorInfos);
  EXPECT_EQ(QB::Setting->GetInt(SettingKey::ReportGoodPercent), report.goodPercent);
  EXPECT_TRUE(report.goodPercent >= 90 && report.goodPercent <= 95) << "of so many children, not its points";
  EXPECT_TRUE(report.poorPercent >= 60 && report.poorPercent <= 70);
  // A second report on the same scores must equal the first, percentages included, except for the
  // sounds.
  QB::Stage->GetReportDetails(1, false, false, [&](const QEMBOReportInfo& it) { later = it; });
  later.goodSound = report.goodSound;
  later.poorSound = report.poorSound;  // these are drawn each time
  EXPECT_EQ(toJson(later), toJson(report));
}

}  // namespace app

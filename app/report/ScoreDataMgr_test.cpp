/*
 * Checks scoring in two steps: first the bare calculations on given rates, times and scores, then
 * five levels of one unit played through QB::Stage and asked about through ScoreDataMgr. Both
 * tests change the membership on the way, because it decides whether time counts.
 */
#include "app/report/ScoreDataMgr.h"

#include "app/content/course_test.h"

namespace app {

using ScoreTest = CourseTest;

TEST_F(ScoreTest, RightAnswersAndTimeMakeTheScore) {
  // A guest gets 80 times the rate, held between 0 and 1, and a member up to 20 more for time: 0.5
  // after 240 seconds is 40, with time 55. Rate 0 after 90 seconds is a case of its own, 20 for
  // both.
  const struct {
    float rate;
    int seconds, guest, member;
  } cases[] = {{0.5f, 240, 40, 55}, {0, 90, 20, 20},  {0.1f, 90, 8, 28}, {1, 90, 80, 100}, {1, 91, 80, 98},
               {1, 150, 80, 98},    {1, 601, 80, 80}, {2, 90, 80, 100},  {-1, 601, 0, 0}};
  for (const auto& one : cases) {
    SCOPED_TRACE(std::to_string(one.rate) + " after " + std::to_string(one.seconds));
    // BecomeMember of the row before still holds, so each row first goes back to being a guest.
    membership().vipTypes.clear();
    EXPECT_EQ(ScoreDataMgr::CalculateScore(one.rate, one.seconds, 1, 1), one.guest);
    BecomeMember();
    EXPECT_EQ(ScoreDataMgr::CalculateScore(one.rate, one.seconds, 1, 1), one.member);
  }
  EXPECT_EQ(ScoreDataMgr::CalculateRate(0, 0), 0);
  // Each border is tried from both sides: 94 is still 4, 95 is 5.
  const int levels[][2] = {{94, 4}, {95, 5}, {79, 3}, {80, 4}, {59, 2}, {60, 3}, {29, 1}, {30, 2}};
  for (const auto& [score, level] : levels) EXPECT_EQ(ScoreTool::ToScoreLevelByScore(score), level) << score;
  const int stars[][2] = {{90, 2}, {91, 3}, {69, 1}, {70, 2}, {29, 0}, {30, 1}};
  for (const auto& [score, count] : stars) EXPECT_EQ(ScoreTool::GetUnitStars(score), count) << score;
}

TEST_F(ScoreTest, AUnitIsSummedUpAsItIsPlayed) {
  DataMgr::Instance()->GamePlayMode = GamePlayModeEnum::DayTask;
  BecomeMember();
  // Four levels of 80 and one of 100 make 420, on average 84. With one error in each of the four,
  // 15 of 19 answers are right.
  for (int level = 1; level <= 5; ++level) {
    QEMBOStageScoreInfo score = Score(2, level, level == 3 ? 100 : 80);
    if (level != 3) score.errorCount = 1;
    QB::Stage->UpdateStageScore(ID::usrId, score, {});
  }
  EXPECT_EQ(ScoreDataMgr::GetScoreUnitAvg(2), 84);
  EXPECT_EQ(ScoreDataMgr::LearnTimeReport(2), 150);
  EXPECT_TRUE(ScoreDataMgr::IsExistSLvByUnit(2));
  EXPECT_FALSE(ScoreDataMgr::IsAllSlvByUnit(2));
  EXPECT_FLOAT_EQ(ScoreDataMgr::currectRate(2), 15 / 19.f);
  EXPECT_EQ(ScoreDataMgr::GetScoreUnitAvg(3), 0);
  EXPECT_EQ(ScoreDataMgr::GetScoreAvg(), 84);  // levels that were never played do not count
  EXPECT_EQ(ScoreDataMgr::LearnTimePer(), 10);
  EXPECT_EQ(ScoreDataMgr::GetFinishUnit(), 1);
  EXPECT_EQ(ScoreDataMgr::GetScoreByType(Score(2, 3, 0).scoreType), 100);
  EXPECT_EQ(ScoreDataMgr::GetAllScoreUnit(), 420);
  membership().vipTypes.clear();  // now quickness earns nothing
  EXPECT_EQ(ScoreDataMgr::GetScoreUnitLevel(2, 3), 80);
  EXPECT_FALSE(ScoreDataMgr::IsExistSLvByUnit(2));
  player->run(0.2);
  Restart();  // the login gives them back
  EXPECT_EQ(ScoreDataMgr::GetScoreUnitAvg(2), 84);
}

}  // namespace app

// What the device keeps: settings of each user, free plays, scores.
#include <gtest/gtest.h>

#include "app/core/DateTime.h"
#include "app/data/CacheManager.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "engine/files.h"

namespace app {

// Gives each test a data folder with u1 signed in. Both managers, though declared last, are built
// before the constructor's body runs, so they exist already when the data path and the preferences
// change over.
struct SettingsTest : testing::Test {
  World world;
  const std::string folder = Files::temporaryPath("settings");
  SettingsTest() {
    Files::setDataPath(folder);
    Preferences::reload();
    ID::usrId = "u1";
  }
  ~SettingsTest() override {
    ID::usrId.clear();
    Preferences::save();
    Files::remove(folder);
  }
  SettingManager& settings = world.canvas().add("App").add<SettingManager>();
  CacheManager& cache = world.canvas().add("App").add<CacheManager>();
};

TEST_F(SettingsTest, EachUserHasHisOwnAndNoneIsLost) {
  int changes = 0;
  // Kept by name because the removal is given the same handler. It is added twice, and one write
  // to UseTime brings the count to 2: a duplicate is not merged, and writes to other keys do not
  // reach it.
  const Handler<> changed = [&] { ++changes; };
  settings.AddValueChangeListener("UseTime", changed);
  settings.AddValueChangeListener("UseTime", changed);
  settings.SetInt("UseTime", 5);
  settings.SetString("name", "小明");
  settings.SetBool("on", true);
  EXPECT_EQ(changes, 2);
  settings.RemoveValueChangeListener("UseTime", changed);

  // No save() precedes this, so the values can be read back only if the setters have stored them.
  Preferences::reload();  // the app was killed at once
  EXPECT_EQ(settings.GetInt("UseTime", 1), 5);
  EXPECT_EQ(settings.GetString("name"), "小明");
  EXPECT_TRUE(settings.GetBool("on"));
  settings.SetInt("on", -1);
  EXPECT_FALSE(settings.GetBool("on", true));

  ID::usrId = "u2";
  EXPECT_EQ(settings.GetInt("UseTime", 1), 1);
  EXPECT_EQ(settings.GetString("name", "?"), "?");
  EXPECT_TRUE(SettingUtility::GetIfPrimaryGameGuide(1, 2));
  SettingUtility::AddGuideTimes(1, 2);
  EXPECT_FALSE(SettingUtility::GetIfPrimaryGameGuide(1, 2));
  ID::usrId = "u1";
  EXPECT_TRUE(SettingUtility::GetIfPrimaryGameGuide(1, 2)) << "each child sees the guide once";
}

TEST_F(SettingsTest, FreePlaysAreCountedByDay) {
  // The later date is only twelve hours on, but in another month: plays end with the calendar day,
  // not after 24 hours.
  DateTime::SetNow(DateTime::Of(2026, 3, 31, 20));
  int changes = 0;
  settings.AddValueChangeListener("TodayPKCount", [&] { ++changes; });
  for (const bool isFree : {true, true, false}) {
    EXPECT_EQ(settings.GetDayFreePlay("TodayPKCount", 2), isFree);
    settings.SetDayFreePlay("TodayPKCount");
  }
  // Listeners hear of it under the plain key, though the stored key also holds user and date. The
  // third play, no longer free, is counted as well.
  EXPECT_EQ(changes, 3);
  // With 2 allowed, the third play leaves 0 and not -1.
  for (const int left : {2, 1, 0, 0}) {
    EXPECT_EQ(settings.GetFreeCountPlay("T1", 2, true), left);
    settings.SetFreeCountPlay("T1", true);
  }
  DateTime::SetNow(DateTime::Of(2026, 4, 1, 8));
  EXPECT_TRUE(settings.GetDayFreePlay("TodayPKCount", 1));
  EXPECT_EQ(settings.GetFreeCountPlay("T1", 2, true), 2);
  settings.SetDayFreePlay("TodayPKCount");
  EXPECT_FALSE(Preferences::has("u1u120260331TodayPKCount") || Preferences::has("20260331_T1")) << "the day is over";
  EXPECT_TRUE(Preferences::has("u1u120260401TodayPKCount"));
}

TEST_F(SettingsTest, ScoresSurviveARestart) {
  const auto play = [&](const char* user, int level, ScoreTypeEnum ability, int score, int time) {
    QEMBOStageScoreInfo info;
    info.scoreType = ability;
    info.score = score;
    info.time = time;
    info.correctCount = 3;
    info.errorCount = 1;
    cache.CacheStageScore(user, 7, level, info);
  };
  play("u1", 1, ScoreTypeEnum::Math, 10, 99);
  play("u1", 1, ScoreTypeEnum::Math, 80, 30);
  play("u2", 1, ScoreTypeEnum::Math, 50, 30);
  Preferences::save();
  Preferences::reload();
  // With the memory emptied, the next play has to join what was stored: level 1 of u1 is still
  // part of the sum below.
  cache.Clear();
  play("u1", 3, ScoreTypeEnum::Memory, 91, 45);

  EXPECT_EQ(cache.GetStageScore("u2", 7, 1)->score, 50);
  EXPECT_FALSE(cache.GetStageScore("u2", 7, 3));
  const QEMBOUnitScoreInfo unit = cache.GetUnitScore("u1", 7);
  // This is 80 + 91, without the 10 of the first try at level 1. The averages drop their
  // fractions: 171 / 2 gives 85 and (30 + 45) / 2 gives 37. Being right 6 times out of 8 gives
  // 0.75.
  EXPECT_EQ(unit.totalScore, 171);
  EXPECT_EQ(unit.avgScore, 85);
  EXPECT_EQ(unit.avgTime, 37);
  EXPECT_FLOAT_EQ(unit.correctPercent, 0.75f);
  EXPECT_EQ(unit.abilityScoreLevel(),
            (std::vector<std::pair<ScoreTypeEnum, int>>{{ScoreTypeEnum::Math, 4}, {ScoreTypeEnum::Memory, 4}}));
  EXPECT_EQ(cache.GetUnitScore("u1", 8).correctPercent, 0);
}

}  // namespace app

/*
 * Tests the runner lesson at two levels. RunnerCourse is drawn from directly, with a fixed seed so
 * that the counts repeat, and the whole game is driven through GamePlayer by taps, fingers and
 * keys. Tests of jumping wait for the Up key to show before they press anything, and then count
 * jump sounds or read the rabbit's height.
 */
#include "app/games/units19-24/RunnerCourse.h"
#include "app/games/units19-24/RunnerGame_test.h"

namespace app {

PLAYER(T20L1) { runPastBarriers(child); }

TEST(T20L1, EvenTheShortestRunHoldsThreeOrFourKeys) {
  Random::seed(1);
  for (int run = 0; run < 300; ++run) {
    RunnerCourse course;
    int keys = 0;
    // Each comparison adds one for a key and zero otherwise, which relies on the key kinds coming
    // last in the item enumeration.
    for (double left = 22.99; RunnerCourse::HasRoom(left); left -= 2)
      keys += course.Next(left, 2) >= RunnerCourse::LowKey;
    ASSERT_TRUE(keys == 3 || keys == 4) << keys;
  }
}

TEST(T20L1, RocksHivesAndKeysComeEvenly) {
  Random::seed(1);
  constexpr int runs = 3000;
  int counts[4] = {};
  for (int run = 0; run < runs; ++run) {
    // A fresh course for each draw, so this measures the first item alone. Of 3000 draws about
    // 1000 should be rocks, 1000 hives and 500 each kind of key, give or take 150.
    const RunnerCourse::Item first = RunnerCourse().Next(43.4, 1.6);
    ++counts[first];
  }
  EXPECT_NEAR(counts[RunnerCourse::Rock], runs / 3, runs / 20);
  EXPECT_NEAR(counts[RunnerCourse::Hive], runs / 3, runs / 20);
  EXPECT_NEAR(counts[RunnerCourse::LowKey], runs / 6, runs / 20);
  EXPECT_NEAR(counts[RunnerCourse::HighKey], runs / 6, runs / 20);
}

TEST(T20L1, SaysWhyARunWithoutKeysIsLost) {
  GamePlayer play("T20L1");
  while (play.game->errorCount + play.game->currectCount == 0) {
    for (Node* item : play.game->node("Barriers").children())
      if (!item->name().starts_with("hongqi")) item->setActive(false);  // an empty way
    play.run(0.5);
  }
  EXPECT_TRUE(play.until(6, [&] { return play.heard("还差钥匙哦！"); }));
}

TEST(T20L1, PlayTimeBeginsWithTheTitle) {
  GamePlayer play("T20L1");
  play.run(3);
  EXPECT_NEAR(play.game->timerCount, 3, 0.1);
}

TEST(T20L1, ABattleIsAlwaysTheShortestRun) {
  GamePlayer play("T20L1", {.pkIndex = 3});
  const Node& rabbit = play.game->node("Mimile");
  ASSERT_TRUE(play.until(10, [&] { return bool(play.see("Up")); }));
  const double began = Time::now;
  // Everything on the way is hidden so that nothing can stop the rabbit. The run must take more
  // than 25 s but less than 30 s, which rules out the second level's length even though the battle
  // asks for round 3.
  while (play.game->node("Barriers").children().empty() || rabbit.position.x < 0) {
    for (Node* item : play.game->node("Barriers").children()) item->setActive(false);
    ASSERT_LT(Time::now - began, 30);
    play.run(0.5);
  }
  EXPECT_GT(Time::now - began, 25);
}

TEST(T20L1, AFingerThatRestsOnTheKeyJumpsOnceAndAPressJustBeforeLandingCounts) {
  GamePlayer play("T20L1");
  const auto jumps = [&] { return std::ranges::count(play.sounds, "t20l1jump"); };
  ASSERT_TRUE(play.until(10, [&] { return bool(play.see("Up")); }));
  Input::finger(0, true, Child::placeOf(play.game->node("Up")));
  play.run(2.2);
  EXPECT_EQ(jumps(), 1);
  Input::finger(0, false, Child::placeOf(play.game->node("Up")));
  play.run(0.1);
  play.tap("Up");
  // A jump lasts about 1.8 s, so the next tap comes while the rabbit is still in the air. Its
  // sound must follow within the 0.5 s after it, as the third jump.
  play.run(1.5);
  play.tap("Up");
  play.run(0.5);
  EXPECT_EQ(jumps(), 3);
}

TEST(T20L1, AHeldKeyJumpsAgainAndAgainButNotInAPause) {
  GamePlayer play("T20L1");
  const auto jumps = [&] { return std::ranges::count(play.sounds, "t20l1jump"); };
  ASSERT_TRUE(play.until(10, [&] { return bool(play.see("Up")); }));
  play.game->SetPause(true);
  play.run(0.1);
  Input::key(Key::Up, true);
  play.run(1);
  EXPECT_EQ(jumps(), 0);
  play.game->SetPause(false);
  play.run(0.9);
  // The top of the first jump, 0.9 s after the pause ends. Finding the rabbit at the same height
  // 1.8 s later shows that the held key started the next jump right at landing.
  EXPECT_NEAR(play.game->node("Mimile").position.y, 230, 5);
  play.run(1.8);
  EXPECT_NEAR(play.game->node("Mimile").position.y, 230, 5);
  Input::key(Key::Up, false);
  play.frame();
}

}  // namespace app

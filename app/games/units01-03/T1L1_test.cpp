#include <algorithm>

#include "app/gameshell/GamePlayer.h"
#include "engine/sound.h"

namespace app {

static const char* const order[3][3] = {
    {"Button_3", "Button_2", "Button_1"}, {"Button_4", "Button_2", "Button_1"}, {"Button_1", "Button_2", "Button_3"}};
static const char* const never[] = {"Button_4", "Button_3", "Button_4"};

TEST(T1L1, IsPlayedToItsEnd) {
  GamePlayer play("T1L1");
  for (int round = 0; round < 3; ++round) {
    ASSERT_TRUE(play.until(12, [&] { return play.see("ring") && play.see(order[round][0]); })) << play.screen();
    play.run(0.5);
    play.tap(never[round]), play.run(0.2);
    play.tap(order[round][1]), play.run(0.2);  // fits, but not the marked shadow
    EXPECT_EQ(play.game->errorCount, 2 * (round + 1));
    for (const char* card : order[round]) play.tap(card), play.tap(card), play.run(1.2);
    EXPECT_EQ(play.game->currectCount, 3 * (round + 1));
  }
  ASSERT_TRUE(play.until(6, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.scores[0].errorCount, 6);
}

TEST(T1L1, HelpsAChildThatHesitates) {
  GamePlayer play("T1L1");
  play.run(5.5 + 12 + 1);
  ASSERT_TRUE(play.see("Finger")) << play.screen();
  EXPECT_GT(play.see("Button_3")->scale.x, 1.01f);
}

TEST(T1L1, AsksAgainWithoutGivingTheAnswerAway) {
  GamePlayer play("T1L1", {.remind = false});
  play.run(6 + 15);
  EXPECT_EQ(std::count(play.sounds.begin(), play.sounds.end(), "primaryintroducet1l1"), 1);
  play.run(0.5);
  EXPECT_EQ(std::count(play.sounds.begin(), play.sounds.end(), "primaryintroducet1l1"), 2);
  EXPECT_TRUE(play.see("Finger"));
  play.run(5);
  EXPECT_FALSE(play.see("Finger"));
}
TEST(T1L1, SpeaksToAQuickChildWithOneVoice) {
  GamePlayer play("T1L1");
  play.run(6.5);
  play.tap("Button_4"), play.run(0.2);
  play.tap("Button_1"), play.run(0.2);
  play.tap("Button_3"), play.run(0.2);
  const std::vector<std::string> now = Sound::playing();
  EXPECT_EQ(
      std::count_if(now.begin(), now.end(),
                    [](const std::string& clip) { return clip.starts_with("sound") || clip.starts_with("primary"); }),
      1);
}

TEST(T1L1, IsOneRoundInABattle) {
  GamePlayer win("T1L1", {.pkIndex = 2});
  win.run(6.5);
  for (const char* card : order[1]) win.tap(card), win.run(1.2);
  ASSERT_TRUE(win.until(5, [&] { return win.over(); })) << win.screen();
  EXPECT_EQ(win.battle, std::vector{PkResultTypeEnum::Win});
}
TEST(T1L1, LosesABattleByAWrongAnswer) {
  GamePlayer lose("T1L1", {.pkIndex = 9});
  lose.run(6.5);
  lose.tap("Button_4"), lose.run(1.7);
  EXPECT_EQ(lose.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app

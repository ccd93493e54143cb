#include <cmath>

#include "app/gameshell/GamePlayer.h"
#include "engine/sound.h"
#include "engine/ui.h"

namespace app {

// Reads the digits and looks for the clock whose hands show them, or for another.
static Node& clock(GamePlayer& play, bool isRight) {
  int hour = 0, min = 0;
  sscanf(play.game->node("timeText").get<Text>().text.c_str(), "%d:%d", &hour, &min);
  const float angle = float(hour) * 30 + float(min) / 2;
  for (Node* clock : play.game->node("ZhongGroup").children()) {
    const float away = std::remainder(angle + clock->child("shizhen").rotation.z, 360.f);
    EXPECT_FLOAT_EQ(clock->child("fenzhen").rotation.z, float(-6 * min));
    if ((std::abs(away) < 0.1f) == isRight) return *clock;
  }
  throw std::runtime_error("no such clock");
}
static void skipTheGuide(GamePlayer& play) {
  play.run(6);
  play.tap("SkipBtn");
  play.run(1.5);
}

TEST(T33L2, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    GamePlayer play("T33L2", {.seed = seed});
    skipTheGuide(play);
    EXPECT_FALSE(play.see("SkipBtn"));
    for (int question = 1; question <= 3; ++question) {
      const std::string time = play.game->node("timeText").get<Text>().text;
      if (question == 1) { EXPECT_EQ(time.substr(3), "00"); }
      if (question == 2) { EXPECT_EQ(time.substr(3), "30"); }
      play.tap(clock(play, false)), play.run(1);
      EXPECT_EQ(play.game->node("timeText").get<Text>().text, time);
      play.tap(clock(play, true)), play.run(3.2);
      EXPECT_EQ(play.game->currectCount, question);
      EXPECT_EQ(play.game->errorCount, question);
      play.run(4.2);
    }
    EXPECT_TRUE(play.over()) << play.screen();
  }
}

TEST(T33L2, ExplainsTheClockFirst) {
  GamePlayer play("T33L2");
  play.run(4 + 38);
  EXPECT_TRUE(play.see("SkipBtn"));
  EXPECT_TRUE(play.heard("PrimaryIntroduceT33L2_4"));
  EXPECT_FALSE(play.heard("PrimaryIntroduceT33L2"));  // no question is repeated meanwhile
  play.run(3);
  EXPECT_FALSE(play.see("SkipBtn"));
  play.tap(clock(play, true)), play.run(3.2);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T33L2, AsksAChildAgainThatThinks) {
  GamePlayer play("T33L2");
  skipTheGuide(play);
  play.run(11);
  EXPECT_FALSE(Sound::playing("PrimaryIntroduceT33L2_5"));
  play.run(2);
  EXPECT_TRUE(Sound::playing("PrimaryIntroduceT33L2_5"));
  play.run(26);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(2);
  EXPECT_TRUE(play.heard("soundtips"));
}

TEST(T33L2, KeepsFocusAndVoiceOverAPause) {
  GamePlayer play("T33L2");
  skipTheGuide(play);
  play.press(Key::Right);
  const Ref<Node> focus = Input::focus;
  play.game->SetPause(true);
  Input::focus = {};
  play.run(20);
  EXPECT_FALSE(Sound::playing("PrimaryIntroduceT33L2_5"));
  play.game->SetPause(false);
  play.run(0.2);
  EXPECT_TRUE(Sound::playing("PrimaryIntroduceT33L2_5"));
  EXPECT_EQ(Input::focus, focus);
}

TEST(T33L2, EndsABattleWithTheFirstAnswer) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T33L2", {.pkIndex = 2});
    play.run(5.5);
    EXPECT_EQ(play.game->node("timeText").get<Text>().text.substr(3), "30");
    play.tap(clock(play, isRight)), play.run(1.5);
    play.tap(clock(play, !isRight)), play.run(8);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app

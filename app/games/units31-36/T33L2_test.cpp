/*
 * Answers the clock questions by comparing the hands with the digits. The tests check the kinds of
 * times asked, that the guide's lines are spoken to their end, and that a pause keeps voice and
 * focus.
 */
#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

PLAYER(T33L2) {
  child.pick([&](Node& choice) {
    if (choice.name() == "SkipBtn") return true;
    const std::string time = child.text(child.node("timeText"));
    // The text has the form hh:mm, so the minutes begin at position 3.
    const float hour = std::stof(time), minute = std::stof(time.substr(3));
    const auto pointsTo = [&](const char* hand, float degrees) {
      // Hands turn by negative angles, so the sum is a multiple of 360 when the hand points there.
      // The remainder brings it close to 0, also for hour 12.
      return std::abs(std::remainder(degrees + choice.child(hand).rotation.z, 360.f)) < 0.1f;
    };
    return pointsTo("shizhen", 30 * hour + minute / 2) && pointsTo("fenzhen", 6 * minute);
  });
}

static void skipTheGuide(Child& child) {
  child.answer(true);
  child.choices();
}

TEST(T33L2, AsksForAFullHourAndThenForAHalf) {
  GamePlayer play("T33L2");
  Child child(play);
  skipTheGuide(child);
  for (const char* minutes : {"00", "30"}) {
    child.choices();
    EXPECT_EQ(child.text(child.node("timeText")).substr(3), minutes);
    child.answer(true);
  }
}

TEST(T33L2, ExplainsTheClockFirstInWholeSentences) {
  GamePlayer play("T33L2");
  play.run(4.2);
  for (const char* number : {"1", "2", "3", "4"}) {
    const std::string clip = std::string("PrimaryIntroduceT33L2_") + number;
    ASSERT_TRUE(play.until(10, [&] { return Sound::playing(clip); }));
    // Shortly before its end the line must still be heard; a next line that came too early would
    // have cut it off.
    play.run(Sound::length(clip) - 0.4);
    EXPECT_TRUE(Sound::playing(clip)) << clip << " is cut off";
  }
  EXPECT_FALSE(play.heard("PrimaryIntroduceT33L2_5"));
  EXPECT_TRUE(play.until(15, [&] { return !play.see("SkipBtn"); }));
  EXPECT_NEAR(Time::now, 4 + 39.1, 0.5);
}

TEST(T33L2, KeepsFocusAndVoiceOverAPause) {
  GamePlayer play("T33L2");
  Child child(play);
  skipTheGuide(child);
  play.press(Key::Right);
  const Ref<Node> focus = Input::focus;
  play.game->SetPause(true);
  // Focus is taken away during the pause, to show that going on restores it.
  Input::focus = {};
  play.run(20);
  EXPECT_FALSE(Sound::playing("PrimaryIntroduceT33L2_5"));
  play.game->SetPause(false);
  play.run(0.2);
  EXPECT_TRUE(Sound::playing("PrimaryIntroduceT33L2_5"));
  EXPECT_EQ(Input::focus, focus);
}

}  // namespace app

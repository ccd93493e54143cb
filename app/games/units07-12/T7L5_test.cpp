#include "app/gameshell/Child.h"
#include "engine/anim.h"

namespace app {

PLAYER(T7L5) {
  child.pick([&](Node& gear) {
    return bool(gear.find(child.reads("乒乓球") ? "ping-pong" : child.reads("篮球") ? "basketball" : "badminton"));
  });
}

TEST(T7L5, HintsFifteenSecondsAfterTheStageBeganOrAfterAMiss) {
  GamePlayer play("T7L5");
  Child child(play);
  const auto timeOfHint = [&](long number) {
    EXPECT_TRUE(play.until(30, [&] { return std::ranges::count(play.sounds, "soundtips") == number; }));
    return play.game->timerCount;
  };
  EXPECT_NEAR(timeOfHint(1), 15, 0.3);
  child.answer(false);
  const float reopened = play.game->timerCount + 0.3f + 0.5f;
  EXPECT_NEAR(timeOfHint(2) - reopened, 15, 0.3);
}

TEST(T7L5, TheBallFliesToTheFriendWhoThenPlaysIt) {
  GamePlayer play("T7L5", {.pkIndex = 2});
  Child child(play);
  child.answer(true);
  ASSERT_TRUE(play.until(3, [&] { return play.heard("T7L5Lanqiu"); }));
  EXPECT_EQ(child.node("lanqiu").position, (Vec{-55, -112}));
  play.run(0.4);
  EXPECT_FALSE(child.node("lanqiu").active());
  EXPECT_EQ(child.node("content_stage2").child("mimile_spine").anim().current(), "toulan");
}

}  // namespace app

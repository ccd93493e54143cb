#include "app/gameshell/Child.h"

namespace app {

PLAYER(T2L3) {
  child.pick([&](Node& plate) {
    Node& balance = plate.parent()->child("balance");
    const bool leftSinks = balance.child("pan_1").position.y < balance.child("pan_2").position.y;
    const Node& heavier = balance.child(leftSinks ? "pan_1/fruit" : "pan_2/fruit");
    return (child.picture(plate) == child.picture(heavier)) == child.reads("更重");
  });
}

TEST(T2L3, TakesAFingerOnTheScales) {
  GamePlayer play("T2L3");
  Child child(play);
  child.choices();
  ASSERT_TRUE(play.tap(child.reads("更重") ? "pan_2/fruit" : "pan_1/fruit"));
  play.run(0.1);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T2L3, ShowsTheAnswerEveryEightSeconds) {
  GamePlayer play("T2L3");
  Child(play).choices();
  play.run(7.3);
  EXPECT_FALSE(play.heard("soundtips"));
  play.run(8.4);
  EXPECT_EQ(std::ranges::count(play.sounds, "soundtips"), 2);
}

}  // namespace app

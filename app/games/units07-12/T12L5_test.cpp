/*
 * Plays the parachute game by waiting for the marker to reach a chosen distance from the middle
 * and then pressing the key.
 */
#include "app/gameshell/Child.h"

namespace app {

// Left and right count alike; nearest is included, farthest is not.
static void pressAt(Child& child, float nearest, float farthest) {  // from the middle
  child.waitUntil([&] {
    const float away = std::abs(child.node("triangle").position.x);
    return child.node("jumpbtn").running() && away >= nearest && away < farthest;
  });
  child.press(child.node("jumpbtn"));
}

PLAYER(T12L5) {
  child.choices();
  if (child.rightly()) pressAt(child, 0, 20);
  else pressAt(child, 250, 490);
}

TEST(T12L5, TakesThePressInTheYellowButNotBeyond) {
  static constexpr float inner[] = {71, 55, 40}, outer[] = {142, 113, 80};
  GamePlayer play("T12L5");
  Child child(play);
  for (int level = 0; level < 3; ++level) {
    // On the first level a press from 162 up to 192 must fail, and one from 71 up to 122 must
    // succeed.
    pressAt(child, outer[level] + 20, outer[level] + 50);
    play.run(2);
    EXPECT_EQ(play.game->errorCount, level + 1);
    pressAt(child, inner[level], outer[level] - 20);
    play.run(3);
    EXPECT_EQ(play.game->currectCount, level + 1);
  }
}

TEST(T12L5, KeepsTheRemoteOnItsButton) {
  GamePlayer play("T12L5");
  Child(play).choices();
  play.press(Key::Up);
  EXPECT_EQ(Input::focus, play.see("jumpbtn"));
}

}  // namespace app

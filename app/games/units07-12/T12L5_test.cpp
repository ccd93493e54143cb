#include <cmath>

#include "app/gameshell/GamePlayer.h"

namespace app {

// Presses when the marker is about so far from the middle.
static void press(GamePlayer& play, float from, float to, bool withKey = false) {
  const Ref<Node> marker = play.game->node("triangle");
  ASSERT_TRUE(play.until(20, [&] {
    const float away = std::abs(marker->position.x);
    return play.see("跳！") && away > from && away < to;
  })) << play.screen();
  withKey ? play.press(Key::Enter) : void(play.tap("跳！"));
}

TEST(T12L5, IsPlayedToItsEnd) {
  GamePlayer play("T12L5");
  static constexpr float inner[] = {71, 55, 40}, outer[] = {142, 113, 80};
  for (int i = 0; i < 3; ++i) {
    press(play, outer[i] + 10, 490), play.run(2);
    EXPECT_EQ(play.game->errorCount, i + 1);
    EXPECT_TRUE(play.see("tiao" + std::to_string(i + 1)));
    if (i == 1) press(play, inner[i], outer[i] - 20, true);  // still counts
    else press(play, 0, inner[i] - 10);
    play.run(3);
    EXPECT_EQ(play.game->currectCount, i + 1);
  }
  ASSERT_TRUE(play.until(6, [&] { return play.over(); })) << play.screen();
}

TEST(T12L5, StandsStillDuringAPause) {
  GamePlayer play("T12L5");
  play.press(Key::Enter);  // nobody stands in the door yet
  press(play, 300, 400);
  play.run(8);
  ASSERT_TRUE(play.until(8, [&] { return bool(play.see("跳！")); }));
  play.run(0.5);
  const Ref<Node> marker = play.game->node("triangle");
  play.game->SetPause(true);
  const Vec place = marker->position;
  play.run(2);
  play.press(Key::Enter);
  EXPECT_EQ(marker->position, place);
  play.game->SetPause(false);
  play.run(0.5);
  EXPECT_GT(marker->position.x, place.x);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T12L5, IsOneJumpInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T12L5", {.pkIndex = 3});
    isRight ? press(play, 0, 60) : press(play, 100, 400);
    play.run(12);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app

/*
 * Plays the stage through what a child sees: the sum is read off the board and worked out anew,
 * and the soldier with that number is picked. Two tests time the march, with the whole row and
 * with its first soldier fallen.
 */
#include <sstream>

#include "app/gameshell/Child.h"

namespace app {

static int resultOnTheBoard(const Child& child) {
  std::istringstream sum(Child::text(*child.see("sum")));
  int result = 0, operand = 0;
  char sign = 0;
  sum >> result;
  while (sum >> sign >> operand) result += sign == '+' ? operand : -operand;
  return result;
}

PLAYER(T32L1) {
  child.pick([&](Node& soldier) { return child.text(soldier) == std::to_string(resultOnTheBoard(child)); });
}

TEST(T32L1, ASoldierWhoArrivesBeginsTheStageAgainAndCountsNoMiss) {
  GamePlayer play("T32L1");
  Child child(play);
  ASSERT_TRUE(play.until(30, [&] { return play.heard("soundtips"); }));
  EXPECT_NEAR(Time::now, 4.1 + 18, 0.2);
  ASSERT_TRUE(play.until(20, [&] { return bool(play.see("再试一次！")); }));
  EXPECT_NEAR(Time::now, 4.1 + 30 + 2, 0.3);
  EXPECT_EQ(child.choices().size(), 5u);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T32L1, TheRowMarchesOnWhenItsFirstSoldierHasFallen) {
  for (uint64_t seed = 1;; ++seed) {
    ASSERT_LT(seed, 40u);
    GamePlayer play("T32L1", {.pkIndex = 1, .seed = seed});
    Child child(play);
    const Ref<Node> first = child.choices().front();
    if (child.text(*first) != std::to_string(resultOnTheBoard(child))) continue;
    child.answer(true);
    ASSERT_TRUE(play.until(60, [&] { return play.over(); }));
    // Title and start take 4.1 seconds, the next soldier stands 134 behind in a way of 380, and
    // 2.5 covers the strike, the fall and the mark.
    EXPECT_NEAR(Time::now, 4.1 + 30 * (380. + 134) / 380 + 2.5, 0.3);
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
    break;
  }
}

}  // namespace app

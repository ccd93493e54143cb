#include "app/games/units13-18/TrapField_test.h"

namespace app {

PLAYER(T18L3) { chooseTheMissingNumber(child); }

TEST(T18L3, AfterATrapTheSameQuestionWaitsWithTheRunnerAtTheFirstAnswer) {
  GamePlayer play("T18L3");
  Child child(play);
  const auto seen = [&] {
    std::string numbers;
    for (const Ref<Node>& panel : child.choices()) numbers += Child::text(*panel) + " ";
    return numbers + std::to_string(SeenSequence(child).missing);
  };
  const std::string before = seen();
  const Vec start = child.node("player").position;
  child.answer(false);
  EXPECT_EQ(seen(), before);
  EXPECT_EQ(child.node("player").position, start);
  child.answer(true);
  seen();
  EXPECT_EQ(std::abs(SeenSequence(child).step), 3);
}

}  // namespace app

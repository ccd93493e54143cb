/*
 * Steers the game with the shared helper, then checks two things: that drawn sums and the wrong
 * answers beside them keep to their limits, and that a battle with one wrong answer can still be
 * won.
 */
#include "app/games/common/Sums.h"
#include "app/games/units19-24/CarSumGame_test.h"
#include "engine/random.h"

namespace app {

PLAYER(T20L5) { steerIntoAnswer(child); }

TEST(T20L5, DrawsTrueSumsWithinTheirRangesAndWrongAnswersBesideThem) {
  Random::seed(1);
  for (const Sum::Range range : {Sum::Range{1, 6, 6}, {5, 10, 9}, {9, 20, 10}, {40, 99, 50}}) {
    for (int i = 0; i < 500; ++i) {
      const Sum sum = Sum::Draw(range);
      ASSERT_EQ(valueOfSum(sum.Written()), sum.answer) << sum.Written();
      for (const int number : sum.number) ASSERT_TRUE(number >= 0 && number <= range.numberMax) << sum.Written();
      const std::vector<int> offered = answersBeside(sum.answer, 3, range.answerMax);
      // A set drops duplicates, so three entries mean three different numbers.
      ASSERT_EQ(std::set(offered.begin(), offered.end()).size(), 3u);
      ASSERT_EQ(std::ranges::count(offered, sum.answer), 1);
      // For an answer of 0 this leaves just 0, 1 and 2.
      for (const int number : offered) ASSERT_TRUE(number >= 0 && std::abs(number - sum.answer) <= 2);
    }
  }
}

TEST(T20L5, ABattleOutlivesOneWrongBox) {
  GamePlayer play("T20L5", {.pkIndex = 3});
  Child child(play);
  while (!play.over()) child.answer(play.game->errorCount > 0);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
  EXPECT_EQ(play.game->currectCount, 3);
}

}  // namespace app

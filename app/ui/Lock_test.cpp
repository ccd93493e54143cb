/*
 * Draws a thousand questions of each type and checks the result, the four digits and the range of
 * results.
 */
#include "app/ui/Lock.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <set>

#include "engine/random.h"

namespace app {

TEST(Lock, EveryQuestionCanBeAnsweredWithItsFourDigits) {
  Random::seed(3);
  for (const LockType type : {LockType::Addtion, LockType::Multiplication}) {
    std::set<int> results;
    for (int i = 0; i < 1000; ++i) {
      const LockQuestion question = LockQuestion::Draw(type);
      int first = 0, second = 0;
      // The sign is skipped without being counted, so 2 means that both numbers were read.
      ASSERT_EQ(std::sscanf(question.text.c_str(), "%d %*s %d", &first, &second), 2);
      ASSERT_EQ(question.result, type == LockType::Addtion ? first + second : first * second) << question.text;
      const std::set<int> digits(question.digits.begin(), question.digits.end());
      ASSERT_EQ(digits.size(), 4u) << question.text;
      for (const char digit : std::to_string(question.result)) ASSERT_TRUE(digits.count(digit - '0')) << question.text;
      results.insert(question.result);
    }
    // The set is sorted, so its ends are the extremes: 2 X 5 = 10 and 8 X 9 = 72.
    EXPECT_EQ(*results.begin(), type == LockType::Addtion ? 5 : 10);
    EXPECT_EQ(*results.rbegin(), type == LockType::Addtion ? 14 : 72);
  }
}

}  // namespace app

// Small things that many games need: numbers beside a right one, numbers in words, times. What is drawn at random
// otherwise, waits or moves, is in the engine: Random, after(), every(), tween().
#pragma once
#include <string>
#include <vector>

#include "engine/tween.h"

namespace app {
using namespace eng;

struct MyUtil {
  // `num` numbers of min to max - 1 without `exclude`; then that one too, when asked for. All in random order.
  static std::vector<int> GetRandomNum(int exclude, int num, int min, int max, bool containExclude = true);
  static int GetRandom(int min, int max, int exclude) { return GetRandomNum(exclude, 1, min, max, false).at(0); }

  // The right answer and others near it, each at most `offset` from the next, in random order. isRange10: none above a
  // right one of 8 or more, when there is room below it.
  static std::vector<int> GetRandomAnswer(int correctAnswer, int offset, int answerCount, bool isRange10 = false);

  static std::string GetChineseNum(int value);           // 1 to 31; 0 is the Sunday of "周日"
  static int GetNumFromChinese(std::string_view value);  // "零", "日", "一" to "九"
  static std::string GetTimeDes(double seconds);         // 05:07, from an hour on 1:02:03
  static std::string GetTimeText(double seconds);        // 05:07, whatever the hour

  // Both end with the component that asks.
  static Routine Blink(Component& by, Ref<Node> go, double time, int count);  // shown and hidden, each for that time
  static Tween ValueLerp(Component& by, Ref<Node> text, int targetValue, double time = 1);  // counts up or down to it
};

}  // namespace app

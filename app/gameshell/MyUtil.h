// Small things that many games need: numbers beside a right one, numbers in words, times. What is drawn at random
// otherwise, waits or moves, is in the engine: Random, after(), tween().
#pragma once
#include <string>
#include <vector>

namespace app {

struct MyUtil {
  // `num` numbers of min to max - 1 without `exclude`; then that one too, when asked for. All in random order.
  static std::vector<int> GetRandomNum(int exclude, int num, int min, int max, bool containExclude = true);
  static int GetRandom(int min, int max, int exclude) { return GetRandomNum(exclude, 1, min, max, false).at(0); }

  static std::string GetChineseNum(int value);           // 1 to 31; 0 is the Sunday of "周日"
  static int GetNumFromChinese(std::string_view value);  // "零", "日", "一" to "九"
  static std::string GetTimeDes(double seconds);         // 05:07, from an hour on 1:02:03
};

}  // namespace app

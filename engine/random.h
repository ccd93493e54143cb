// The one source of chance. A test seeds it and gets the same game every time.
#pragma once
#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace eng {

struct Random {
  static void seed(uint64_t seed);
  // For what may be played again: chance goes on from the seed that comes back, the one just set or else a new one.
  static uint64_t begin();
  static int between(int first, int last);  // both included; `first` when there is none above it
  static float real(double least, double most);
  static std::vector<int> distinct(int count, int first, int last);
  template <class T> static T& pick(std::vector<T>& from) { return from.at(size_t(between(0, int(from.size()) - 1))); }
  template <class T> static void shuffle(std::vector<T>& list) {
    for (size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[size_t(between(0, int(i) - 1))]);
  }
  // Less evenly: the first thing trades places with any, once for each there is. Many stay where they were.
  template <class T> static void mix(std::vector<T>& list) {
    for (size_t times = list.size(); times > 0; --times) std::swap(list.front(), pick(list));
  }
  static std::vector<int> mixed(int count);  // 0 to count - 1 in such an order
};

}  // namespace eng

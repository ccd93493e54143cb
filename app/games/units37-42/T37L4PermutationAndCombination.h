// All ways to choose from a list, and to order it. Absent: the list is too short for that.
#pragma once
#include <optional>
#include <utility>
#include <vector>

namespace app {

template <class T> class T37L4PermutationAndCombination {
 public:
  using Array = std::vector<T>;
  using List = std::vector<Array>;

  // Each in the list's order; the last ones first.
  static std::optional<List> GetCombination(const Array& t, size_t n) {
    if (t.size() < n) return {};
    List all;
    Array picked(n);
    Pick(t, t.size(), n, picked, all);
    return all;
  }

  static std::optional<List> GetPermutation(const Array& t, size_t n) {
    const std::optional<List> combinations = GetCombination(t, n);
    if (!combinations) return {};
    List all;
    for (Array one : *combinations) Order(one, 0, int(n) - 1, all);
    return all;
  }
  static List GetPermutation(const Array& t) { return *GetPermutation(t, 0, int(t.size()) - 1); }
  static std::optional<List> GetPermutation(Array t, int startIndex, int endIndex) {  // the others stay in place
    if (startIndex < 0 || endIndex >= int(t.size())) return {};
    List all;
    Order(t, startIndex, endIndex, all);
    return all;
  }

 private:
  static void Pick(const Array& t, size_t count, size_t m, Array& picked, List& all) {
    if (m == 0) return all.push_back(picked);
    for (size_t i = count; i >= m; --i) {
      picked[m - 1] = t[i - 1];
      Pick(t, i - 1, m - 1, picked, all);
    }
  }
  static void Order(Array& t, int from, int last, List& all) {
    if (from == last) return all.push_back(t);
    for (int i = from; i <= last; ++i) {
      std::swap(t[size_t(from)], t[size_t(i)]);
      Order(t, from + 1, last, all);
      std::swap(t[size_t(from)], t[size_t(i)]);
    }
  }
};

}  // namespace app

// Two questions to any list.
#pragma once
#include <algorithm>
#include <iterator>

namespace eng {

// The first place of that one, from 0; the list's size when it is not there.
int indexIn(const auto& list, const auto& one) {
  return int(std::distance(std::begin(list), std::find(std::begin(list), std::end(list), one)));
}
bool isAmong(const auto& list, const auto& one) { return indexIn(list, one) < std::ssize(list); }

}  // namespace eng

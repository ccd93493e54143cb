// A player who works out the missing number from the three that are shown.
#pragma once
#include "app/gameshell/Child.h"

namespace app {

struct SeenSequence {
  int first = 0, step = 0, missing = 0;

  explicit SeenSequence(Child& child) {
    std::vector<std::pair<int, int>> shown;  // place and number
    int place = 0, gap = 0;
    for (const Node* panel : child.node("questionPanels").children()) {
      if (Child::text(*panel) == "?") gap = place;
      else shown.emplace_back(place, std::stoi(Child::text(*panel)));
      ++place;
    }
    step = (shown.at(2).second - shown[0].second) / (shown[2].first - shown[0].first);
    first = shown[0].second - step * shown[0].first;
    missing = first + step * gap;
  }
};

inline void chooseTheMissingNumber(Child& child) {
  child.pick([&](Node& panel) { return Child::text(panel) == std::to_string(SeenSequence(child).missing); });
}

}  // namespace app

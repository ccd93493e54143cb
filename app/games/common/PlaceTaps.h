// Taps on any place of a picture. An early one counts when the search opens; who taps the same place again while it is
// being judged means the same.
#pragma once
#include <cmath>

#include "app/gameshell/Early.h"
#include "engine/geometry.h"

namespace app {

class PlaceTaps {
 public:
  explicit PlaceTaps(const Component& game) : early(game) {}
  void Tap(Vec place, bool isOpen) {
    constexpr float nearBy = 45;
    const bool isBeingJudged = !isOpen || Time::realNow - takenAt < judgement;
    const bool isSame = isBeingJudged && distanceBetween(place, taken) < nearBy;
    if (!Input::isSlip(false) && !isSame) early.Keep(place);
  }
  std::optional<Vec> Take() {
    const std::optional<Vec> place = early.Take();
    if (!place) return {};
    taken = *place;
    takenAt = Time::realNow;
    return place;
  }

 private:
  static constexpr double judgement = 2;  // seconds

  Early<Vec> early;
  Vec taken{HUGE_VALF, 0};
  double takenAt = -judgement;
};

}  // namespace app

// Taps on any place of a picture. An early one counts when the search opens; who taps the same place again while it is
// being judged means the same.
#pragma once
#include <cmath>

#include "app/gameshell/Early.h"
#include "engine/geometry.h"

namespace app {

struct TappedPlace {
  Vec place{HUGE_VALF, 0};
  bool operator==(const TappedPlace& other) const {
    constexpr float nearBy = 45;
    return distanceBetween(place, other.place) < nearBy;
  }
};

class PlaceTaps : Early<TappedPlace> {
 public:
  explicit PlaceTaps(const Component& game) : Early(game), game(game) {}
  using Early::keepsOrder;

  void Tap(Vec place, bool isOpen) {
    using enum StandingQuestion::Spot;
    const TappedPlace tapped{place};
    const bool isBeingJudged = !isOpen || Time::realNow - takenAt < PressTime::judging;
    if (Input::isSlip(false)) return;
    if (!questionOf(game).IsSameAnswer(game.node(), tapped == taken ? Taken : Elsewhere, isBeingJudged)) Keep(tapped);
  }
  std::optional<Vec> Take() {
    const std::optional<TappedPlace> tapped = Early::Take();
    if (!tapped) return {};
    taken = *tapped;
    takenAt = Time::realNow;
    return taken.place;
  }

 private:
  const Component& game;
  TappedPlace taken;
  double takenAt = -HUGE_VAL;
};

}  // namespace app

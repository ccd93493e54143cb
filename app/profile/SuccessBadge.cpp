/*
 * Show grows the badge, lets it stand and shrinks it, with both stages in one tween so that Hide
 * can stop either and a repeated Show starts afresh.
 */
#include "app/profile/SuccessBadge.h"

namespace app {

void SuccessBadge::Show() {
  constexpr double growing = 0.4, staying = 0.5, shrinking = 0.2;
  Hide();
  successTweener = tween(node(), growing).scaleTo(1).ease(Ease::OutBack).then([this] {
    successTweener = tween(node(), shrinking).scaleTo(0).ease(Ease::Linear).delay(staying);
  });
}

void SuccessBadge::Hide() {
  successTweener.stop();
  node().scale = {};
}

COMPONENT(SuccessBadge)

}  // namespace app

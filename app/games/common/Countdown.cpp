/*
 * Start sets the time and the handler, update takes off each frame's delta while the game is
 * playing, and at zero the handler is called.
 */
#include "app/games/common/Countdown.h"

#include <algorithm>
#include <cmath>

#include "app/core/StringHelper.h"

namespace app {

void Countdown::Start(double seconds, Handler<> whenOver) {
  over = std::move(whenOver);
  runs = true;
  secondsLeft = 0;
  Add(seconds);
}

void Countdown::Add(double seconds) {
  secondsLeft = std::max(0., secondsLeft + seconds);
  // With 89.5 seconds left the label shows "01:29", or "90" without minutes.
  const int whole = int(minutes ? secondsLeft : std::ceil(secondsLeft));
  setText(node("Text"), minutes ? StringHelper::TwoDigits(whole / 60) + ":" + StringHelper::TwoDigits(whole % 60)
                                : std::to_string(whole));
}

void Countdown::update() {
  if (!runs || !game().IsPlaying()) return;
  Add(-Time::delta);
  if (secondsLeft > 0) return;
  // Stopped first, so that the next frame does not call the handler again.
  Stop();
  over();
}

COMPONENT(Countdown)

}  // namespace app

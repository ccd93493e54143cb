#include "app/core/STimeStateTracker.h"

#include <algorithm>
#include <stdexcept>

namespace app {

STimeStateTracker::Token STimeStateTracker::DelayDo(Handler<> onTimeOut, double maxTime) {
  if (maxTime < 0) throw std::invalid_argument("Must be non-negative: startTime");
  states.push_back({++currentID, maxTime, isPaused, std::move(onTimeOut)});
  return currentID;
}
void STimeStateTracker::StopState(Token token) {
  if (std::erase_if(states, [=](const State& state) { return state.token == token; }) == 0)
    throw std::logic_error("The token was not obtain by this tracker or already has been stopped.");
}
void STimeStateTracker::SetPaused(bool paused) {
  isPaused = paused;
  for (State& state : states) state.paused = paused;
}
void STimeStateTracker::SetPaused(Token token, bool paused) {
  for (State& state : states)
    if (state.token == token) state.paused = paused;
}

void STimeStateTracker::Update(double deltaTime) {
  const Token last = currentID;  // what a time-out starts counts from the next update on
  for (Token token = -1;;) {
    const auto next = std::find_if(states.begin(), states.end(), [=](const State& s) { return s.token > token; });
    if (next == states.end() || next->token > last) return;
    token = next->token;
    if (next->paused || (next->time -= deltaTime) > 1e-9) continue;
    const Handler<> onTimeOut = std::move(next->onTimeOut);
    states.erase(next);
    onTimeOut();
  }
}

}  // namespace app

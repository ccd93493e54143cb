/*
 * Runs delays that advance only by the time given to Update. DelayDo files a state under a rising
 * token, and the state ends by StopState, by StopAllState or by its own time-out, which goes
 * through StopState as well. The active and inactive signals mark the list's change from and to
 * empty.
 */
#include "app/core/STimeStateTracker.h"

#include <algorithm>

namespace app {

STimeStateTracker::Token STimeStateTracker::DelayDo(Handler<> onTimeOut, double maxTime) {
  Clock clock(maxTime);
  clock.IsPaused = isPaused;
  // The signal goes out before the state is stored, so a listener still sees IsActive() false.
  if (!IsActive()) OnStateActive();
  states.push_back({++currentID, std::move(clock), std::move(onTimeOut)});
  return currentID;
}
void STimeStateTracker::StopState(Token token) {
  if (std::erase_if(states, [=](const State& state) { return state.token == token; }) == 0)
    throw std::logic_error("The token was not obtain by this tracker or already has been stopped.");
  if (!IsActive()) OnStateInactive();
}
void STimeStateTracker::StopAllState() {
  if (!IsActive()) return;
  // The handlers go with their states and are not called.
  states.clear();
  OnStateInactive();
}
void STimeStateTracker::SetPaused(bool paused) {
  isPaused = paused;
  for (State& state : states) state.clock.IsPaused = paused;
}
void STimeStateTracker::SetPaused(Token token, bool paused) {
  for (State& state : states)
    if (state.token == token) state.clock.IsPaused = paused;
}
std::vector<STimeStateTracker::Token> STimeStateTracker::ActiveTokens() const {
  std::vector<Token> tokens;
  for (const State& state : states) tokens.push_back(state.token);
  return tokens;
}

void STimeStateTracker::Update(double deltaTime) {
  const Token last = currentID;  // what a time-out starts counts from the next update on
  for (Token token = -1;;) {
    // Searched anew by token each round, since a handler may start or stop states and so
    // invalidate iterators. If 3 and 5 run and the time-out of 3 starts 6, last is 5 and 6 waits.
    const auto next = std::find_if(states.begin(), states.end(), [=](const State& s) { return s.token > token; });
    if (next == states.end() || next->token > last) return;
    token = next->token;
    next->clock.Update(deltaTime);
    if (!next->clock.IsDone()) continue;
    // Copied first, because StopState destroys the state that holds the handler.
    const Handler<> onTimeOut = next->onTimeOut;
    StopState(token);
    onTimeOut();
  }
}

}  // namespace app

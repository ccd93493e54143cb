// States that somebody is in, each for as long as its token is not given back: plain ones with data of their own, the
// same with a clock each, and delays. The clocks advance only when the owner, such as a game, feeds them time. Promised
// to others: nothing in the app itself uses this.
#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "app/core/Clock.h"

namespace app {

template <class T> struct IStateToken {
  const T State;  // what was given at the start
};

template <class T> class StateTracker {
 public:
  using Token = std::shared_ptr<const IStateToken<T>>;
  Signal<> OnStateActive, OnStateInactive;  // the first one starts; the last one has ended
  bool IsActive() const { return !activeTokens.empty(); }
  const std::vector<Token>& ActiveTokens() const { return activeTokens; }  // in the order of starting

  Token StartState(T stateData) {
    if (!IsActive()) OnStateActive();
    return activeTokens.emplace_back(new IStateToken<T>{std::move(stateData)});
  }
  void StopState(Token token) {  // a copy: it may be one of ActiveTokens()
    if (!std::erase(activeTokens, token)) throw std::logic_error("The given token is not active");
    if (!IsActive()) OnStateInactive();
  }

 private:
  std::vector<Token> activeTokens;
};

template <class T> class TimedStateTracker : StateTracker<T> {
  using States = StateTracker<T>;

 public:
  using States::ActiveTokens;
  using States::IsActive;
  using States::OnStateActive;
  using States::OnStateInactive;
  using typename States::Token;

  // Times out in the first Update after which the time fed since now reaches maxTime; never within this call.
  Token StartState(T stateData, double maxTime, Handler<> onTimeOut = {}) {
    Clock clock(maxTime);
    clock.IsPaused = IsPaused;
    const Token token = States::StartState(std::move(stateData));
    clocks.push_back({token, std::move(clock), std::move(onTimeOut)});
    return token;
  }
  void StopState(Token token) {
    if (!std::erase_if(clocks, [&](const State& state) { return state.token == token; }))
      throw std::logic_error("The token was not obtain by this tracker or already has been stopped.");
    States::StopState(token);
  }
  void StopAllState() {
    while (!clocks.empty()) StopState(clocks.back().token);
  }
  void Update(double deltaTime) {
    for (const Token& token : std::vector(ActiveTokens())) {  // what a time-out starts counts from the next update on
      State* const state = Find(token);
      if (state) state->clock.Update(deltaTime);
      if (!state || !state->clock.IsDone()) continue;
      const Handler<> onTimeOut = state->onTimeOut;
      StopState(token);
      onTimeOut();
    }
  }

  bool IsPaused = false;
  void Pause() { SetPaused(true); }
  void Unpause() { SetPaused(false); }
  void Pause(const Token& token) { SetPaused(token, true); }
  void Unpause(const Token& token) { SetPaused(token, false); }

 private:
  struct State {
    Token token;
    Clock clock;
    Handler<> onTimeOut;
  };
  State* Find(const Token& token) {
    const auto found = std::ranges::find(clocks, token, &State::token);
    return found == clocks.end() ? nullptr : &*found;
  }
  void SetPaused(bool paused) {
    IsPaused = paused;
    for (State& state : clocks) state.clock.IsPaused = paused;
  }
  void SetPaused(const Token& token, bool paused) {
    if (State* const state = Find(token)) state->clock.IsPaused = paused;
  }
  std::vector<State> clocks;
};

class STimeStateTracker : public TimedStateTracker<int> {
 public:
  Token DelayDo(Handler<> onTimeOut, double maxTime) {
    return TimedStateTracker::StartState(++currentID, maxTime, std::move(onTimeOut));
  }
  Token StartState(Handler<> onTimeOut, double maxTime) { return DelayDo(std::move(onTimeOut), maxTime); }

 private:
  int currentID = -1;
};

}  // namespace app

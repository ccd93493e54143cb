// Delays that a game owns: they advance only when the game feeds them time, and vanish when it says so.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <vector>

#include "app/core/Clock.h"

namespace app {

class STimeStateTracker {
 public:
  using Token = int;                        // 0, 1, 2 ... in the order of starting
  Signal<> OnStateActive, OnStateInactive;  // the first one starts; the last one has fired or was stopped
  // Fires in the first Update after which the time fed since now reaches maxTime; never within this call.
  Token DelayDo(Handler<> onTimeOut, double maxTime);
  Token StartState(Handler<> onTimeOut, double maxTime) { return DelayDo(std::move(onTimeOut), maxTime); }
  void StopState(Token token);  // throws when it has fired or was stopped already
  void StopAllState();
  void Pause() { SetPaused(true); }
  void Unpause() { SetPaused(false); }
  void Pause(Token token) { SetPaused(token, true); }
  void Unpause(Token token) { SetPaused(token, false); }
  void Update(double deltaTime);
  bool IsActive() const { return !states.empty(); }
  std::vector<Token> ActiveTokens() const;

 private:
  struct State {
    Token token;
    Clock clock;
    Handler<> onTimeOut;
  };
  void SetPaused(bool paused);
  void SetPaused(Token token, bool paused);
  std::vector<State> states;
  int currentID = -1;
  bool isPaused = false;
};

}  // namespace app

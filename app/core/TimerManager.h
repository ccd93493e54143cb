// Delayed and repeated calls, in milliseconds of game time or in frames. A callback is also the key by which its
// timers are cleared: {this, &Panel::Tick}.
#pragma once
#include "app/core/Vexo.h"

namespace app {

class TimerManager : public VexoManager {
 public:
  // A delay below 1 calls at once and only once.
  void doOnce(int delay, Handler<> method) { Add(delay, std::move(method), false, false); }
  void doLoop(int delay, Handler<> method) { Add(delay, std::move(method), true, false); }
  void doFrameOnce(int frames, Handler<> method) { Add(frames, std::move(method), false, true); }
  void doFrameLoop(int frames, Handler<> method) { Add(frames, std::move(method), true, true); }
  void clearTimer(const Handler<>& method);

  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  struct TimerHandler {
    Handler<> method;  // empty: cleared, and gone after the pass
    int delay;
    bool repeat, userFrame;
    int64_t exeTime;
  };
  void Add(int delay, Handler<> method, bool repeat, bool userFrame);
  int64_t Now(bool userFrame) const;
  std::vector<TimerHandler> m_Handlers;
  int64_t m_CurrFrame = 0;
};

}  // namespace app

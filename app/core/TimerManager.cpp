#include "app/core/TimerManager.h"

#include "engine/clock.h"
#include "engine/guard.h"

namespace app {

int64_t TimerManager::Now(bool userFrame) const {
  // Frames add up to a hair less than the second they make.
  return userFrame ? m_CurrFrame : int64_t(Time::now * 1000 + 1e-3);
}
void TimerManager::Add(int delay, Handler<> method, bool repeat, bool userFrame) {
  if (delay < 1) return method();
  if (method) m_Handlers.push_back({std::move(method), delay, repeat, userFrame, Now(userFrame) + delay});
}
void TimerManager::clearTimer(const Handler<>& method) {
  const Handler<> key = method;  // it may be the entry's own
  for (TimerHandler& timer : m_Handlers)
    if (timer.method == key) timer.method = {};
}

void TimerManager::OnUpdate(float, float) {
  ++m_CurrFrame;
  for (size_t i = 0; i < m_Handlers.size(); ++i) {  // a callback may add and clear timers
    while (m_Handlers[i].method && m_Handlers[i].exeTime <= Now(m_Handlers[i].userFrame)) {
      const Handler<> method = m_Handlers[i].method;
      m_Handlers[i].exeTime += m_Handlers[i].delay;
      if (!m_Handlers[i].repeat) clearTimer(method);
      guarded(this, "timer", method);
    }
  }
  std::erase_if(m_Handlers, [](const TimerHandler& timer) { return !timer.method; });
}

}  // namespace app

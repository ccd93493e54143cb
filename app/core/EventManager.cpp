#include "app/core/EventManager.h"

#include <algorithm>

#include "engine/guard.h"

namespace app {

static bool has(const std::vector<GameEventHandler>& handlers, const GameEventHandler& handler) {
  return std::find(handlers.begin(), handlers.end(), handler) != handlers.end();
}
int EventManager::NextId() {
  static int last = 1000;  // beyond the numbers of EventId
  return ++last;
}

void EventManager::Subscribe(int id, GameEventHandler handler) {
  if (!handler) throw VexoException("Event handler is invalid.");
  std::vector<GameEventHandler>& handlers = m_EventHandlers[id];
  if (has(handlers, handler)) throw VexoException("Event '" + std::to_string(id) + "' not allow duplicate handler.");
  handlers.push_back(std::move(handler));
}
void EventManager::Unsubscribe(int id, const GameEventHandler& handler) {
  if (!handler) throw VexoException("Event handler is invalid.");
  const auto found = m_EventHandlers.find(id);
  if (found == m_EventHandlers.end())
    throw VexoException("Event '" + std::to_string(id) + "' not exists specified handler.");
  std::erase(found->second, handler);
}
void EventManager::Fire(int id, std::shared_ptr<const GameEventArgs> args) {
  std::lock_guard guard(m_Lock);
  m_Events.push_back({id, std::move(args)});
}

void EventManager::Deliver(const Event& event) {
  const auto found = m_EventHandlers.find(event.id);
  if (found == m_EventHandlers.end()) return;
  for (const GameEventHandler& handler : std::vector(found->second))
    if (has(m_EventHandlers[event.id], handler)) guarded(this, "event", [&] { handler(*event.args); });
}
void EventManager::OnUpdate(float, float) {
  for (;;) {  // what handlers fire is delivered in the same pass
    std::vector<Event> events;
    {
      std::lock_guard guard(m_Lock);
      events.swap(m_Events);
    }
    if (events.empty()) return;
    for (const Event& event : events) Deliver(event);
  }
}

}  // namespace app

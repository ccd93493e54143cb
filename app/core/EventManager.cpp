/*
 * Keeps handlers by event number and delivers events either at once or from a queue. Fire puts an
 * event into the queue under the lock; OnUpdate takes the queue out and passes each event to
 * FireNow, which calls the handlers. The lock covers the queue alone, so subscribing and FireNow
 * belong on the main thread.
 */
#include "app/core/EventManager.h"

#include <algorithm>

#include "engine/guard.h"
#include "engine/lists.h"

namespace app {

// IdOf keeps the result in a static for each type of arguments, so a type has one number for the
// whole run, the first being 1001. The numbers depend on the order of first use and are not fit
// for storing.
int EventManager::NextId() {
  static int last = 1000;  // beyond the numbers of EventId
  return ++last;
}

void EventManager::Subscribe(int id, GameEventHandler handler) {
  if (!handler) throw VexoException("Event handler is invalid.");
  std::vector<GameEventHandler>& handlers = m_EventHandlers[id];
  if (isAmong(handlers, handler))
    throw VexoException("Event '" + std::to_string(id) + "' not allow duplicate handler.");
  handlers.push_back(std::move(handler));
}
void EventManager::Unsubscribe(int id, const GameEventHandler& handler) {
  if (!handler) throw VexoException("Event handler is invalid.");
  const auto found = m_EventHandlers.find(id);
  // Throws only for an event that nobody has ever subscribed to. For a known one, a handler that
  // is not in the list is passed over. The list stays even when it becomes empty, and such an
  // event no longer reaches the default handler.
  if (found == m_EventHandlers.end())
    throw VexoException("Event '" + std::to_string(id) + "' not exists specified handler.");
  std::erase(found->second, handler);
}
void EventManager::Fire(int id, std::shared_ptr<const GameEventArgs> args) {
  std::unique_ptr<Event> event = ReferencePool::Acquire<Event>();
  event->id = id;
  event->args = std::move(args);
  std::lock_guard guard(m_Lock);
  m_Events.push_back(std::move(event));
}

bool EventManager::Check(int id, const GameEventHandler& handler) const {
  const auto found = m_EventHandlers.find(id);
  return found != m_EventHandlers.end() && isAmong(found->second, handler);
}
int EventManager::Count(int id) const {
  const auto found = m_EventHandlers.find(id);
  return found == m_EventHandlers.end() ? 0 : int(found->second.size());
}

int EventManager::EventCount() const {
  std::lock_guard guard(m_Lock);
  return int(m_Events.size());
}

void EventManager::FireNow(int id, const GameEventArgs& args) {
  std::vector<GameEventHandler> told;
  const auto found = m_EventHandlers.find(id);
  if (found == m_EventHandlers.end()) return guarded(this, "event", [&] { m_DefaultHandler(args); });
  for (const std::vector<GameEventHandler>& handlers = found->second;;) {  // which may change while they are told
    // Searches from the beginning after each call, since a handler may change the list and make
    // iterators invalid. With A and B subscribed, B is skipped if A unsubscribes it, and a C that
    // A adds is still told.
    const auto next =
        std::find_if(handlers.begin(), handlers.end(), [&](auto& handler) { return !isAmong(told, handler); });
    if (next == handlers.end()) return;
    // A copy, because the handler may unsubscribe itself and so destroy the one in the list while
    // it runs.
    const GameEventHandler handler = told.emplace_back(*next);
    guarded(this, "event", [&] { handler(args); });
  }
}
void EventManager::OnUpdate(float, float) {
  for (;;) {  // what handlers fire is delivered in the same pass
    std::vector<std::unique_ptr<Event>> events;
    {
      // Held for the swap only. A handler that fires takes this lock again, and a std::mutex
      // locked twice by one thread would hang.
      std::lock_guard guard(m_Lock);
      events.swap(m_Events);
    }
    // The pass ends only when a round finds nothing new, so handlers that fire each other's events
    // must stop at some point.
    if (events.empty()) return;
    for (std::unique_ptr<Event>& event : events) {
      FireNow(event->id, *event->args);
      ReferencePool::Release(std::move(event));
    }
  }
}

}  // namespace app

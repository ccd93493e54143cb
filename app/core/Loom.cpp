/*
 * Hands actions to the main thread through World::post, with DoRoutine timing the delayed ones.
 */
#include "app/core/Loom.h"

#include "app/core/GameRoot.h"

namespace app {

void Loom::QueueOnMainThread(Handler<> action, double time) {
  if (time <= 0) return World::post(std::move(action));
  // The due time is fixed at the call, so waiting for the frame counts towards the delay.
  World::post([action = std::move(action), due = Time::now + time] {
    if (Time::now >= due) return action();
    if (Ref<DoRoutine> host = DoRoutine::Instance()) host->after(seconds(due - Time::now), action);
  });
}

}  // namespace app

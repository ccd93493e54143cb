#include "app/core/Loom.h"

#include "app/core/GameRoot.h"
#include "engine/worker.h"

namespace app {

void Loom::QueueOnMainThread(Handler<> action, double time) {
  if (time <= 0) return World::post(std::move(action));
  World::post([action = std::move(action), due = Time::now + time] {
    if (Ref<DoRoutine> host = DoRoutine::Instance()) host->after(seconds(due - Time::now), action);
  });
}
void Loom::RunAsync(Handler<> action) {
  struct Job final : Worker::Job {
    Handler<> action;
    void run() override { action(); }
    void done() override {}
  };
  Job* job = new Job;
  job->action = std::move(action);
  Worker::start(job);
}

}  // namespace app

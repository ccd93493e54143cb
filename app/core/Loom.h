// The bridge between threads: scene objects are touched on the main thread only.
#pragma once
#include "engine/worker.h"

namespace app {
using namespace eng;

struct Loom {
  // From any thread: runs in the next frame, or that many seconds of game time later.
  static void QueueOnMainThread(Handler<> action, double time = 0);
  // Runs beside the frames. The action may touch no scene object; it reports back through the queue.
  template <class F> static void RunAsync(F action) {
    Worker::run(
        [action = std::move(action)] {
          action();
          return 0;
        },
        [](int) {});
  }
};

}  // namespace app

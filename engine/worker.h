// Work off the main thread. Jobs touch no scene objects and no handlers; what they find out is told by a closure
// that runs on the main thread.
#pragma once
#include "engine/world.h"

namespace eng {

struct Worker {
  struct Job {
    virtual ~Job() = default;
    virtual void run() = 0;   // on a worker thread; what it throws is logged
    virtual void done() = 0;  // afterwards, on the main thread
  };
  static void start(Job* job);  // takes it over
  static int running();         // jobs whose done() is still to come
  static void wait();           // until every job has run; their done() calls come in the next frame
  static void finish();         // waits for all of them; their done() calls are lost

  // Worker::run([text] { return slow(text); }, [this](Result& result) { ... });
  template <class Work, class Then> static void run(Work work, Then then) {
    using Result = decltype(work());
    struct Task final : Job {
      Work work;
      Then then;
      Result result{};
      Task(Work w, Then t) : work(std::move(w)), then(std::move(t)) {}
      void run() override { result = work(); }
      void done() override { then(result); }
    };
    start(new Task(std::move(work), std::move(then)));
  }
};

}  // namespace eng

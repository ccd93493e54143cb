#include "engine/worker.h"

#include <SDL_thread.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/guard.h"

namespace eng {

namespace {

struct Ran {  // on its way back to the main thread
  std::unique_ptr<Worker::Job> job;
  std::exception_ptr thrown;
  long round;
};

struct Pool {
  std::mutex lock;
  std::condition_variable work, idle;
  std::deque<std::unique_ptr<Worker::Job>> waiting;
  std::vector<std::thread> threads;
  size_t busy = 0;
  bool closing = false;

  // Of the main thread alone:
  long round = 0;    // finish() begins a new one; what an older one still has to tell is dropped
  int expected = 0;  // jobs whose done() is to come

  ~Pool() { close(); }

  void start(std::unique_ptr<Worker::Job> job) {
    ++expected;
    std::lock_guard guard(lock);
    waiting.push_back(std::move(job));
    const size_t most = std::clamp(std::thread::hardware_concurrency(), 1u, 8u);
    if (busy + waiting.size() > threads.size() && threads.size() < most)
      threads.emplace_back([this, round = round] { serve(round); });
    work.notify_one();
  }
  void serve(long round) {
    std::unique_lock guard(lock);
    for (;;) {
      work.wait(guard, [this] { return closing || !waiting.empty(); });
      if (waiting.empty()) return SDL_TLSCleanup();  // jobs that decode pictures leave an error text in each thread
      Ran ran{std::move(waiting.front()), nullptr, round};
      waiting.pop_front();
      ++busy;
      guard.unlock();
      try {
        ran.job->run();
      } catch (...) { ran.thrown = std::current_exception(); }
      World::post([this, ran = std::move(ran)]() mutable { tell(ran); });
      guard.lock();
      --busy;
      idle.notify_all();
    }
  }
  void tell(Ran& ran) {
    if (ran.round != round) return;
    --expected;
    if (ran.thrown) guarded(nullptr, "background job", [&] { std::rethrow_exception(ran.thrown); });
    ran.job->done();
  }
  void wait() {
    std::unique_lock guard(lock);
    idle.wait(guard, [this] { return waiting.empty() && busy == 0; });
  }
  void close() {
    {
      std::lock_guard guard(lock);
      closing = true;
      work.notify_all();
    }
    for (std::thread& thread : threads) thread.join();
    threads.clear();
    closing = false;
    expected = 0;
    ++round;
  }
};

Pool& pool() {
  static Pool only;
  return only;
}

}  // namespace

void Worker::start(Job* job) { pool().start(std::unique_ptr<Job>(job)); }
int Worker::running() { return pool().expected; }
void Worker::wait() { pool().wait(); }
void Worker::finish() { pool().close(); }

}  // namespace eng

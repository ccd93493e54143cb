#include "engine/worker.h"

#include <gtest/gtest.h>

#include <atomic>
#include <stdexcept>
#include <thread>

namespace eng {

TEST(Worker, TellsResultsOnTheMainThread) {
  World world;
  const auto here = std::this_thread::get_id();
  std::atomic<int> atWork = 0, most = 0;
  int sum = 0;
  for (int i = 1; i <= 200; ++i)
    Worker::run(
        [&, i] {
          EXPECT_NE(std::this_thread::get_id(), here);
          const int now = ++atWork;
          for (int old = most; old < now && !most.compare_exchange_weak(old, now);) {}
          std::this_thread::yield();
          --atWork;
          return i;
        },
        [&](int& result) {
          EXPECT_EQ(std::this_thread::get_id(), here);
          sum += result;
        });
  EXPECT_EQ(Worker::running(), 200);
  Worker::wait();
  EXPECT_EQ(sum, 0);
  world.frame(0.01);
  EXPECT_EQ(sum, 200 * 201 / 2);
  EXPECT_EQ(Worker::running(), 0);
  EXPECT_LE(most, 8);
}

TEST(Worker, LogsWhatAJobThrowsAndStillEndsIt) {
  World world;
  bool done = false;
  Worker::run([]() -> int { throw std::runtime_error("no such picture"); }, [&](int&) { done = true; });
  Worker::wait();
  world.frame(0.01);
  EXPECT_TRUE(done);
  ASSERT_EQ(errors().size(), 1u);
  EXPECT_NE(errors()[0].find("no such picture"), std::string::npos);
}

TEST(Worker, FinishesTheWorkButTellsNobody) {
  World world;
  std::atomic<int> ran = 0;
  bool told = false;
  for (int i = 0; i < 50; ++i) Worker::run([&] { return ++ran; }, [&](int&) { told = true; });
  Worker::finish();
  EXPECT_EQ(ran, 50);
  Worker::run([&] { return ++ran; }, [](int&) {});  // and can begin anew
  Worker::wait();
  world.frame(0.01);
  EXPECT_EQ(ran, 51);
  EXPECT_FALSE(told);
}

}  // namespace eng

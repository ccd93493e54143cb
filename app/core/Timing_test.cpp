// Timers, events, delays and the main-thread queue, at 60 frames a second.
#include <gtest/gtest.h>

#include "app/core/GameEntry.h"
#include "app/core/GameRoot.h"
#include "app/core/Loom.h"
#include "app/core/STimeStateTracker.h"
#include "app/core/UpdatePlayer.h"
#include "engine/player.h"
#include "engine/worker.h"

namespace app {

// Puts the managers on the canvas of a test world. BaseManager's update passes each frame on to
// them, so their time moves only while the world runs frames. The tests share count and add, which
// serves both as callback and as the key of its timers.
class Timing : public testing::Test {
 protected:
  World world;
  Player player{world};
  int count = 0;
  Handler<> add = [this] { ++count; };

  void SetUp() override {
    for (const ComponentType* type : {&componentType<BaseManager>(), &componentType<TimerManager>(),
                                      &componentType<EventManager>(), &componentType<DoRoutine>()})
      world.canvas().add(*type);
    player.frame();
  }
};

TEST_F(Timing, Timers) {
  TimerManager& timer = *QB::Timer;
  timer.doLoop(0, add);
  EXPECT_EQ(count, 1);  // at once, and never again
  timer.doOnce(100, add);
  // Both entries hold the same callback. OnUpdate clears a single timer by its callback before
  // calling it, which empties this entry as well.
  timer.doOnce(500, add);
  player.run(0.08);
  EXPECT_EQ(count, 1);
  player.run(1);
  EXPECT_EQ(count, 2);  // the first to fire clears the other

  timer.doLoop(100, add);
  // One long frame of 330 ms covers the periods at 100, 200 and 300 ms, so the loop calls three
  // times in a single pass.
  world.frame(0.33);
  EXPECT_EQ(count, 5);  // once for each period missed
  // The next call is due at 400 ms from the start, not 100 ms after the long frame; 330 and 80 ms
  // reach it.
  player.run(0.08);
  EXPECT_EQ(count, 6);  // in step with its beginning
  // A scale of 0 stops game time, and the 100 ms loop with it, while timers by frames go on: 30
  // frames pass within the second, and count goes from 6 to 106.
  Time::scale = 0;
  timer.doFrameOnce(30, [this] { count += 100; });
  player.run(1);
  EXPECT_EQ(count, 106);
  timer.clearTimer(add);
  Time::scale = 1;
  player.run(1);
  EXPECT_EQ(count, 106);
}
TEST_F(Timing, ATimerMayClearItselfAndOthersGoOnAfterAnError) {
  TimerManager& timer = *QB::Timer;
  Handler<> once;
  // Captured by reference, because the callback needs itself as the key to clear.
  once = [&] {
    ++count;
    timer.clearTimer(once);
    throw std::runtime_error("a mistake in one panel");
  };
  timer.doLoop(10, once);
  timer.doLoop(500, add);
  // The 10 ms loop is about thirty periods behind here, but clearing empties its entry and ends
  // the catching up after one call. The exception is caught for each call, so the other timer
  // still fires at 500 ms.
  world.frame(0.3);
  EXPECT_EQ(count, 1);
  player.run(0.25);
  EXPECT_EQ(count, 2);
  EXPECT_EQ(errors().size(), 1u);
}

struct Coins : GameEventArgs {
  int count = 0;
  explicit Coins(int count) : count(count) {}
};
TEST_F(Timing, Events) {
  EventManager& events = *QB::Event;
  std::vector<int> heard;
  // Declared before it gets its body, which names it in order to unsubscribe.
  GameEventHandler first, second = [&](const GameEventArgs&) { heard.push_back(2); };
  first = [&](const GameEventArgs& args) {
    heard.push_back(static_cast<const Coins&>(args).count);
    events.Unsubscribe<Coins>(first);
    events.Fire(EventId::DayTaskBtnClick);  // arrives in the same pass
  };
  events.Subscribe<Coins>(first);
  events.Subscribe<Coins>(second);
  events.Subscribe(EventId::DayTaskBtnClick, [&](const GameEventArgs&) { heard.push_back(3); });
  EXPECT_THROW(events.Subscribe<Coins>(second), VexoException);
  EXPECT_THROW(events.Unsubscribe(77, second), VexoException);
  // Fire only queues the event; the handlers hear it in the next frame.
  events.Fire(Coins(20));
  EXPECT_TRUE(heard.empty());
  // The click fired by the first handler queues behind the coins, so the second handler's 2 comes
  // before the 3.
  player.frame();
  EXPECT_EQ(heard, (std::vector{20, 2, 3}));
  events.Fire(Coins(30));
  player.frame();
  EXPECT_EQ(heard, (std::vector{20, 2, 3, 2}));

  const GameEventHandler late = [&](const GameEventArgs&) { heard.push_back(5); };
  events.Subscribe<Coins>([&](const GameEventArgs&) {
    heard.push_back(4);
    events.Subscribe<Coins>(late);  // hears this event, too
  });
  heard.clear();
  // FireNow calls the handlers before it returns, without a frame. The list may grow meanwhile:
  // late is added by the handler before it and is still reached.
  events.FireNow(Coins(40));
  EXPECT_EQ(heard, (std::vector{2, 4, 5}));
}

struct Shot : IReference {
  int power = 0;
  void Clear() override { power = 0; }
};
TEST(ReferencePool, UsesRecordsAgain) {
  // The pool is shared by the whole process, so the counts below hold only after clearing it.
  ReferencePool::ClearAll();
  std::unique_ptr<Shot> shot = ReferencePool::Acquire<Shot>();
  const Shot* first = shot.get();
  shot->power = 5;
  ReferencePool::Release(std::move(shot));
  // The move has left the pointer empty, and releasing nothing throws.
  EXPECT_THROW(ReferencePool::Release(std::move(shot)), VexoException);
  shot = ReferencePool::Acquire<Shot>();
  EXPECT_EQ(shot.get(), first);
  EXPECT_EQ(shot->power, 0);
  ReferencePool::Add<Shot>(3);
  ReferencePool::Remove<Shot>(2);
  const ReferencePoolInfo info = ReferencePool::GetAllReferencePoolInfos().at(0);
  // One record lies unused and one is in use. Add stands at 4 because the record made by the first
  // Acquire counts with the three added; the second Acquire took the released one and made none.
  EXPECT_EQ((std::vector{info.unused, info.usingCount, info.acquire, info.release, info.add, info.remove}),
            (std::vector{1, 1, 2, 1, 4, 2}));
}

TEST(Clock, TellsSecondsAndItsEnd) {
  Clock clock(2.5);
  int seconds = 0, ends = 0;
  clock.OnSecondsChanged().add([&] { ++seconds; });
  clock.OnClockExpired.add([&] { ++ends; });
  clock.Update(5);
  // Seconds are rounded up: 2.5 shows as 3, and 1.9, after 0.6 have passed, as 2.
  EXPECT_EQ(clock.TimeInSeconds(), 3) << "paused at first";
  clock.Unpause();
  clock.Update(0.6);
  EXPECT_EQ(clock.TimeInSeconds(), 2);
  EXPECT_EQ(seconds, 1);
  clock.Update(2);
  clock.Update(2);
  EXPECT_EQ(clock.Time(), 0);
  EXPECT_EQ(ends, 1);
  EXPECT_THROW(clock.Reset(-1), std::invalid_argument);
  clock.Reset(1);
  // Sixty sixtieths may add up to slightly less than 1 in floating point; the clock must end all
  // the same.
  for (int frame = 0; frame < 60; ++frame) clock.Update(1. / 60);
  EXPECT_EQ(ends, 2);
}

TEST_F(Timing, ActionsOfANode) {
  Node& node = world.canvas().add("node");
  float seconds = 0, steps = 0;
  UpdatePlayer& frames = UpdatePlayer::DoUpdate(
      node, [&](float delta) { seconds += delta; }, true, false);
  UpdatePlayer::DoUpdate(
      node, [&](float) { ++steps; }, true, true);
  DestroyPlayer::DoDestroy(node, add);
  player.run(1);
  EXPECT_NEAR(seconds, 1, 0.001);
  // Fixed steps come about 50 times a second, apart from the 60 frames.
  EXPECT_NEAR(steps, 50, 1);
  frames.Play = false;
  player.run(1);
  EXPECT_NEAR(seconds, 1, 0.001);
  node.destroy();
  player.run(1);
  // Two seconds of steps make 100; a third would make 150 if the destroyed node still took part.
  EXPECT_NEAR(steps, 100, 1);
  EXPECT_EQ(count, 1);
}

TEST_F(Timing, StateTracker) {
  STimeStateTracker tracker;
  std::string fired, active;
  tracker.OnStateActive.add([&] { active += '+'; });
  tracker.OnStateInactive.add([&] { active += '-'; });
  auto say = [&](char name) { return Handler<>([&, name] { fired += name; }); };
  // Even a delay of 0 waits for the next Update and does not call from within DelayDo.
  tracker.DelayDo(say('a'), 0);
  EXPECT_EQ(fired, "");
  tracker.Update(0);
  EXPECT_EQ(fired, "a");

  const STimeStateTracker::Token token = tracker.DelayDo(say('b'), 1);
  tracker.DelayDo(say('c'), 1);
  tracker.Pause();
  tracker.Update(5);
  tracker.Unpause();
  // The 5 seconds passed during the pause do not count; three times 0.4 make 1.2, beyond the delay
  // of 1.
  for (int i = 0; i < 3; ++i) tracker.Update(0.4);
  EXPECT_EQ(fired, "abc");
  EXPECT_THROW(tracker.StopState(token), std::logic_error);
  EXPECT_THROW(tracker.DelayDo(say('x'), -1), std::invalid_argument);

  tracker.DelayDo(
      [&] {
        tracker.StopAllState();
        tracker.DelayDo(say('d'), 0);  // counts from the next update on
      },
      1);
  // Due in the same Update as the action before it, but that action stops all states first, so x
  // is not heard.
  tracker.DelayDo(say('x'), 1);
  tracker.Update(2);
  EXPECT_EQ(fired, "abc");
  tracker.Update(0);
  EXPECT_EQ(fired, "abcd");
  EXPECT_EQ(active, "+-+-+-+-");

  TimedStateTracker<std::string> named;
  const auto state = named.StartState("flying", 1);
  named.Pause(state);
  // Twice the state's length goes by, yet it stays active, because this one state is paused.
  named.Update(2);
  EXPECT_EQ(named.ActiveTokens().at(0)->State, "flying");
  named.StopState(named.ActiveTokens().at(0));
  EXPECT_FALSE(named.IsActive());
}

TEST_F(Timing, MainThreadQueue) {
  Loom::QueueOnMainThread([] { throw std::runtime_error("a mistake"); });
  Loom::QueueOnMainThread(add);
  Loom::QueueOnMainThread(add, 0.5);
  player.frame();
  EXPECT_EQ(count, 1);  // the mistake of one does not take the others along
  Time::scale = 0;
  // The delay counts game time, so this second adds nothing to it; the runs of 0.45 and 0.1 then
  // pass the half second.
  player.run(1);
  Time::scale = 1;
  player.run(0.45);
  EXPECT_EQ(count, 1);
  player.run(0.1);
  EXPECT_EQ(count, 2);

  Loom::RunAsync([this] { Loom::QueueOnMainThread([this] { ++count; }); });
  while (Worker::running()) player.frame();
  // The worker may have queued its call after the last frame of the loop, so one more frame is
  // needed to run it. The count itself changes only on the main thread and needs no lock.
  player.frame();
  EXPECT_EQ(count, 3);
}

}  // namespace app

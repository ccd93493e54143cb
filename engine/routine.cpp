#include "engine/routine.h"

#include "engine/guard.h"

namespace eng {
namespace detail {

static std::vector<Task*> waiting;  // in the order in which the waits began; with gaps

Task::Task(const Component* owner) : owner_(const_cast<Component*>(owner)), began_(Time::now) {}
Task::~Task() {
  if (!busy_) waiting[place_] = nullptr;
}

void Task::suspend(const Wait& wait) {
  wait_ = wait;
  frame_ = Time::frame;
  due_ = wait.amount + (wait.kind == Wait::At            ? began_
                        : wait.kind == Wait::RealSeconds ? Time::realNow
                        : wait.kind == Wait::Frames      ? double(Time::frame)
                                                         : Time::now);
  busy_ = false;
  place_ = waiting.size();
  waiting.push_back(this);
}
void Task::stay() {
  busy_ = false;
  waiting[place_] = this;
}
bool Task::due(bool endOfFrame) const {
  constexpr double slack = 1e-6;  // three frames of 1/30 s are 0.1 s
  if (wait_.kind == Wait::EndOfFrame || endOfFrame) return wait_.kind == Wait::EndOfFrame && endOfFrame;
  if (wait_.kind == Wait::EndOf) return !lookup(wait_.object);
  const double now = wait_.kind == Wait::RealSeconds ? Time::realNow
                     : wait_.kind == Wait::Frames    ? double(Time::frame)
                                                     : Time::now;
  return Time::frame > frame_ && now + slack >= due_;
}
void Task::resume() {
  waiting[place_] = nullptr;
  busy_ = true;
  go();
}
void Task::stop() {
  stopped_ = true;
  if (busy_) retire();
  else drop();
}

void Task::runDue(bool endOfFrame) {
  const size_t count = waiting.size();  // what begins to wait now is first looked at in the next frame
  for (size_t i = 0; i < count; ++i) {
    Task* task = waiting[i];
    if (task && task->stopped_) task->drop();
    else if (task && task->due(endOfFrame)) task->resume();
  }
  // What waits for the end of something goes on in the frame in which that ends.
  for (bool again = !endOfFrame; again;) {
    again = false;
    for (size_t i = 0; i < count; ++i)
      if (Task* task = waiting[i]; task && task->wait_.kind == Wait::EndOf && task->due(false)) {
        task->resume();
        again = true;
      }
  }
  std::erase(waiting, nullptr);
  for (size_t i = 0; i < waiting.size(); ++i) waiting[i]->place_ = i;
}

void Task::dropOrphans() {
  for (size_t i = 0; i < waiting.size(); ++i) {
    Task* task = waiting[i];
    if (!task) continue;
    const Component* owner = task->owner_.get();
    if (!owner || owner->ended() || (task->isRoutine() && !owner->running())) task->stop();
  }
}
void Task::stopOf(const Component& owner, const Handler<>* then) {
  for (size_t i = 0; i < waiting.size(); ++i)
    if (Task* task = waiting[i]; task && task->owner_.get() == &owner && (!then || task->calls(*then))) task->stop();
}

class Call final : public Task {
 public:
  Call(const Component* owner, const Wait& wait, Handler<> then, bool repeats)
      : Task(owner), then_(std::move(then)), repeats_(repeats) {
    suspend(wait);
  }

 private:
  bool isRoutine() const override { return false; }
  bool calls(const Handler<>& then) const override { return then_ == then; }
  void drop() override { delete this; }
  void go() override {
    do {
      guarded(owner_.get(), "delayed call", then_);
      due_ += wait_.amount;
    } while (repeats_ && !stopped_ && wait_.amount > 0 && due(false));
    if (repeats_ && !stopped_) stay();
    else delete this;
  }
  Handler<> then_;
  bool repeats_;
};

}  // namespace detail

using detail::Task;

static uint64_t lastThrown = 0;  // the routine

void Routine::promise_type::unhandled_exception() {
  lastThrown = Ref<Task>(*this).id();
  reportException("routine", owner_ ? owner_->type().name : "");
}

// Waiting for a routine that has just thrown takes a frame, or `while (true) co_await Broken();` would freeze the app.
Routine::operator Wait() const {
  if (lastThrown && task_.id() == lastThrown) return nextFrame();
  return {Wait::EndOf, 0, task_.id()};
}
bool hasJustThrown(const Routine& routine) { return Wait(routine).kind != Wait::EndOf; }

void Routine::promise_type::go() { std::coroutine_handle<promise_type>::from_promise(*this).resume(); }
void Routine::promise_type::drop() { std::coroutine_handle<promise_type>::from_promise(*this).destroy(); }

Routine Component::after(Wait wait, Handler<> then) {
  return Routine(Ref<Task>(new detail::Call(this, wait, std::move(then), false)));
}
Routine Component::every(Wait period, Handler<> then) {
  return Routine(Ref<Task>(new detail::Call(this, period, std::move(then), true)));
}
void Component::cancel(const Handler<>& then) { Task::stopOf(*this, &then); }
void Component::stopAll() { Task::stopOf(*this, nullptr); }

}  // namespace eng

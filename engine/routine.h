// Routines: functions that wait. A component's method that returns Routine runs at once up to its
// first wait; the rest follows when the wait is over. It ends with its component, and also when that
// is hidden.
//
//   Routine Gun::Fire(Ref<Node> target) {
//     co_await seconds(0.3);
//     target->anim().play("bang");
//   }
#pragma once
#include <coroutine>

#include "engine/clock.h"
#include "engine/node.h"

namespace eng {

struct Wait {
  enum Kind : uint8_t { Seconds, RealSeconds, Frames, At, EndOfFrame, EndOf } kind = Seconds;
  double amount = 0;
  uint64_t object = 0;
  Wait(double seconds) : amount(seconds) {}
  Wait(Kind kind, double amount, uint64_t object = 0) : kind(kind), amount(amount), object(object) {}
};
inline Wait seconds(double s) { return s; }  // stand still while the game is paused
inline Wait realSeconds(double s) { return {Wait::RealSeconds, s}; }
inline Wait frames(int n) { return {Wait::Frames, double(n)}; }
inline Wait nextFrame() { return frames(1); }
inline Wait endOfFrame() { return {Wait::EndOfFrame, 0}; }  // when it has been drawn
inline Wait at(double s) { return {Wait::At, s}; }          // seconds after this routine began
// One can also wait for the end of a routine, a tween or a clip: co_await tween(card, 1).moveTo(place);

namespace detail {
class Task : public Object {  // a routine or a delayed call
 public:
  explicit Task(const Component* owner);
  ~Task() override;
  void stop();  // at once, or at its next wait when it is the one that runs
  virtual bool isRoutine() const = 0;
  virtual bool calls(const Handler<>&) const { return false; }

  static void runDue(bool endOfFrame);
  static void dropOrphans();  // those whose owner is gone or, for routines, hidden
  static void stopOf(const Component& owner, const Handler<>* then);  // null: all

 protected:
  void suspend(const Wait& wait);
  void stay();  // keeps its turn among those that wait
  bool due(bool endOfFrame) const;
  virtual void go() = 0;    // its wait is over; may delete this
  virtual void drop() = 0;  // deletes this

  Ref<Component> owner_;
  Wait wait_ = 0;
  double began_, due_ = 0;
  long frame_ = 0;                      // in which the wait began
  bool busy_ = true, stopped_ = false;  // busy: on the call stack now

 private:
  void resume();
  size_t place_ = 0;
};
}  // namespace detail

class Routine {
 public:
  struct promise_type;
  explicit Routine(Ref<detail::Task> task = {}) : task_(task) {}
  bool running() const { return bool(task_); }
  void stop() {
    if (task_) task_->stop();
  }
  operator Wait() const;

 private:
  Ref<detail::Task> task_;
};

struct Routine::promise_type final : detail::Task {
  // The compiler passes the object whose method this is, then the parameters. (g++ 12 does not convert
  // the object to its base here, so the first parameter has to be a template's.)
  template <class Owner, class... A> explicit promise_type(const Owner& owner, const A&...) : Task(&owner) {}

  struct Start {
    promise_type& promise;
    bool await_ready() const { return promise.owner_->running(); }
    void await_suspend(std::coroutine_handle<>) const {
      promise.stop();
      promise.suspend(0);
    }
    void await_resume() const {}
  };
  struct Pause {
    promise_type& promise;
    Wait wait;
    bool await_ready() const { return wait.kind == Wait::EndOf && !detail::lookup(wait.object); }
    void await_suspend(std::coroutine_handle<>) const { promise.suspend(wait); }
    void await_resume() const {}
  };
  Routine get_return_object() { return Routine(Ref<Task>(*this)); }
  Start initial_suspend() { return {*this}; }
  Pause await_transform(Wait wait) { return {*this, wait}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();

 private:
  bool isRoutine() const override { return true; }
  void go() override;
  void drop() override;
};

// A routine outlives the call that started it, so it may not take what can be gone after its first
// wait: no references, no pointers to scene objects, no text views. Lambdas are refused as well, because
// their captures go with the lambda.
namespace detail {
template <class T>
concept Lasting =
    !std::is_reference_v<T> && !std::is_convertible_v<T, const Object*> && !std::is_same_v<T, std::string_view>;
template <class T>
concept Owner = requires(T owner, const Component*& component) {
  component = &owner;
};
}  // namespace detail

}  // namespace eng

template <class First, class... A> struct std::coroutine_traits<eng::Routine, First, A...> {
  static_assert(eng::detail::Owner<First>, "a routine is a component's method, or takes the component first");
  static_assert((eng::detail::Lasting<A> && ...), "a routine takes Ref, std::string and plain values");
  using promise_type = eng::Routine::promise_type;
};

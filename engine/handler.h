// Callbacks that can be compared. Two handlers made of the same object and method are equal, so a
// timer can be cleared by naming its callback again; a lambda is equal only to copies of itself.
// A method of a scene object is skipped silently once the object is destroyed.
#pragma once
#include <cstring>
#include <vector>

#include "engine/object.h"

namespace eng {

void reportException(std::string_view where, std::string_view whose = {});  // call in a catch block

template <class... A> class Handler {
  struct Target {
    int users = 1;
    const void* object = nullptr;
    char method[16] = {};
    virtual ~Target() = default;
    virtual void call(A... args) = 0;
  };
  template <class F> struct Function final : Target {
    F function;
    explicit Function(F f) : function(static_cast<F&&>(f)) {}
    void call(A... args) override { function(args...); }
  };
  template <class T, class M> struct Method final : Target {
    Ref<T> ref;
    M method;
    Method(T* object, M m) : ref(object), method(m) {
      this->object = object;
      std::memcpy(Target::method, &m, sizeof m);
    }
    void call(A... args) override {
      if (T* object = ref.get(); object && !object->ended()) (object->*method)(args...);
    }
  };

 public:
  Handler() = default;
  template <class F>
  requires requires(F& f, A... args) { f(args...); }
  Handler(F function) : target_(new Function<F>(static_cast<F&&>(function))) {}
  template <class T, class B> Handler(T* object, void (B::*method)(A...))
      : target_(new Method<T, void (B::*)(A...)>(object, method)) {}
  Handler(const Handler& other) : target_(other.target_) {
    if (target_) ++target_->users;
  }
  Handler(Handler&& other) noexcept : target_(other.target_) { other.target_ = nullptr; }
  Handler& operator=(Handler other) noexcept {
    Target* old = target_;
    target_ = other.target_;
    other.target_ = old;
    return *this;
  }
  ~Handler() {
    if (target_ && --target_->users == 0) delete target_;
  }

  explicit operator bool() const { return target_; }
  void operator()(A... args) const {
    if (Handler keep = *this; keep.target_) keep.target_->call(args...);
  }
  bool operator==(const Handler& other) const {
    return target_ == other.target_ ||
           (target_ && other.target_ && target_->object && target_->object == other.target_->object &&
            std::memcmp(target_->method, other.target_->method, sizeof target_->method) == 0);
  }

 private:
  Target* target_ = nullptr;
};

// A list of handlers. They may add and remove handlers while they are being called; when one destroys
// the owner, the rest stay silent.
template <class... A> class Signal {
 public:
  explicit Signal(const Object* owner = nullptr) : owner_(owner) {}
  void add(Handler<A...> handler) { handlers_.push_back(static_cast<Handler<A...>&&>(handler)); }
  void remove(const Handler<A...>& handler) { std::erase(handlers_, handler); }
  void clear() { handlers_.clear(); }
  bool empty() const { return handlers_.empty(); }
  void operator()(A... args) const {
    for (const Handler<A...>& handler : std::vector<Handler<A...>>(handlers_)) {
      if (owner_ && owner_->ended()) return;
      try {
        handler(args...);
      } catch (...) { reportException("handler"); }
    }
  }

 private:
  const Object* owner_;
  std::vector<Handler<A...>> handlers_;
};

}  // namespace eng

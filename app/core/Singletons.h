// The one instance of a class, always reached as X::Instance()->...
#pragma once
#include <memory>

#include "engine/world.h"

namespace app {
using namespace eng;

void forgetAtStart(void (*forget)());  // a new start of the app begins with none of the old objects
void forgetSingletons();

// A plain object, made on first use.
template <class T> class Singleton {
 public:
  static T* Instance() {
    if (!instance) {
      instance = std::make_unique<T>();
      forgetAtStart([] { instance.reset(); });
    }
    return instance.get();
  }

 private:
  static inline std::unique_ptr<T> instance;
};

// A component of the scene: the one that woke last. Absent before it woke; using it then throws.
template <class T> class SingletonMono : public Component {
 public:
  static Ref<T> Instance() { return instance; }
  void wake() override { instance = static_cast<T*>(this); }  // call it first from a wake() of your own

 protected:
  static inline Ref<T> instance;
};

// A component that makes its own scene object on first use; stray copies remove themselves.
template <class T> class MonoSingleton : public SingletonMono<T> {
  using Base = SingletonMono<T>;

 public:
  static Ref<T> Instance() {
    if (!Base::instance) World::current().parent()->add(std::string(componentType<T>().name)).template add<T>();
    return Base::instance;
  }
  void wake() override {
    if (!Base::instance) {
      Base::wake();
      return OnSingletonInit();
    }
    if (this->node().components().size() < 2) this->node().destroy();
    else this->destroy();
  }
  virtual void OnSingletonInit() {}
};

}  // namespace app

// The one instance of a plain class that any thread may be the first to ask for. It lasts as long as the program; what
// belongs to one start of the app is an app::Singleton.
#pragma once
#include <memory>
#include <mutex>

namespace app::qembo {

template <class T> class Singleton {
 public:
  static T* Instance() {
    const std::lock_guard alone(mLock);
    if (!_Instance) {
      _Instance = std::make_unique<T>();
      static_cast<Singleton&>(*_Instance).OnSingletonInit();
    }
    return _Instance.get();
  }
  virtual ~Singleton() = default;

 protected:
  virtual void OnSingletonInit() {}

 private:
  static inline std::recursive_mutex mLock;  // OnSingletonInit may ask for the instance
  static inline std::unique_ptr<T> _Instance;
};

}  // namespace app::qembo

// Records that are used again instead of being made anew. Safe from any thread.
//
//   std::unique_ptr<Shot> shot = ReferencePool::Acquire<Shot>();
//   ReferencePool::Release(std::move(shot));
#pragma once
#include <memory>
#include <typeindex>
#include <vector>

namespace app {

struct IReference {
  virtual ~IReference() = default;
  virtual void Clear() = 0;  // on its way back
};

struct ReferencePoolInfo {  // of one type of record
  std::type_index type;
  int unused = 0, usingCount = 0, acquire = 0, release = 0, add = 0, remove = 0;
};

class ReferencePool {
 public:
  template <class T> static std::unique_ptr<T> Acquire() {
    std::unique_ptr<IReference> spare = Take(typeid(T));
    return spare ? std::unique_ptr<T>(static_cast<T*>(spare.release())) : std::make_unique<T>();
  }
  static void Release(std::unique_ptr<IReference> reference);  // throws when there is none
  template <class T> static void Add(int count) {
    while (count-- > 0) Store(std::make_unique<T>());
  }
  template <class T> static void Remove(int count) { Drop(typeid(T), count); }
  static void ClearAll();
  static std::vector<ReferencePoolInfo> GetAllReferencePoolInfos();

  // ---- for others: nothing in the app calls these ----
  template <class T> static void RemoveAll() { Drop(typeid(T), INT32_MAX); }

 private:
  static std::unique_ptr<IReference> Take(std::type_index type);
  static void Store(std::unique_ptr<IReference> fresh);
  static void Drop(std::type_index type, int count);
};

}  // namespace app

/*
 * Keeps spare records in one stack per concrete type, with counters beside each stack. Acquire
 * comes in through Take, which hands out a spare or returns null so that the template makes a new
 * one; Release clears a record and puts it back under its dynamic type. All stacks and counters
 * sit behind one plain mutex, so nothing called while it is held may come back to the pool.
 */
#include "app/core/ReferencePool.h"

#include <algorithm>
#include <map>
#include <mutex>

#include "app/core/Vexo.h"

namespace app {

struct ReferenceCollection {
  ReferencePoolInfo info;
  std::vector<std::unique_ptr<IReference>> spare;
};
static std::mutex poolLock;
static std::map<std::type_index, ReferenceCollection>& collections() {
  static std::map<std::type_index, ReferenceCollection> all;
  return all;
}
// Call it with poolLock held. The entry is built with its type because std::type_index has no
// default constructor, which rules out operator[].
static ReferenceCollection& of(std::type_index type) {
  return collections().try_emplace(type, ReferenceCollection{{type}, {}}).first->second;
}

std::unique_ptr<IReference> ReferencePool::Take(std::type_index type) {
  const std::lock_guard guard(poolLock);
  ReferenceCollection& collection = of(type);
  ++collection.info.usingCount;
  ++collection.info.acquire;
  if (collection.spare.empty()) {
    // The record that Acquire makes after a null counts as added, too: Add of 3, then four
    // Acquires, gives add 4 and usingCount 4.
    ++collection.info.add;
    return nullptr;
  }
  std::unique_ptr<IReference> spare = std::move(collection.spare.back());
  collection.spare.pop_back();
  return spare;
}
void ReferencePool::Release(std::unique_ptr<IReference> reference) {
  if (!reference) throw VexoException("Reference is invalid.");
  IReference& spare = *reference;
  // Clear runs before the lock is taken, so a record may release others from within it. Under the
  // lock that would block on the mutex.
  spare.Clear();
  const std::lock_guard guard(poolLock);
  ReferenceCollection& collection = of(typeid(spare));
  --collection.info.usingCount;
  ++collection.info.release;
  collection.spare.push_back(std::move(reference));
}
void ReferencePool::Store(std::unique_ptr<IReference> fresh) {
  const IReference& spare = *fresh;
  const std::lock_guard guard(poolLock);
  ReferenceCollection& collection = of(typeid(spare));
  ++collection.info.add;
  collection.spare.push_back(std::move(fresh));
}
void ReferencePool::Drop(std::type_index type, int count) {
  const std::lock_guard guard(poolLock);
  ReferenceCollection& collection = of(type);
  // A negative count becomes 0 and a large one stops at the stack's size: of 5 spares, a count of
  // 8 drops 5. The records returned last go first, and their destructors run under the lock.
  const size_t gone = std::min(size_t(std::max(count, 0)), collection.spare.size());
  collection.spare.resize(collection.spare.size() - gone);
  collection.info.remove += int(gone);
}
void ReferencePool::ClearAll() {
  const std::lock_guard guard(poolLock);
  collections().clear();
}
std::vector<ReferencePoolInfo> ReferencePool::GetAllReferencePoolInfos() {
  const std::lock_guard guard(poolLock);
  std::vector<ReferencePoolInfo> all;
  for (const auto& [type, collection] : collections()) {
    all.push_back(collection.info);
    // Only this copy gets its unused figure; in the stored info it stays 0.
    all.back().unused = int(collection.spare.size());
  }
  return all;
}

}  // namespace app

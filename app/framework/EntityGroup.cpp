/*
 * Keeps scene nodes for reuse and runs the entities of a group. An ObjectPool lends out idle nodes
 * by name, takes them back, and destroys idle ones that have expired or exceed its capacity. Each
 * EntityGroup has its own pool made by the ObjectPoolManager, whose OnUpdate times the clearing,
 * while the group's Update passes the frame on to its entities.
 */
#include "app/framework/EntityGroup.h"

#include <algorithm>

#include "engine/clock.h"

namespace app::VX {

// ---- pools of scene objects ----

void ObjectPool::Register(EntityInstanceObject object, bool spawned) {
  m_Objects.push_back({std::move(object), spawned, Time::realNow});
  if (Count() > Capacity) Release();
}

// Gives the first idle node of that name, or an empty reference if there is none.
Ref<Node> ObjectPool::Spawn(const std::string& name) {
  for (Pooled& object : m_Objects) {
    if (object.isInUse || object.Name != name || !object.Target) continue;
    object.isInUse = true;
    return object.Target;
  }
  return {};
}

void ObjectPool::Unspawn(Ref<Node> target) {
  const auto object = std::ranges::find(m_Objects, target, &Pooled::Target);
  if (object == m_Objects.end()) throw VexoException("Can not find target in object pool '" + Name + "'.");
  object->isInUse = false;
  object->lastUseTime = Time::realNow;
  // What was used last goes to the end, so Release meets the longest idle first.
  m_Objects.splice(m_Objects.end(), m_Objects, object);
  if (Count() > Capacity) Release();
}

void ObjectPool::Release() {
  m_SinceRelease = 0;
  for (auto object = m_Objects.begin(); object != m_Objects.end();) {
    // Asked anew for each object, so the surplus ends as soon as enough are gone.
    const bool isSurplus = Count() > Capacity || Time::realNow - object->lastUseTime >= ExpireTime;
    // A node in use stays even above the capacity. An entry whose node no longer exists is
    // dropped, in use or not.
    if (object->Target && (object->isInUse || !isSurplus)) {
      ++object;
      continue;
    }
    if (object->Target) object->Target->destroy();
    object = m_Objects.erase(object);
  }
}

void ObjectPool::Update(float realElapseSeconds) {
  m_SinceRelease += realElapseSeconds;
  if (m_SinceRelease >= AutoReleaseInterval) Release();
}

ObjectPool& ObjectPoolManager::CreateSingleSpawnObjectPool(const std::string& name, int capacity, float expireTime) {
  if (m_Pools.contains(name)) throw VexoException("Already exist object pool '" + name + "'.");
  ObjectPool& pool = m_Pools[name];
  pool.Name = name;
  pool.Capacity = capacity;
  // One value serves for both until the caller sets another interval, as EntityGroup does.
  pool.ExpireTime = pool.AutoReleaseInterval = expireTime;
  return pool;
}
void ObjectPoolManager::OnUpdate(float, float realElapseSeconds) {
  for (auto& [name, pool] : m_Pools) pool.Update(realElapseSeconds);
}

COMPONENT(ObjectPoolManager)

// ---- groups ----

static const std::string& valid(const std::string& name) {
  if (name.empty()) throw VexoException("Entity group name is invalid.");
  return name;
}

EntityGroup::EntityGroup(const std::string& name, float instanceAutoReleaseInterval, int instanceCapacity,
                         float instanceExpireTime, Ref<Node> rootInstance, ObjectPoolManager& pools)
    : m_Name(valid(name)),
      m_InstancePool(pools.CreateSingleSpawnObjectPool("Entity Instance Pool (" + name + ")", instanceCapacity,
                                                       instanceExpireTime)),
      m_RootInstance(rootInstance) {
  m_InstancePool.AutoReleaseInterval = instanceAutoReleaseInterval;
}

void EntityGroup::RemoveEntity(Entity& entity) {
  const auto found = std::find(m_Entities.begin(), m_Entities.end(), Ref(entity));
  if (found == m_Entities.end()) return;
  // The entity about to be removed may be the next one Update would visit; the iterator steps past
  // it before the erase makes it invalid.
  if (found == m_CachedNode) ++m_CachedNode;
  m_Entities.erase(found);
}

void EntityGroup::Update(float elapseSeconds, float realElapseSeconds) {
  for (m_CachedNode = m_Entities.begin(); m_CachedNode != m_Entities.end();) {
    // Steps on before the call and keeps its own reference, so an entity can remove itself, or the
    // next one, within OnUpdate.
    const Ref<Entity> entity = *m_CachedNode++;
    if (entity && !entity->ended()) entity->OnUpdate(elapseSeconds, realElapseSeconds);
  }
}

}  // namespace app::VX

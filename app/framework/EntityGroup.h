// The entities of one kind, updated in the order in which they came, and their scene objects, which are used again.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <list>
#include <map>

#include "app/core/Vexo.h"

namespace app::VX {

struct EntityInstanceObject {
  std::string Name;  // of what it is a copy
  Ref<Node> Target;
};

// Each object has one user at a time. Idle ones are destroyed when they have expired, or are more than it has room for.
class ObjectPool {
 public:
  std::string Name;
  int Capacity = 0, Priority = 0;
  float ExpireTime = 0, AutoReleaseInterval = 0;  // real seconds

  void Register(EntityInstanceObject object, bool spawned);
  Ref<Node> Spawn(const std::string& name);  // absent when none is idle
  void Unspawn(Ref<Node> target);            // throws when it is none of these
  int Count() const { return int(m_Objects.size()); }
  void Update(float realElapseSeconds);

 private:
  struct Pooled : EntityInstanceObject {
    bool isInUse = false;
    double lastUseTime = 0;
  };
  void Release();
  std::list<Pooled> m_Objects;  // the one that has been idle for longest comes first
  float m_SinceRelease = 0;
};

class ObjectPoolManager : public VexoManager {
 public:
  ObjectPool& CreateSingleSpawnObjectPool(const std::string& name, int capacity, float expireTime);
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  std::map<std::string, ObjectPool> m_Pools;
};

struct Entity : Component {  // its logic; its scene object is its node
  virtual void OnUpdate(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
};

class EntityGroup {  // it must not outlive the manager of its pool
 public:
  EntityGroup(const std::string& name, float instanceAutoReleaseInterval, int instanceCapacity,
              float instanceExpireTime, Ref<Node> rootInstance, ObjectPoolManager& pools);
  EntityGroup(const EntityGroup&) = delete;
  const std::string& Name() const { return m_Name; }
  Ref<Node> RootInstance() const { return m_RootInstance; }

  void RegisterEntityInstanceObject(EntityInstanceObject object, bool spawned) {
    m_InstancePool.Register(object, spawned);
  }
  Ref<Node> SpawnEntityInstanceObject(const std::string& name) { return m_InstancePool.Spawn(name); }
  void UnspawnEntity(Entity& entity) { m_InstancePool.Unspawn(entity.node()); }

  void AddEntity(Entity& entity) { m_Entities.push_back(entity); }
  void RemoveEntity(Entity& entity);  // also in the middle of an update
  void Update(float elapseSeconds, float realElapseSeconds);

 private:
  const std::string m_Name;
  ObjectPool& m_InstancePool;
  const Ref<Node> m_RootInstance;
  std::list<Ref<Entity>> m_Entities;
  std::list<Ref<Entity>>::iterator m_CachedNode = m_Entities.end();  // the next one of an update
};

}  // namespace app::VX

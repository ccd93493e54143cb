/*
 * Keeps the list of managers and passes each frame on to them. A manager registers itself when it
 * wakes, and BaseManager's update then calls OnUpdate of the running ones in the order of their
 * registration.
 */
#include "app/core/Vexo.h"

#include "app/core/Log.h"
#include "engine/clock.h"
#include "engine/guard.h"

namespace app {

static std::vector<Ref<VexoManager>> managers;

void VexoManager::wake() { Vexo::RegisterManager(*this); }
void BaseManager::update() { Vexo::Update(float(Time::delta), float(Time::realDelta)); }

VexoManager* Vexo::GetManager(const ComponentType& type) {
  // Ended managers are passed over, so a new one of the same type can register.
  for (const Ref<VexoManager>& manager : managers)
    if (manager && !manager->ended() && manager->type().name == type.name) return manager.get();
  return nullptr;
}
void Vexo::RegisterManager(VexoManager& manager) {
  if (GetManager(manager.type()))
    return Log::Error("Game Framework component type '" + std::string(manager.type().name) + "' is already exist.");
  std::erase_if(managers, [](const Ref<VexoManager>& old) { return !old; });
  managers.push_back(manager);
}
void Vexo::Update(float elapseSeconds, float realElapseSeconds) {
  // Goes through a copy, because a manager that wakes during OnUpdate changes the list.
  for (const Ref<VexoManager>& manager : std::vector(managers))
    if (manager && manager->running())
      guarded(manager.get(), "OnUpdate", [&] { manager->OnUpdate(elapseSeconds, realElapseSeconds); });
}

}  // namespace app

/*
 * Loads scenes over several frames and unloads them within the call, keeping each name in lists
 * that tell its state. LoadScene checks the name and starts the routine, which moves it from
 * loading to loaded and stores the root node that UnloadScene later destroys. Progress goes out as
 * events when there is an EventManager.
 */
#include "app/framework/SceneManager.h"

#include "app/baselib/QBAssets.h"
#include "app/core/Log.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app::VX {

static bool holds(const SceneManager::Names& names, const std::string& name) {
  // LoadScene and UnloadScene get this check too, through RefuseWhileBusy.
  if (name.empty()) throw VexoException("Scene asset name is invalid.");
  return isAmong(names, name);
}
bool SceneManager::SceneIsLoaded(const std::string& name) const { return holds(m_LoadedSceneAssetNames, name); }
bool SceneManager::SceneIsLoading(const std::string& name) const { return holds(m_LoadingSceneAssetNames, name); }
bool SceneManager::SceneIsUnloading(const std::string& name) const { return holds(m_UnloadingSceneAssetNames, name); }

[[noreturn]] static void refuse(const std::string& name, const char* why) {
  throw VexoException("Scene asset '" + name + "' " + why);
}
void SceneManager::RefuseWhileBusy(const std::string& name) const {
  if (SceneIsUnloading(name)) refuse(name, "is being unloaded.");
  if (SceneIsLoading(name)) refuse(name, "is being loaded.");
}

template <class Args> static void fire(const std::string& name, Args args = {}) {
  args.SceneAssetName = name;
  if (EventManager* events = Vexo::GetManager<EventManager>()) events->Fire(args);
}

void SceneManager::LoadScene(const std::string& name) {
  RefuseWhileBusy(name);
  if (SceneIsLoaded(name)) refuse(name, "is already loaded.");
  m_LoadingSceneAssetNames.push_back(name);
  Load(name);
}

// One frame reads the scene, the next one builds it.
Routine SceneManager::Load(std::string name) {
  // The name is the routine's own copy, since the caller's string may be gone after the first
  // wait.
  fire(name, LoadSceneUpdateEventArgs::Create(0));
  co_await nextFrame();
  const std::shared_ptr<Bundle> bundle = QBResources::LoadTemplate(name);
  if (!bundle || !bundle->scene()) {
    Log::Error("there is no scene " + name);
    // Otherwise the name would count as being loaded for good, and every further LoadScene would
    // be refused.
    std::erase(m_LoadingSceneAssetNames, name);
    co_return;
  }
  fire(name, LoadSceneUpdateEventArgs::Create(1));
  co_await nextFrame();
  m_Roots[name] = World::current().add(bundle->make());
  // The lists are brought up to date before the event, so a listener that asks already sees the
  // scene as loaded.
  std::erase(m_LoadingSceneAssetNames, name);
  m_LoadedSceneAssetNames.push_back(name);
  fire<LoadSceneSuccessEventArgs>(name);
}

void SceneManager::UnloadScene(const std::string& name) {
  RefuseWhileBusy(name);
  if (!SceneIsLoaded(name)) refuse(name, "is not loaded yet.");
  m_UnloadingSceneAssetNames.push_back(name);  // as the scene's components see it while they stop
  // A loaded name has an entry here, because Load fills both in one step. The node itself may
  // already be gone, hence the test.
  if (const Ref<Node> root = m_Roots.extract(name).mapped()) root->destroy();
  std::erase(m_UnloadingSceneAssetNames, name);
  std::erase(m_LoadedSceneAssetNames, name);
  fire<UnLoadSceneSuccessEventArgs>(name);
}

void SceneManager::Shutdown() {
  // Stopped first, so that no half-loaded scene is added after the others have been unloaded.
  stopAll();
  // Walks over a copy, as UnloadScene erases from the list itself. A name that is just being
  // unloaded is skipped, because UnloadScene would throw for it.
  for (const std::string& name : GetLoadedSceneAssetNames())
    if (!SceneIsUnloading(name)) UnloadScene(name);
  // The stopped routines can no longer take out their own names.
  m_LoadingSceneAssetNames.clear();
}

COMPONENT(SceneManager)

}  // namespace app::VX

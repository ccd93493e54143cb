// Further scenes on top of the one that runs, by their paths below the app's own files ("scene/parts"). How they get on
// is told through the EventManager, when there is one. Misuse throws VexoException.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <any>
#include <map>

#include "app/core/EventManager.h"
#include "engine/routine.h"

namespace app::VX {

struct SceneEventArgs : GameEventArgs {
  std::string SceneAssetName;
  std::any UserData;
};
struct LoadSceneUpdateEventArgs : SceneEventArgs {
  float Progress = 0;  // 0 to 1
  static LoadSceneUpdateEventArgs Create(float progress) {
    LoadSceneUpdateEventArgs args;
    args.Progress = progress;
    return args;
  }
};
struct LoadSceneSuccessEventArgs : SceneEventArgs {
  float Duration = 0;
};
struct UnLoadSceneSuccessEventArgs : SceneEventArgs {
  std::string ErrorMessage;
};

class SceneManager : public VexoManager {
 public:
  using Names = std::vector<std::string>;
  bool SceneIsLoaded(const std::string& name) const;
  bool SceneIsLoading(const std::string& name) const;
  bool SceneIsUnloading(const std::string& name) const;
  Names GetLoadedSceneAssetNames() const { return m_LoadedSceneAssetNames; }
  Names GetLoadingSceneAssetNames() const { return m_LoadingSceneAssetNames; }
  Names GetUnloadingSceneAssetNames() const { return m_UnloadingSceneAssetNames; }

  void LoadScene(const std::string& name);
  void UnloadScene(const std::string& name);
  void Shutdown();  // unloads all

 private:
  void RefuseWhileBusy(const std::string& name) const;
  Routine Load(std::string name);

  Names m_LoadedSceneAssetNames, m_LoadingSceneAssetNames, m_UnloadingSceneAssetNames;
  std::map<std::string, Ref<Node>> m_Roots;
};

}  // namespace app::VX

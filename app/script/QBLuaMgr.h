// The host of the scripts: has their package brought up to date, starts them, and gives them its scenes and sounds.
#pragma once
#include "app/script/QBLuaEnv.h"
#include "app/script/QBLuaResMgr.h"

namespace app {

class QBLuaMgr : public MonoSingleton<QBLuaMgr> {
 public:
  Handler<const QBLuaResProgress&> OnInitProgress;  // both until the next Complete
  Handler<> OnInitComplete;

  void Init(const QBLuaConfig& config);           // brings the package up to date, and starts it
  void UpdatePackage(const QBLuaConfig& config);  // for the next start; the scripts that run go on
  void OnResInitProgress(const QBLuaResProgress& progress);
  const QBLuaConfig& Config() const { return m_config; }
  QBLuaEnv& LuaEnv() { return m_luaEnv; }

  // A template is a bundle whose scene has that name; null when there is none, and always in debug mode.
  void LoadTemplate(const std::string& abName, const std::string& assetName, QBAssetBundleLoader::Loaded complete);
  // Gives the name by which the clip plays from now on; none when there is no such clip.
  void LoadSound(const std::string& abName, const std::string& assetName, Handler<std::optional<std::string>> complete);
  void LoadSoundAsset(const std::string& fileName);  // at once, from the package's common sounds

  void update() override;
  ~QBLuaMgr() override;

 private:
  bool KeepClip(const Bundle* bundle, const std::string& name);

  QBLuaConfig m_config;
  bool isUnderWay = false, isStart = false;
  QBLuaEnv m_luaEnv;
  Dictionary<std::shared_ptr<const std::string>> clips;
};

struct QBLuaUIMgr : MonoSingleton<QBLuaUIMgr> {  // for developers: which pages do the scripts hold?
  struct LuaPanelInfo {
    std::string name, objName;
    FIELDS(Record, name, objName)
  };
  static void Init() { QBLua::Require("Editor/UIMgrInspector"); }
  static std::vector<LuaPanelInfo> CachePanels() { return Ask("CachePanels"); }
  static std::vector<LuaPanelInfo> StackPanels() { return Ask("StackPanels"); }

 private:
  static std::vector<LuaPanelInfo> Ask(const std::string& func);
};

}  // namespace app

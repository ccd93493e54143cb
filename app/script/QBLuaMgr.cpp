/*
 * Drives one run of the resource manager at a time and starts the Lua environment when a run that
 * Init asked for reports Complete. Progress comes back through OnResInitProgress, which either
 * passes it on or closes the run and calls the completion handler. Sound clips are copied out of
 * their bundles into memory held here and stay registered with the sound engine until the
 * destructor removes them.
 */
#include "app/script/QBLuaMgr.h"

#include <utility>

#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"
#include "engine/sound.h"

namespace app {

void QBLuaMgr::Init(const QBLuaConfig& config) {
  isStart = true;
  UpdatePackage(config);
}
void QBLuaMgr::UpdatePackage(const QBLuaConfig& config) {
  // A request that comes while a run is under way is dropped together with its config.
  if (std::exchange(isUnderWay, true)) return;
  m_config = config;
  QBLuaResMgr::Instance()->OnInitProgress = {this, &QBLuaMgr::OnResInitProgress};
  QBLuaResMgr::Instance()->Init(config.RemoteUrl);
}

void QBLuaMgr::OnResInitProgress(const QBLuaResProgress& progress) {
  if (progress.status == QBLuaResStatus::Complete) {
    // Complete can come twice in one run, so the flag is taken away with the first and the
    // environment starts once.
    if (std::exchange(isStart, false)) {
      ScriptPackage::BeginTrial();
      m_luaEnv.Init(m_config);
    }
    // While files still arrive the run stays open, and the second Complete closes it.
    isUnderWay = QBLuaResMgr::Instance()->IsFetching();
    OnInitProgress = {};
    // The handler is taken out before it runs, so one that it sets for the next run is not lost.
    return std::exchange(OnInitComplete, {})();
  }
  const bool counts = progress.status == QBLuaResStatus::Copying || progress.status == QBLuaResStatus::Updating;
  Log::Info("QBLuaResMgr " + nameOf(progress.status) + (counts ? " " + std::to_string(progress.progress) : ""));
  OnInitProgress(progress);
}

void QBLuaMgr::update() {
  m_luaEnv.Update(Time::delta);
  ScriptPackage::Watch();
}

// ---- scenes and sounds ----

void QBLuaMgr::LoadTemplate(const std::string& abName, const std::string& assetName,
                            QBAssetBundleLoader::Loaded complete) {
  if (m_config.DebugMode) return complete(nullptr);
  QBLuaResMgr::Instance()->Load(
      abName, [=](std::shared_ptr<Bundle> bundle) { complete(QBPrefabLoader::IfNamed(std::move(bundle), assetName)); });
}

bool QBLuaMgr::KeepClip(const Bundle* bundle, const std::string& name) {  // beyond the life of its bundle
  if (!bundle) return false;
  for (const std::string& clip : bundle->clips()) {
    // Callers pass the name in lower case, so only the clip's side is lowered here.
    if (StringHelper::Lower(clip) != name || !Sound::file(name)) continue;
    Sound::add(name, clips.emplace_back(name, std::make_shared<const std::string>(*Sound::file(name))).second);
    return true;
  }
  return false;
}
QBLuaMgr::~QBLuaMgr() {
  for (const auto& [name, file] : clips) Sound::remove(name, file);
}

void QBLuaMgr::LoadSound(const std::string& abName, const std::string& assetName,
                         Handler<std::optional<std::string>> complete) {
  const std::string name = StringHelper::Lower(assetName);
  QBLuaResMgr::Instance()->Load(abName, [=, this](std::shared_ptr<Bundle> bundle) {
    const bool isKept = KeepClip(bundle.get(), name);
    // This reference to the bundle goes before the callback runs; the kept copy is what plays.
    bundle.reset();
    complete(isKept ? std::optional(name) : std::nullopt);
  });
}

void QBLuaMgr::LoadSoundAsset(const std::string& fileName) {
  if (m_config.DebugMode || fileName.starts_with("http")) return;
  const std::string name = StringHelper::Lower(fileName), path = QBLuaConfig::BundlePath("hall_sound");
  Log::Info("LoadSoundAsset  " + name + " from ab " + path, "Sound");
  std::string error;
  KeepClip(Bundle::open(path, error).get(), name);
}

// ---- for developers ----

std::vector<QBLuaUIMgr::LuaPanelInfo> QBLuaUIMgr::Ask(const std::string& func) {
  const ScriptValue::Results told = QBLua::Call("UIMgrInspector", func, ScriptValue());
  std::vector<LuaPanelInfo> panels;
  if (!told || told->empty() || !fromJson(panels, told->front().Text().value_or(""))) return {};
  return panels;
}

}  // namespace app

/*
 * Brings the scenes on this device to the server's version, then fetches five lists of them.
 * start() asks for the version file; a usable reply goes to TakeVersion, which clears old scenes,
 * stores the new version and calls StartDownload. Each list then goes through Download on its own,
 * while update() waits for loadingCount to reach five. The stored progressKey carries the result
 * to the next start: 1 for a full run, 0 once a scene has failed.
 */
#include "app/script/AssetVersionUpdate.h"

#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/PathUtility.h"
#include "app/net/records/Envelopes.h"
#include "app/res/SoundComponent.h"
#include "engine/routine.h"

namespace app {

static const std::string versionFile = "assetVersionConfig.json", byteOrderMark = "\xEF\xBB\xBF";
static const char* const progressKey = "ResProgress";

static std::string localRes() { return Files::dataPath() + "/res"; }
static std::string withoutMark(const std::string& text) {
  return text.substr(text.starts_with(byteOrderMark) ? byteOrderMark.size() : 0);
}

void AssetVersionUpdate::start() {
  const bool resHotfix = GlobalConfig::Instance()->resHotfix;
  Log::Info("AssetVersionUpdate");
  Log::Info(std::string("resHotfix：  ") + (resHotfix ? "True" : "False"));
  if (resHotfix) {
    ReadLists();
    Log::Info("dir:" + localRes());
    if (!Files::exists(localRes())) Log::Info("不存在dir:" + localRes() + "，创建");
    Files::makeFolder(localRes());
    UpdateVersionConfig();
  } else {
    // Nothing to wait for: IsLoading() is false from here on.
    loadingCount = countMax;
  }
  for (const char* voice : {"xiaoxingtalk", "SoundTDQTips1", "SoundTDQTips2", "SoundTDQTips3", "SoundTDQTipsNextDay"})
    SoundComponent::LoadClip(voice);
}

void AssetVersionUpdate::ReadLists() {
  std::string text;
  PathConfig::ReadBuiltin("Config/UIPreloadPanel.json", text);
  const Value table = jsonOf(text);
  assetList.resize(countMax);
  for (size_t row = 0; row < assetList.size(); ++row) read(assetList[row], table["infoList"][row]["panelList"]);
}

// ---- the version ----

void AssetVersionUpdate::UpdateVersionConfig() {
  const std::string url = PathUtility::assetbundleServer + versionFile;
  Log::Info("assetVersionConfig url:" + url);
  Http::send({.url = url}, {this, &AssetVersionUpdate::OnVersionConfig});
}

void AssetVersionUpdate::OnVersionConfig(const HttpReply& reply) {
  const std::string text = withoutMark(reply.body);
  AssetVersion serverConfig;
  if (!reply.status) Log::Error("Download Error:" + reply.error);
  else Log::Info("versionconfig:" + text);
  // Without a usable reply, the stored version and the scenes stay as they are.
  if (reply.ok() && fromJson(serverConfig, text) && !serverConfig.version.empty()) TakeVersion(serverConfig, text);
  Log::Info("AssetVersionUpdate end");
}

void AssetVersionUpdate::TakeVersion(const AssetVersion& serverConfig, const std::string& text) {
  Log::Info("Server - AssetVersionConfig:" + serverConfig.version);
  const std::string path = Files::dataPath() + "/" + versionFile;
  std::string stored;
  AssetVersion localConfig;
  if (Files::read(path, stored) && fromJson(localConfig, withoutMark(stored)))
    Log::Info("Local - AssetVersionConfig:" + localConfig.version);
  // Equal versions are not enough: after a run with a failed scene the flag is 0, and all scenes
  // are dropped and fetched anew.
  const bool isCurrent = localConfig.version == serverConfig.version && Preferences::integer(progressKey) != 0;
  DeleDir(localRes(), !isCurrent);
  // Comes after DeleDir, which may just have removed this folder.
  Files::makeFolder(localRes() + "/" + GlobalConfig::Instance()->VersionCode());
  Files::write(path, byteOrderMark + text);
  StartDownload();
}

void AssetVersionUpdate::DeleDir(const std::string& dir, bool updateAll) {
  for (const std::string& name : Files::list(dir)) {
    const bool isFolder = std::filesystem::is_directory(dir + "/" + name);
    Log::Info(isFolder ? "version版本号:" + name : name);
    // Without updateAll, just the folder named after the present version code stays; loose files
    // and other folders go.
    if (updateAll || !isFolder || name != GlobalConfig::Instance()->VersionCode()) Files::remove(dir + "/" + name);
  }
}

// ---- the lists ----

void AssetVersionUpdate::StartDownload() {
  Log::Info("开始下载");
  assetList.resize(countMax);
  for (size_t list = 0; list < assetList.size(); ++list) after(nextFrame(), [=, this] { Download(list, 0); });
}

void AssetVersionUpdate::Download(size_t list, size_t index) {
  // Scenes of one list come one after another. An empty list is through at once, and counts like
  // the others.
  if (index == assetList[list].size()) return Log::Info("下载UI资源进度:" + std::to_string(++loadingCount));
  const std::string scene = StringHelper::Without(assetList[list][index], ".ab");  // the lists name files
  ResMgr::LoadAssetAsync(scene, *this, [=, this](std::shared_ptr<Bundle> bundle) {
    // The list goes on after a failure, so loadingCount can still get to 5; `setted` then keeps
    // update() from storing a 1 over the 0.
    if (!bundle) StopDownThread();
    Download(list, index + 1);
  });
}

void AssetVersionUpdate::StopDownThread() {
  setted = true;
  Preferences::set(progressKey, 0);
}

void AssetVersionUpdate::update() {
  if (setted || IsLoading()) return;
  setted = true;
  Preferences::set(progressKey, 1);
}

COMPONENT(AssetVersionUpdate)

}  // namespace app

/*
 * Loads assets out of bundles and counts their holders on two levels: AssetManager keeps assets by
 * the crc of their path, AssetBundleManager keeps bundles by the crc of their name. Outside the
 * editor mode a request waits in waitingList, moves to loadingList once its bundles are held, and
 * is read and handed over by later calls of Update, without which nothing moves. When the last
 * holder releases an asset, its entry goes and its bundle and dependencies are released in turn.
 * The table read by LoadAssetBundleConfig links the two levels, so it is loaded in the constructor
 * of AssetManager.
 */
#include "app/framework/AssetBundleLoader.h"

#include "app/baselib/QBResMgr.h"
#include "app/core/Log.h"
#include "engine/clock.h"

namespace app::VX {

// ---- bundles ----

bool AssetBundleManager::LoadAssetBundleConfig() {
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(m_Folder + "/" + m_ABConfigABName, error);
  const std::string* text = bundle ? bundle->text(m_ABConfigABName) : nullptr;
  AssetBundleConfig config;
  if (!text || !fromJson(config, *text)) {
    Log::Error("AssetBundleConfig is no exist!");
    return false;
  }
  // Cleared after the new table has been parsed, so a failed load leaves the old one in place.
  m_ConfigItemDic.clear();
  for (const ABBase& row : config.ABList) {
    // The crc is 64 bits wide in the record and is cut to the 32 that crcOf yields, or lookups
    // would not match.
    const ConfigItem item{uint32_t(row.Crc), row.AssetName, row.ABName, row.ABDependce};
    // Of two rows with the same crc the first stays, and the second is logged.
    if (!m_ConfigItemDic.emplace(item.Crc, item).second)
      Log::Error("重复的Crc 资源名:" + row.AssetName + " ab包名：" + row.ABName);
  }
  return true;
}

const ConfigItem* AssetBundleManager::LoadConfigItem(uint32_t crc) const {
  if (m_ConfigItemDic.contains(crc)) return &m_ConfigItemDic.at(crc);
  Log::Error("LoadResourceAssetBundle error: can not find crc " + std::to_string(crc) + " in AssetBundleConfig");
  return nullptr;
}

// Takes a hold on the bundle and on all it depends on, even when one fails to open. A caller that
// gets null for a known crc must therefore still call ReleaseAsset.
std::shared_ptr<Bundle> AssetBundleManager::LoadAssetBundle(uint32_t crc) {
  const ConfigItem* item = LoadConfigItem(crc);
  if (!item) return nullptr;
  const std::shared_ptr<Bundle> bundle = Hold(item->ABName);
  for (const std::string& name : item->DependAssetBundle) Hold(name);
  return bundle;
}

void AssetBundleManager::ReleaseAsset(const ConfigItem* item) {
  // Null is accepted, so the result of LoadConfigItem can be passed on unchecked.
  if (!item) return;
  for (const std::string& name : item->DependAssetBundle) Release(name);
  Release(item->ABName);
}

std::shared_ptr<Bundle> AssetBundleManager::Hold(const std::string& name) {
  AssetBundleItem& item = m_AssetBundleItemDic[crcOf(name)];
  // The first holder opens the bundle and later ones share it. A failed open is counted too: the
  // entry stays with a null bundle, and there is no second try until its count is back to 0.
  if (item.RefCount++ > 0) return item.AssetBundle;
  const std::string path = m_Folder + "/" + name;
  std::string error;
  item.AssetBundle = Bundle::open(path, error);
  if (!item.AssetBundle) Log::Error(" Load AssetBundle Error:" + path);
  return item.AssetBundle;
}

void AssetBundleManager::Release(const std::string& name) {
  const auto held = m_AssetBundleItemDic.find(crcOf(name));
  // The count drops only if the name is found. The bundle itself lives on while someone else, such
  // as a prefab asset, shares it.
  if (held == m_AssetBundleItemDic.end() || --held->second.RefCount > 0) return;
  Log::Debug("release " + name);
  m_AssetBundleItemDic.erase(held);
}

// ---- assets ----

static std::string describe(const Asset& asset) {
  if (const auto* clip = std::get_if<QBAudioClipPtr>(&asset)) return (*clip)->name;
  if (const auto* texture = std::get_if<QBTexturePtr>(&asset)) return (*texture)->picture.id();
  if (const auto* bundle = std::get_if<std::shared_ptr<Bundle>>(&asset)) return (*bundle)->scene()["name"].text();
  return isNull(asset) ? "name is null" : "a text";
}

// Tries the kinds in turn: clip, prefab, texture, text. For a prefab the asset is the bundle
// itself. If nothing fits, the result is an empty asset.
static Asset assetIn(const std::shared_ptr<Bundle>& bundle, const std::string& path, const std::string& name) {
  if (const QBAudioClipPtr clip = QBAudioClip::FromBundle(*bundle, name)) return clip;
  if (QBPrefabLoader::IfNamed(bundle, name)) return bundle;
  if (const QBTexturePtr texture = QBTexture::FromBundle(path, *bundle, name)) return texture;
  const std::string* text = bundle->text(name);
  return text ? Asset(std::make_shared<const std::string>(*text)) : Asset();
}

void ResouceItem::SetRefCount(int count) {
  m_RefCount = count;
  if (count < 0) Log::Error("refcount < 0" + std::to_string(count) + " ," + describe(m_Obj));
}

AssetManager::AssetManager(const std::string& folder) : m_AssetBundleManager(folder) {
  if (const ResManager* resources = Vexo::GetManager<ResManager>()) m_EditorResource = resources->EditorResource;
  m_AssetBundleManager.LoadAssetBundleConfig();
}

// Finding an asset counts as holding it, unless the caller passes 0.
AssetItem* AssetManager::GetCacheAssetItem(uint32_t crc, int addrefcount) {
  if (!AssetDic.contains(crc)) return nullptr;
  AssetItem& item = *AssetDic.at(crc);
  item.RefCount += addrefcount;
  item.LastUseTime = Time::realNow;
  return &item;
}

bool AssetManager::CacheAsset(const std::string& path, std::shared_ptr<AssetItem> item, int addrefcount) {
  if (!item) {
    Log::Error("ResouceItem is null, path: " + path);
    return false;
  }
  // An empty asset is logged but still cached; Finish relies on this and removes it again.
  if (isNull(item->Asset)) Log::Error("object is null, path: " + path);
  const uint32_t crc = item->Crc = crcOf(path);
  AssetDic[crc] = std::move(item);
  return GetCacheAssetItem(crc, addrefcount);
}

void AssetManager::LoadAsset(const std::string& path, OnAssetLoadComplete complete) {
  if (m_EditorResource) LoadAssetFromEditor(path, complete);
  else waitingList.push_back({.Path = path, .CompleteAction = std::move(complete)});
}

void AssetManager::LoadAssetFromEditor(const std::string& path, const OnAssetLoadComplete& complete) {
  if (path.empty()) return complete(path, {});
  if (!GetCacheAssetItem(crcOf(path))) CacheAsset(path, std::make_shared<AssetItem>());
  complete(path, Asset(AssetDic.at(crcOf(path))->Asset));
}

void AssetManager::LoadAssetFromAssetBundle(const std::string& path, const OnAssetLoadComplete& complete) {
  if (path.empty()) return complete(path, {});
  const uint32_t crc = crcOf(path);
  // The callback gets a copy, because it may release the asset and so erase the cached item. The
  // bundles are held once per cached asset, not once per request, so they are not touched here.
  if (const AssetItem* cached = GetCacheAssetItem(crc)) return complete(path, Asset(cached->Asset));
  const ConfigItem* config = m_AssetBundleManager.LoadConfigItem(crc);
  const std::shared_ptr<Bundle> bundle = config ? m_AssetBundleManager.LoadAssetBundle(crc) : nullptr;
  if (bundle) return loadingList.push_back({path, config->AssetName, complete, bundle});
  // Gives back the holds that LoadAssetBundle took although the bundle did not open. For an
  // unknown path config is null and nothing happens.
  m_AssetBundleManager.ReleaseAsset(config);
  complete(path, {});
}

// The entry leaves the list before its callback runs, so the callback can ask for more assets.
static auto takeFirst(auto& list) {
  auto first = std::move(list.front());
  list.pop_front();
  return first;
}

// Takes one step per call, and a load under way goes before a waiting one. An asset not yet cached
// needs three calls: one to hold its bundles, one to read it, one to hand it over. A cached one is
// handed over in the first.
void AssetManager::Update() {
  if (!loadingList.empty()) {
    AssetLoadAsyncOp& first = loadingList.front();
    if (first.Oper) Finish(takeFirst(loadingList));
    else first.Oper = assetIn(first.AssetBundle, first.Path, first.AssetName);
  } else if (!waitingList.empty()) {
    const AssetLoadAsyncOp next = takeFirst(waitingList);
    LoadAssetFromAssetBundle(next.Path, next.CompleteAction);
  }
}

void AssetManager::Finish(const AssetLoadAsyncOp& load) {
  const auto item = std::make_shared<AssetItem>(AssetItem{.Asset = *load.Oper});
  // The one who asked becomes the first holder. This also sets the item's Crc, which
  // DestoryAssetItem needs.
  CacheAsset(load.Path, item, isNull(item->Asset) ? 0 : 1);
  if (isNull(item->Asset)) DestoryAssetItem(*item);  // nobody could give it back, and its bundles would stay for ever
  load.CompleteAction(load.Path, *load.Oper);
}

bool AssetManager::ReleaseAsset(const Asset& asset) {
  // Shares the item, so that it outlives its removal from AssetDic in DestoryAssetItem.
  std::shared_ptr<AssetItem> holder;
  for (const auto& [crc, item] : AssetDic)
    if (item->Asset == asset) holder = item;
  if (!holder) {
    Log::Error("AssetDic里不存在改资源：" + describe(asset) + "  可能释放了多次");
    return false;
  }
  --holder->RefCount;
  DestoryAssetItem(*holder);
  return true;
}

void AssetManager::DestoryAssetItem(AssetItem& item) {
  Log::Info(describe(item.Asset) + " count = " + std::to_string(item.RefCount));
  // Copied first, since erasing the entry may destroy the item if the caller does not share it.
  const uint32_t crc = item.Crc;
  if (item.RefCount > 0 || !AssetDic.contains(crc)) return;
  m_NoRefrenceAssetMapList.Remove(&item);
  AssetDic.erase(crc);
  m_AssetBundleManager.ReleaseAsset(m_AssetBundleManager.LoadConfigItem(crc));
}

void AssetBundleLoader::LoadAsset(const std::string& assetName, AssetType, LoadAssetCallbacks callbacks,
                                  std::any userData) {
  // The callbacks and userData are captured by value, because the load may end in a later
  // OnUpdate. Init must have run before, as it creates the manager.
  m_AssetManager->LoadAsset(assetName, [=](const std::string& path, const Asset& asset) {
    if (isNull(asset)) callbacks.failure(path, LoadResourceStatus::AssetError, "Load Asset " + path + " err", userData);
    else callbacks.success(path, asset, 0, userData);
  });
}

}  // namespace app::VX

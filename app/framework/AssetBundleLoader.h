// The loader of assets that lie in bundles. It counts who holds each asset and each bundle, and lets go of them with
// the last holder. One asset loads at a time, in the order asked.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <deque>
#include <map>

#include "app/core/AppConfig.h"
#include "app/framework/AssetBundleConfig.h"
#include "app/framework/CMapList.h"
#include "app/framework/ResManager.h"

namespace app::VX {

struct ConfigItem {
  uint32_t Crc = 0;
  std::string AssetName, ABName;
  std::vector<std::string> DependAssetBundle;
};

class AssetBundleManager {
 public:
  explicit AssetBundleManager(std::string folder) : m_Folder(std::move(folder)) {}
  bool LoadAssetBundleConfig();
  const ConfigItem* LoadConfigItem(uint32_t crc) const;
  std::shared_ptr<Bundle> LoadAssetBundle(uint32_t crc);  // of that asset, with all that it depends on
  void ReleaseAsset(const ConfigItem* item);

 private:
  struct AssetBundleItem {
    std::shared_ptr<Bundle> AssetBundle;
    int RefCount = 0;
  };
  std::shared_ptr<Bundle> Hold(const std::string& name);
  void Release(const std::string& name);

  static constexpr const char* m_ABConfigABName = "assetbundleconfig";
  const std::string m_Folder;
  std::map<uint32_t, ConfigItem> m_ConfigItemDic;
  std::map<uint32_t, AssetBundleItem> m_AssetBundleItemDic;
};

struct AssetItem {
  uint32_t Crc = 0;
  VX::Asset Asset;
  int RefCount = 0;
  double LastUseTime = 0;  // real seconds
};

// An asset with all that is known of where it came from.
struct ResouceItem {
  uint32_t m_Crc = 0;
  std::string m_AssetName, m_ABName;
  std::vector<std::string> m_DependAssetBundle;
  std::shared_ptr<Bundle> m_AssetBundle;
  Asset m_Obj;
  int m_Guid = 0;
  double m_LastUseTime = 0;
  int RefCount() const { return m_RefCount; }
  void SetRefCount(int count);  // one below 0 is logged

 private:
  int m_RefCount = 0;
};

using OnAssetLoadComplete = Handler<const std::string& /*path*/, const Asset&>;

class AssetManager {
 public:
  explicit AssetManager(const std::string& folder);
  void LoadAsset(const std::string& path, OnAssetLoadComplete complete);
  bool ReleaseAsset(const Asset& asset);
  void Update();  // one step

  AssetItem* GetCacheAssetItem(uint32_t crc, int addrefcount = 1);
  bool CacheAsset(const std::string& path, std::shared_ptr<AssetItem> item, int addrefcount = 1);

 private:
  struct AssetLoadAsyncOp {
    std::string Path, AssetName;
    OnAssetLoadComplete CompleteAction;
    std::shared_ptr<Bundle> AssetBundle;
    std::optional<Asset> Oper;  // what was read, once it has begun
  };
  void LoadAssetFromEditor(const std::string& path, const OnAssetLoadComplete& complete);
  void LoadAssetFromAssetBundle(const std::string& path, const OnAssetLoadComplete& complete);
  void Finish(const AssetLoadAsyncOp& load);
  void DestoryAssetItem(AssetItem& item);

  std::map<uint32_t, std::shared_ptr<AssetItem>> AssetDic;
  CMapList<AssetItem> m_NoRefrenceAssetMapList;
  std::deque<AssetLoadAsyncOp> waitingList, loadingList;
  bool m_EditorResource = false;
  AssetBundleManager m_AssetBundleManager;
};

class AssetBundleLoader : public IResLoader {
 public:
  explicit AssetBundleLoader(std::string folder = PathConfig::builtin) : m_Folder(std::move(folder)) {}
  void Init() override { m_AssetManager.emplace(m_Folder); }
  void LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                 std::any userData) override;
  void OnUpdate(float, float) override { m_AssetManager->Update(); }
  void UnLoadAsset(const Asset& asset) override { m_AssetManager->ReleaseAsset(asset); }

 private:
  const std::string m_Folder;
  std::optional<AssetManager> m_AssetManager;
};

}  // namespace app::VX

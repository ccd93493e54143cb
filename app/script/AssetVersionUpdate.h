// For builds whose scenes come from the server (GlobalConfig::resHotfix), and whose own scene holds this component: it
// drops the scenes of an older version, and fetches the five lists of "Config/UIPreloadPanel" side by side. Such a
// build brings that table with it; this one fetches each scene when it opens.
#pragma once
#include "app/core/Singletons.h"
#include "engine/http.h"

namespace app {

class AssetVersionUpdate : public SingletonMono<AssetVersionUpdate> {
 public:
  static constexpr int countMax = 5;  // lists
  bool IsLoading() const { return loadingCount < countMax; }
  void StartDownload();
  void StopDownThread();  // this run no longer counts as finished
  static void DeleDir(const std::string& dir, bool updateAll);

  void start() override;
  void update() override;

 private:
  struct AssetVersion {
    std::string version;
    FIELDS(Record, version)
  };
  void ReadLists();
  void UpdateVersionConfig();
  void OnVersionConfig(const HttpReply& reply);
  void TakeVersion(const AssetVersion& serverConfig, const std::string& text);
  void Download(size_t list, size_t index);

  std::vector<std::vector<std::string>> assetList;
  int loadingCount = 0;
  bool setted = false;
};

}  // namespace app

// Loaders by name, each with a queue of its own: of bundles, pictures and scenes, at a web address or at
// "file:///path".
//
//   QBResMgr::Instance()->CreateABLoader("Lua").Load(address, [](std::shared_ptr<Bundle> bundle) { ... });
#pragma once
#include <deque>
#include <map>

#include "app/core/Singletons.h"
#include "engine/bundle.h"

namespace app {

struct ABRequestInfo {
  int serialId = 0;
  std::string uri;
};

class QBAssetBundleLoader : public Component {
 public:
  using Loaded = Handler<std::shared_ptr<Bundle>>;
  int maxThread = 1;
  bool save = false;  // what was fetched is kept on the disk, and read from there the next time
  FIELDS(Component, maxThread, save)

  // `complete` comes once, on a later frame, with null for what is no bundle. A bundle lasts while it is held.
  void Load(const std::string& uri, Loaded complete, Handler<int /*percent*/> progress = {});
  std::vector<ABRequestInfo> WaitingRequests() const;
  std::vector<ABRequestInfo> LoadingRequests() const;
  static std::string SavedPath(const std::string& uri);

 private:
  struct ABRequest {
    static inline int s_serial = 0;
    int serialId = s_serial++;
    std::string uri;
    Loaded complete;
    Handler<int> progress;
  };
  void StartNext();
  void ReadFile(const ABRequest& request, const std::string& path);
  void Download(const ABRequest& request);
  void End(const ABRequest& request, std::shared_ptr<Bundle> bundle);

  std::deque<ABRequest> m_requests;
  std::map<int, std::string> m_loadingRequests;  // their addresses
};

class QBTextureLoader : public Component {
 public:
  // The picture's id for Picture::image, empty when it could not be had; and the address that was asked for.
  void Load(const std::string& uri, Handler<const std::string&, const std::string&> complete);
};

class QBPrefabLoader : public Component {
 public:
  // Gives the bundle, to make copies of its scene from, if that scene has this name; otherwise null.
  void Load(const std::string& uri, const std::string& name, QBAssetBundleLoader::Loaded complete,
            Handler<int> progress = {});
  static std::shared_ptr<Bundle> IfNamed(std::shared_ptr<Bundle> bundle, const std::string& name);
};

class QBResMgr : public MonoSingleton<QBResMgr> {
 public:
  // The same name gives the same loader; none means "default".
  QBAssetBundleLoader& CreateABLoader(const std::string& name = {});
  QBTextureLoader& CreateTextureLoader(const std::string& name = {});
  QBPrefabLoader& CreatePrefabLoader(const std::string& name = {});

  void OnSingletonInit() override;

 private:
  Ref<Node> m_abRoot, m_textureRoot, m_audioRoot, m_prefabRoot;
};

}  // namespace app

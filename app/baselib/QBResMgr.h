// Loaders by name, each with a queue of its own: of bundles, pictures and scenes, at a web address or at
// "file:///path".
//
//   QBResMgr::Instance()->CreateABLoader("Lua").Load(address, [](std::shared_ptr<Bundle> bundle) { ... });
#pragma once
#include "app/baselib/LoadQueue.h"
#include "app/baselib/QBAssets.h"
#include "app/core/Singletons.h"

namespace app {

using ABRequestInfo = LoadRequestInfo;
using TextureRequestInfo = LoadRequestInfo;
using PrefabRequestInfo = LoadRequestInfo;

class QBAssetBundleLoader : public Component {
 public:
  using Loaded = Handler<std::shared_ptr<Bundle>>;
  int maxThread = 1;
  bool save = false;  // what was fetched is kept on the disk, and read from there the next time
  FIELDS(Component, maxThread, save)

  // `complete` comes once, on a later frame, with null for what is no bundle. A bundle lasts while it is held.
  void Load(const std::string& uri, Loaded complete, Handler<int /*percent*/> progress = {});
  std::vector<ABRequestInfo> WaitingRequests() const { return m_requests.Waiting(); }
  std::vector<ABRequestInfo> LoadingRequests() const { return m_requests.Loading(); }

 private:
  struct ABRequest {
    int serialId = 0;
    std::string uri;
    Loaded complete;
    Handler<int> progress;
  };
  void StartNext();
  void ReadFile(const ABRequest& request, const std::string& path);
  void ReadSaved(const ABRequest& request);
  void Download(const ABRequest& request);
  void End(const ABRequest& request, std::shared_ptr<Bundle> bundle);

  LoadQueue<ABRequest> m_requests;
};

// The newest request is served first: it is for what somebody looks at now.
class QBTextureLoader : public Component {
 public:
  using Loaded = Handler<QBTexturePtr /*null: it could not be had*/, const std::string& /*what was asked for*/>;
  int maxThread = 1;
  bool save = false;   // on the disk
  bool cache = false;  // in memory, for all of these loaders; from there a picture comes within the call
  FIELDS(Component, maxThread, save, cache)

  void Load(const std::string& uri, Loaded complete);  // "….ab" is a bundle with a picture named like the file
  void Clear();                                        // the cache
  std::vector<TextureRequestInfo> WaitingRequests() const { return m_requests.Waiting(); }
  std::vector<TextureRequestInfo> LoadingRequests() const { return m_requests.Loading(); }

 private:
  struct TextureRequest {
    int serialId = 0;
    std::string uri;
    Loaded complete;
  };
  void StartNext();
  void Unpack(const TextureRequest& request);
  void ReadFile(const TextureRequest& request);
  void ReadSaved(const TextureRequest& request);
  void Download(const TextureRequest& request);
  void End(const TextureRequest& request, QBTexturePtr texture);

  LoadQueue<TextureRequest> m_requests;
};

// A template is a bundle whose scene has a given name: `make()` gives copies of it. See QBSource for the addresses.
class QBPrefabLoader : public Component {
 public:
  int maxThread = 1;
  FIELDS(Component, maxThread)
  bool save() const { return m_save; }
  void SetSave(bool on);  // all of these loaders fetch through one bundle loader, so the last word counts for all

  void Load(const std::string& uri, const std::string& name, QBAssetBundleLoader::Loaded complete,
            Handler<int> progress = {});
  std::vector<PrefabRequestInfo> WaitingRequests() const { return m_requests.Waiting(); }
  std::vector<PrefabRequestInfo> LoadingRequests() const { return m_requests.Loading(); }
  static std::shared_ptr<Bundle> IfNamed(std::shared_ptr<Bundle> bundle, const std::string& name);

 private:
  struct PrefabRequest {
    int serialId = 0;
    std::string uri, name;
    QBAssetBundleLoader::Loaded complete;
    Handler<int> progress;
  };
  void StartNext();
  void End(const PrefabRequest& request, std::shared_ptr<Bundle> found);

  LoadQueue<PrefabRequest> m_requests;
  bool m_save = false;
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

// Assets by name, through a loader that can be exchanged: for what ships with the app, or for bundles.
//
//   resources.SetResLoader(std::make_unique<VX::ResourcesLoader>());
//   resources.LoadAsset("sound/BGMMain", {onSuccess, onFailure});
//
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <any>
#include <optional>
#include <variant>

#include "app/baselib/QBAssets.h"
#include "app/core/Vexo.h"

namespace app::VX {

// Nothing, a clip, a picture, a template or a text. Two are equal when they are the same one.
using Asset = std::variant<std::monostate, QBAudioClipPtr, QBTexturePtr, std::shared_ptr<Bundle>,
                           std::shared_ptr<const std::string>>;
enum class AssetType { Any, AudioClip, Texture, Template, Text };  // counted as in Asset
inline AssetType typeOf(const Asset& asset) { return AssetType(asset.index()); }
inline bool isNull(const Asset& asset) { return asset.index() == 0; }
template <class T> Asset assetOf(std::shared_ptr<T> held) { return held ? Asset(std::move(held)) : Asset(); }

enum class LoadResourceStatus { Success, NotReady, NotExist, DependencyError, TypeError, AssetError };

using LoadAssetSuccessCallback = Handler<const std::string&, const Asset&, float /*duration*/, const std::any&>;
using LoadAssetFailureCallback = Handler<const std::string&, LoadResourceStatus, const std::string&, const std::any&>;
struct LoadAssetCallbacks {  // each hears first of the asset's name, and last of the user data
  LoadAssetSuccessCallback success;
  LoadAssetFailureCallback failure;
};

struct IResLoader {
  virtual ~IResLoader() = default;
  virtual void Init() {}
  virtual void LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                         std::any userData) = 0;
  virtual void OnUpdate(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
  virtual void UnLoadAsset(const Asset&) {}
};

// A name is a path below the app's own files, without its ending. It always succeeds, though perhaps with nothing.
struct ResourcesLoader : IResLoader {
  void LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                 std::any userData) override;
};

class ResManager : public VexoManager {  // it throws VexoException, also in every frame, while it has no loader
 public:
  bool EditorResource = false;  // bundles are not read
  FIELDS(VexoManager, EditorResource)

  void SetResLoader(std::unique_ptr<IResLoader> loader);
  void LoadAsset(const std::string& assetName, LoadAssetCallbacks callbacks, std::any userData = {});
  void LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                 std::any userData = {});
  void UnloadAsset(const Asset& asset) { Loader().UnLoadAsset(asset); }
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  IResLoader& Loader() const;
  std::unique_ptr<IResLoader> m_ResLoader;
};

}  // namespace app::VX

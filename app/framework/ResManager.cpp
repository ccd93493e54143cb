/*
 * Looks up assets that ship with the app by names without endings, and passes requests from
 * ResManager to the loader it holds. ResManager checks a request first and throws on misuse; after
 * that the loader answers through the callbacks. ResourcesLoader does its lookup in a call posted
 * to the world.
 */
#include "app/framework/ResManager.h"

#include "engine/world.h"

namespace app::VX {

static Asset builtInPicture(const std::string& name) {
  std::string file;
  // The first ending that exists wins: with both "x.webp" and "x.png" present, the webp is used.
  for (const char* ending : {".webp", ".png", ".jpg"})
    if (QBResources::Read(name + ending, file)) return assetOf(QBTexture::FromFile(name + ending, std::move(file)));
  return {};
}
static Asset builtInText(const std::string& name) {
  std::string file;
  for (const char* ending : {".json", ".txt"})
    if (QBResources::Read(name + ending, file)) return std::make_shared<const std::string>(std::move(file));
  return {};
}

static Asset builtIn(const std::string& name, AssetType type) {
  switch (type) {
    case AssetType::AudioClip: return assetOf(QBResources::LoadAudio(name));
    case AssetType::Texture: return builtInPicture(name);
    case AssetType::Template: return assetOf(QBResources::LoadTemplate(name));
    case AssetType::Text: return builtInText(name);
    case AssetType::Any: break;
  }
  // Kinds are tried in this order, so a name shared by a clip and a picture gives the clip. Each
  // inner call has a definite kind, so the recursion goes one level deep.
  for (const AssetType each : {AssetType::AudioClip, AssetType::Texture, AssetType::Template, AssetType::Text})
    if (const Asset found = builtIn(name, each); !isNull(found)) return found;
  return {};
}

void ResourcesLoader::LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                                std::any userData) {
  // Captured by value, so the posted call does not depend on the caller's variables. A name that
  // is not found still goes to the success handler, with an empty asset.
  World::post([=] { callbacks.success(assetName, builtIn(assetName, assetType), 0, userData); });
}

IResLoader& ResManager::Loader() const {
  if (!m_ResLoader) throw VexoException("ResLoader is invalid.");
  return *m_ResLoader;
}
void ResManager::SetResLoader(std::unique_ptr<IResLoader> loader) {
  m_ResLoader = std::move(loader);
  // Going through Loader() makes a null loader throw here, after the former one has been dropped.
  Loader().Init();
}

void ResManager::LoadAsset(const std::string& assetName, LoadAssetCallbacks callbacks, std::any userData) {
  LoadAsset(assetName, AssetType::Any, std::move(callbacks), std::move(userData));
}
void ResManager::LoadAsset(const std::string& assetName, AssetType assetType, LoadAssetCallbacks callbacks,
                           std::any userData) {
  if (assetName.empty()) throw VexoException("Asset name is invalid.");
  if (!callbacks.success && !callbacks.failure) throw VexoException("Load asset callbacks is invalid.");
  Loader().LoadAsset(assetName, assetType, std::move(callbacks), std::move(userData));
}

void ResManager::OnUpdate(float elapseSeconds, float realElapseSeconds) {
  Loader().OnUpdate(elapseSeconds, realElapseSeconds);
}

COMPONENT(ResManager)

}  // namespace app::VX

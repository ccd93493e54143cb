// For scripts: what ships with the app and what its asset server has, each alone or a list one after the other. The app
// itself asks ResourcesMgr, whose answers end with the page that wanted them.
#include "app/baselib/QBCache.h"
#include "app/core/ImageMgr.h"
#include "app/net/PathUtility.h"
#include "app/res/ResourcesMgr.h"
#include "app/script/Offer.h"
#include "app/script/Reach.h"
#include "app/ui/UIManager.h"

namespace app {

using Name = const std::string&;
using Names = const std::vector<std::string>&;
using BundlePtr = std::shared_ptr<Bundle>;

struct AssetAB {  // one of a list
  int resIndex = 0;
  std::string assetName;
  BundlePtr assetRes;
};
SCRIPT_RECORD(AssetAB, resIndex, assetName, assetRes)
using Piece = Handler<const AssetAB&, bool /*it is the last*/>;

static void loadServerList(Names names, Piece piece) {
  ResourcesMgr::Instance()->LoadAssetbundleArrServer(names, *UIManager::Instance(), [=](size_t i, BundlePtr bundle) {
    piece({int(i), names[i], bundle}, i + 1 == names.size());
  });
}
static void loadList(Names paths, Piece piece) {
  for (size_t i = 0; i < paths.size(); ++i)
    piece({int(i), paths[i], ResourcesMgr::Load(paths[i])}, i + 1 == paths.size());
}

static BundlePtr loadKept(Name name, Name path) {  // one that is missing is not looked for again
  QBCache& cache = QBCacheMgr::Instance()->GetCache("Templates");
  if (!cache.Get(name).has_value()) cache.Set(name, ResourcesMgr::Load(path + name));
  return std::any_cast<BundlePtr>(cache.Get(name));
}

static Node* instantiate(Ref<Node> original, Ref<Node> parent, float x, float y, float, float scaleX, float scaleY) {
  if (!original) return nullptr;
  Node& copy = crossing::copyOf(*original, parent ? *parent : *original->parent());
  copy.position = {x, y};
  copy.scale = {scaleX, scaleY};
  return &copy;
}

static void loadPicture(Name name, Name url, Handler<Name, bool, Name> complete) {
  ImageMgr::Instance()->GetImage(ownAddress(url), *UIManager::Instance(),
                                 [=](Name picture) { complete(name, !picture.empty(), picture); });
}
static void showPicture(Name name, Ref<Picture> on, Name url, Handler<Name, bool> complete) {
  ResourcesMgr::Instance()->LoadImg2Sp(ownAddress(url), on, [=](bool isShown) { complete(name, isShown); });
}
static void requestPicture(Name path, Handler<Name> complete) {
  ownAddress(PathUtility::unitImgPrefix + path);
  ResourcesMgr::Instance()->RequestPic(path, *UIManager::Instance(), complete);
}

ANNOUNCE(resourcesForScripts) {
  Offer("ResourcesMgr")
      .IsItsInstance()
      .Function("Load", &ResourcesMgr::Load)
      .Function("LoadResArrAsync", loadList)
      .Function("LoadAssetbundleArrServer", loadServerList)
      .Function("LoadCacheTemplates", loadKept)
      .Function("InstantiateInstance", instantiate)
      .Function("LoadImg", loadPicture)
      .Function("LoadImg2Sp", showPicture)
      .Function("RequestPic", requestPicture)
      .Function("RequestPicTexture", requestPicture);
}

}  // namespace app

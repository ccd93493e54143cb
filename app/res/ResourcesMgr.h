// What screens ask of the asset server arrives once or is plainly absent: `complete` comes exactly once, with null when
// the bundle could not be had, and never when its owner is gone. While there is no network the request waits behind the
// no-network panel and goes on from there.
//
//   ResourcesMgr::Instance()->Download("GamePrimaryT1L2", *this, [=](std::shared_ptr<Bundle> game) { ... });
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/core/Singletons.h"
#include "engine/bundle.h"
#include "engine/http.h"
#include "engine/ui.h"

namespace app {

class ResourcesMgr : public SingletonMono<ResourcesMgr> {
 public:
  using Loaded = Handler<std::shared_ptr<Bundle>>;
  using Progress = Handler<int /*percent*/, const std::string& /*what is going on*/>;

  // What this device has is there within the call. Anything else is fetched and kept for this version of the app.
  // `deleteFile`: what this device has is replaced.
  void Download(const std::string& bundleName, Component& owner, Loaded complete, Progress progress = {},
                bool deleteFile = false);
  // Several, side by side. `piece` gets them one by one, in the order of their names.
  void DownloadArr(const std::vector<std::string>& names, Component& owner,
                   Handler<size_t /*index*/, std::shared_ptr<Bundle>> piece);
  // From the server every time and never kept: tables that may be other ones tomorrow.
  void LoadAssetbundleServer(const std::string& bundleName, Component& owner, Loaded complete);
  void LoadAssetbundleArrServer(const std::vector<std::string>& names, Component& owner,
                                Handler<size_t /*index*/, std::shared_ptr<Bundle>> piece);  // as DownloadArr
  // What ships with the app, by its path there ("scene/parts"); null when there is none.
  static std::shared_ptr<Bundle> Load(const std::string& resName);

  // A picture of the content server, by its relative path: its id for Picture::image, empty when it could not be had.
  void RequestPic(const std::string& imgUrlName, Component& owner, Handler<const std::string&> complete);
  // One by its whole address. The picture's node is switched on with it.
  void LoadImg2Sp(const std::string& imgUrl, Ref<Picture> on, Handler<bool /*it shows*/> callBack = {});
  void ResStopAllRoutine(const Component& owner);  // what it asked for does not arrive any more

  void start() override;
  void update() override;

 private:
  struct Caller {
    Ref<Component> owner;
    Loaded complete;
    Progress progress;
    bool isThere() const { return owner && !owner->ended(); }
  };
  struct Request {
    std::string name;
    bool isKept = false;
    std::vector<Caller> callers;  // none: nobody wants it any more
    uint64_t http = 0;
    int tries = 0;
    bool heard = false;  // the server began to send it
  };
  using Asked = std::shared_ptr<Request>;
  void Ask(const std::string& name, bool isKept, Caller caller);
  void Send(Asked request);
  void Answered(Asked request, const HttpReply& reply);
  void Failed(Asked request, int status, const std::string& error);
  static void Tell(Asked request, int percent, const char* message);
  void Finish(Asked request, std::shared_ptr<Bundle> bundle);
  template <class F> void Drop(const F& isGone);

  std::vector<Asked> underWay;
};

struct ResMgr {
  // A scene that the server offers for this version of the app. It is kept, so asking early makes it ready for later.
  static void LoadAssetAsync(const std::string& assetName, Component& owner, ResourcesMgr::Loaded complete);
  static bool LocalBundleExist(const std::string& assetName);

  // Any file, to a place that the screen knows. It appears there only when it is complete.
  static void SaveWWW(const std::string& url, const std::string& path, Handler<bool /*it is there*/> callBack = {});
  // The same, with each step told: see the record.
  static void DownloadByHttpWebRequestCrt(const std::string& URL, const std::string& savePath,
                                          Handler<const struct AndroidDownLoadResponse&> downloadCallback);
};

}  // namespace app

/*
 * Fetches bundles from the asset server, keeps them on the device and hands them to the components
 * that asked. A call for a bundle looks on the device first if it may, then goes through Ask,
 * which joins it to a request under way or sends a new one. The reply passes through Answered to
 * Finish, or to Failed, which tries again, waits for the network or gives up with null. The list
 * underWay holds the open requests, and each request holds its callers. A caller whose owner has
 * ended hears nothing more, and a request without callers is aborted.
 */
#include "app/res/ResourcesMgr.h"

#include <algorithm>

#include "app/core/Announce.h"
#include "app/core/AppPart.h"
#include "app/core/BaseJson.h"
#include "app/core/GameRoot.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/StringHelper.h"
#include "app/net/PathUtility.h"
#include "app/net/WebConnector.h"
#include "app/net/records/Accounts.h"
#include "engine/files.h"
#include "engine/guard.h"
#include "engine/routine.h"
#include "engine/worker.h"

namespace app {

// Counts the first try too: four tries have three pauses between them.
static constexpr int mostTries = 4;
static constexpr double WAIT_REDOWNLOAD = 0.5, DOWNLOAD_OVERTIME = 5;  // seconds
static constexpr double LIMT_PROGRESS = 0.01, LIMT_OF_TABLE = 0.001;   // a slower download begins anew

static std::string addressOf(const std::string& name) { return PathUtility::assetbundleServer + name + ".ab"; }
// Named after the whole address: bundles of another server are other files, and no name leads out of the folder.
static std::string localPath(const std::string& name) {
  const char* folder = name.starts_with("res/") ? "/res/" : "/bundles/";  // scenes have a version of their own
  // The address is hashed in lower case, so "Table" and "table" share one file, just as Ask joins
  // their requests. The version is part of the path, so a new version starts with an empty folder
  // and fetches anew.
  return Files::dataPath() + folder + GlobalConfig::Instance()->VersionCode() + "/" +
         StringTool::CreateMD5Hash(StringHelper::Lower(addressOf(name))) + ".ab";
}

// Content is packed with the app: another build of the same version may have changed every game and picture.
void ResourcesMgr::start() {
  const std::string& build = GlobalConfig::Instance()->RuntimeConfig.buildTime;
  // Without a build time nothing is removed. A device with no stored build is cleared once.
  if (build.empty() || build == Preferences::text("contentBuild")) return;
  for (const char* folder : {"/bundles", "/res"}) Files::remove(Files::dataPath() + folder);
  Files::remove(PathConfig::LocalImagePath());
  // Stored after the removal: if the app ends in between, the next start clears again.
  Preferences::set("contentBuild", build);
}

// ---- asking ----

void ResourcesMgr::Download(const std::string& bundleName, Component& owner, Loaded complete, Progress progress,
                            bool deleteFile) {
  const std::string local = localPath(bundleName);
  // With deleteFile the old file is not removed here but overwritten when the new one arrives, so
  // it outlives a failed download.
  if (!deleteFile && Files::exists(local)) {
    std::string error;
    if (const std::shared_ptr<Bundle> bundle = Bundle::open(local, error)) {
      // An empty handler may be called: progress is {} by default and nothing tests it. The caller
      // gets its bundle before Download returns, so whatever complete needs must be ready before
      // the call.
      progress(100, "解压完成");
      return complete(bundle);
    }
    // A file that does not open is no failure for the caller. It is fetched like a missing one,
    // and the arrival overwrites it.
    Log::Warn("本地解压出错:" + bundleName + " " + error);
  }
  Ask(bundleName, true, {owner, std::move(complete), std::move(progress)});
}
void ResourcesMgr::LoadAssetbundleServer(const std::string& bundleName, Component& owner, Loaded complete) {
  Ask(bundleName, false, {owner, std::move(complete), {}});
}
void ResourcesMgr::RequestPic(const std::string& imgUrlName, Component& owner, Handler<const std::string&> complete) {
  ImageMgr::Instance()->GetImage(PathUtility::unitImgPrefix + imgUrlName, owner, std::move(complete));
}

void ResourcesMgr::LoadImg2Sp(const std::string& imgUrl, Ref<Picture> on, Handler<bool> callBack) {
  ImageMgr::Instance()->Show(imgUrl, on, 0, [=](bool isShown) {
    if (isShown) on->node().setActive(true);
    callBack(isShown);
  });
}

std::shared_ptr<Bundle> ResourcesMgr::Load(const std::string& resName) {
  // This text is logged only for an unsafe name, because Bundle::open does not run then and cannot
  // give a reason.
  std::string error = "no built-in resource can have that name";
  const bool isSafe = Files::safeName(resName);
  std::shared_ptr<Bundle> bundle = isSafe ? Bundle::open(PathConfig::builtin + "/" + resName + ".ab", error) : nullptr;
  if (!bundle) Log::Error(resName + ": " + error);
  return bundle;
}

using Piece = Handler<size_t, std::shared_ptr<Bundle>>;
using Load = Handler<const std::string&, ResourcesMgr::Loaded>;
// Loads run side by side, but pieces are handed out by index. If three names arrive as 2, 0, 1,
// the first arrival hands out nothing, the second gives piece 0, and the third gives pieces 1 and
// 2.
static void inOrder(const std::vector<std::string>& names, Component& owner, Piece piece, Load load) {
  struct List {
    std::vector<std::shared_ptr<Bundle>> bundles;
    // Kept apart from the pointers because null is an arrival too: a missing bundle must not hold
    // up those after it.
    std::vector<bool> arrived;
    size_t next = 0;
  };
  // Both lists get their full size before the first load, since a bundle on the device arrives
  // within the loop below. A number cannot become a pointer to a bundle, so the inner braces mean
  // that many empty pointers.
  const auto list = std::make_shared<List>(List{{names.size(), nullptr}, std::vector<bool>(names.size())});
  const Ref<Component> there = owner;
  for (size_t i = 0; i < names.size(); ++i)
    load(names[i], [=](std::shared_ptr<Bundle> bundle) {
      list->bundles[i] = std::move(bundle);
      list->arrived[i] = true;
      // The owner is looked at before each piece, because the piece before may have ended it.
      while (there && !there->ended() && list->next < list->arrived.size() && list->arrived[list->next]) {
        // The index moves on before piece runs, so an arrival caused by piece itself cannot hand
        // out the same one twice.
        const size_t index = list->next++;
        piece(index, std::move(list->bundles[index]));
      }
    });
}
void ResourcesMgr::DownloadArr(const std::vector<std::string>& names, Component& owner, Piece piece) {
  inOrder(names, owner, piece, [&](const std::string& name, Loaded done) { Download(name, owner, done); });
}
void ResourcesMgr::LoadAssetbundleArrServer(const std::vector<std::string>& names, Component& owner, Piece piece) {
  inOrder(names, owner, piece, [&](const std::string& name, Loaded done) { LoadAssetbundleServer(name, owner, done); });
}

// ---- one request for all who want the same ----

void ResourcesMgr::Ask(const std::string& name, bool isKept, Caller caller) {
  if (!Files::safeName(name)) {
    Log::Error("no bundle can have the name \"" + name + "\"");
    return caller.complete(nullptr);
  }
  // The first caller's spelling stays in the address. One caller who wants the bundle kept is
  // enough to have it kept for all.
  for (const Asked& request : underWay)
    if (StringHelper::Lower(request->name) == StringHelper::Lower(name)) {
      request->isKept |= isKept;
      return request->callers.push_back(std::move(caller));
    }
  // Send holds its own pointer to the request, so the list may grow or shrink meanwhile.
  Send(underWay.emplace_back(std::make_shared<Request>(Request{name, isKept, {std::move(caller)}})));
}

void ResourcesMgr::Send(Asked request) {
  // A pause or a wait for the network can outlast the callers. Drop has emptied the request by
  // then, and the late retry ends here.
  if (request->callers.empty()) return;
  const Ref<ResourcesMgr> self = this;
  // Belongs to this try only: Failed asks whether the last one brought any data.
  request->heard = false;
  request->http = Http::send(
      {.url = addressOf(request->name),
       .timeout = 0,
       .stall = DOWNLOAD_OVERTIME,
       .stallPart = request->isKept ? LIMT_PROGRESS : LIMT_OF_TABLE},
      [=](const HttpReply& reply) {
        if (self) self->Answered(request, reply);
      },
      [=](double part) {
        request->heard |= part > 0;
        Tell(request, int(part * 100), "正在下载课程");
      });
}
void ResourcesMgr::Tell(Asked request, int percent, const char* message) {
  // Works on a copy, because a progress handler may ask for the same bundle or stop its own
  // requests, which changes the list.
  for (const Caller& caller : std::vector(request->callers))
    if (caller.isThere()) caller.progress(percent, message);
}

void ResourcesMgr::Answered(Asked request, const HttpReply& reply) {
  std::string error = "status " + std::to_string(reply.status);
  // A whole reply that is no readable bundle also goes to Failed, with a status such as 200, and
  // is therefore not asked for again.
  const std::shared_ptr<Bundle> bundle = reply.ok() ? Bundle::read(reply.body, error) : nullptr;
  if (!bundle)
    return Failed(request, reply.status, reply.status ? addressOf(request->name) + ": " + error : reply.error);
  // The callers get the bundle from memory without waiting for the disk. If the write fails, the
  // next call simply fetches again. The path is worked out here, before the worker starts.
  if (request->isKept)
    Worker::run([path = localPath(request->name), body = reply.body] { return Files::write(path, body); }, [](bool) {});
  Tell(request, 100, "下载完成！");
  Finish(request, bundle);
}

void ResourcesMgr::Failed(Asked request, int status, const std::string& error) {
  const Ref<ResourcesMgr> self = this;
  const Handler<> again = [=] {
    if (self) self->Send(request);
  };
  const bool isFinal = status > 0 && status < 500;  // a whole answer; asking again would not help
  // A 404 ends at once; status 0 or 503 is tried again while the count reaches 1, 2 and 3, and
  // given up at the fourth failure.
  if (!isFinal && ++request->tries < mostTries) {
    Log::Warn("重新下载 " + error);
    Tell(request, 0, "请求超时，重新请求");
    after(realSeconds(WAIT_REDOWNLOAD), again);
    return;
  }
  // After a wait for the network the request has its full number of tries again.
  request->tries = 0;
  // Nobody waits for a table: it brings up no panel of its own, but goes on with the others.
  const bool isMissed = request->isKept || !NetCheck::reachable;
  // WaitForNetwork stands last because it takes the handler: it may be asked only when the request
  // really is to wait. A download that broke off after some data ends with null instead.
  if (!status && !request->heard && isMissed && WebConnector::WaitForNetwork(again)) return;
  Log::Warn("下载失败:" + error);
  Finish(request, nullptr);
}

void ResourcesMgr::Finish(Asked request, std::shared_ptr<Bundle> bundle) {
  // The request leaves the list and loses its callers before anyone is told, so a complete that
  // asks for the same name starts a new request and does not join a finished one.
  std::erase(underWay, request);
  for (const Caller& caller : std::exchange(request->callers, {}))
    if (caller.isThere()) guarded(caller.owner.get(), "an arrival", [&] { caller.complete(bundle); });
}

// ---- nobody wants it any more ----

template <class F> void ResourcesMgr::Drop(const F& isGone) {
  std::erase_if(underWay, [&](const Asked& request) {
    // A request shared by several screens goes on as long as one of them is left.
    std::erase_if(request->callers, isGone);
    if (!request->callers.empty()) return false;
    Http::abort(request->http);
    return true;
  });
}
void ResourcesMgr::ResStopAllRoutine(const Component& owner) {
  Drop([&](const Caller& caller) { return caller.owner.get() == &owner; });
}
void ResourcesMgr::update() {
  Drop([](const Caller& caller) { return !caller.isThere(); });
}

APP_PART(ResourcesMgr)

// ---- tables ----

ANNOUNCE(hooks) {
  RemoteTables::load = [](const std::string& name, Handler<const std::string&> complete) {
    const Ref<ResourcesMgr> self = ResourcesMgr::Instance();
    if (!self) return complete("");
    // The manager itself is the owner, so the load does not depend on a screen. A missing manager,
    // bundle or entry gives an empty text.
    self->LoadAssetbundleServer(name, *self, [=](std::shared_ptr<Bundle> bundle) {
      const std::string* text = bundle ? bundle->text(name + ".json") : nullptr;
      complete(text ? *text : std::string());
    });
  };
}

// ---- scenes and other files ----

static std::string sceneName(const std::string& assetName) {
  // For version 2.4.0, "MapPanel" becomes "res/2.4.0/MapPanel". The leading "res/" is what makes
  // localPath choose the folder for scenes.
  return "res/" + GlobalConfig::Instance()->VersionCode() + "/" + assetName;
}
void ResMgr::LoadAssetAsync(const std::string& assetName, Component& owner, ResourcesMgr::Loaded complete) {
  ResourcesMgr::Instance()->Download(sceneName(assetName), owner, std::move(complete));
}
bool ResMgr::LocalBundleExist(const std::string& assetName) { return Files::exists(localPath(sceneName(assetName))); }

namespace {
enum DownloadCode { Saved = 200, NotFetched, NotSaved, Running = 300 };  // as the host tells them
}

void ResMgr::DownloadByHttpWebRequestCrt(const std::string& URL, const std::string& savePath,
                                         Handler<const AndroidDownLoadResponse&> downloadCallback) {
  // No owner is asked for here, so steps are told even when the screen has gone; the callback must
  // look after that itself.
  const auto tell = [=](int code, int progress) {
    AndroidDownLoadResponse step;
    step.code = code;
    step.url = URL;
    step.progress = progress;
    downloadCallback(step);
  };
  const auto done = [=](const HttpReply& reply) {
    if (reply.ok()) return tell(Saved, 100);
    Log::Error((reply.isUnsaved ? "存储失败:" : "下载失败:") +
               (reply.status ? URL + ": status " + std::to_string(reply.status) : reply.error));
    tell(reply.isUnsaved ? NotSaved : NotFetched, 0);
  };
  // The limit is 4294967296 bytes. The cast comes before the shift because the result does not fit
  // in 32 bits. There is one try only, with no retry as for bundles.
  Http::send({.url = URL, .saveTo = savePath, .timeout = 0, .mostBytes = int64_t(4) << 30}, done,
             [=](double part) { tell(Running, int(part * 100)); });
}
void ResMgr::SaveWWW(const std::string& url, const std::string& path, Handler<bool> callBack) {
  DownloadByHttpWebRequestCrt(url, path, [=](const AndroidDownLoadResponse& step) {
    // Running steps are passed over, so the callback comes once; 201 and 202 both give false.
    if (step.code != Running) callBack(step.code == Saved);
  });
}

}  // namespace app

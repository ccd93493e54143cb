/*
 * Runs three kinds of loaders on the same cycle: Load queues a request, StartNext takes one up and
 * picks its route, and End calls back, closes the request and starts the next. Each route has to
 * finish in End, or its request stays under way and holds its place. Pictures from bundles and
 * templates are fetched through bundle loaders of their own, so such a request passes through two
 * queues. QBResMgr keeps the loaders as components on named child nodes.
 */
#include "app/baselib/QBResMgr.h"

#include <cmath>
#include <filesystem>

#include "app/baselib/QBCache.h"
#include "app/baselib/QBSave.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/guard.h"
#include "engine/http.h"

namespace app {

static constexpr std::string_view fileScheme = "file://";

// ---- bundles ----

void QBAssetBundleLoader::Load(const std::string& uri, Loaded complete, Handler<int> progress) {
  m_requests.Append({.uri = uri, .complete = std::move(complete), .progress = std::move(progress)});
  StartNext();
}

// A local file comes first and is never copied to the disk store. The store is asked only while
// `save` is on; otherwise even a bundle kept earlier is fetched anew.
void QBAssetBundleLoader::StartNext() {
  const auto request = m_requests.Begin(maxThread);
  if (!request) return;
  if (request->uri.starts_with(fileScheme)) ReadFile(*request, request->uri.substr(fileScheme.size()));
  else if (save && QBSave::Instance()->ExistAB(request->uri)) ReadSaved(*request);
  else Download(*request);
}

void QBAssetBundleLoader::ReadFile(const ABRequest& request, const std::string& path) {
  // A bare `this` is enough here, because QBSave::Read calls back only while its owner is there
  // and has not ended.
  QBSave::Read(*this, path, [this, request, path](std::string& file) {
    std::string error;
    const std::shared_ptr<Bundle> bundle = Bundle::read(std::move(file), error);
    if (bundle) request.progress(100);
    else Log::Warn(path + " is absent, or a " + error);
    End(request, bundle);
  });
}

void QBAssetBundleLoader::ReadSaved(const ABRequest& request) {
  const auto read = [self = Ref(this), request](std::shared_ptr<Bundle> bundle) {
    if (!self) return;
    // The request stays under way during the fall back to the web, so its callback still comes
    // only once. If `save` is on, a good download then overwrites the copy.
    if (bundle) self->End(request, bundle);
    else self->Download(request);  // a damaged copy
  };
  QBSave::Instance()->LoadAB(request.uri, read, request.progress);
}

void QBAssetBundleLoader::Download(const ABRequest& request) {
  // `saves` is fixed when the request is sent, so switching `save` meanwhile changes neither the
  // keeping of this bundle nor the scale of its progress.
  const auto done = [self = Ref(this), request, saves = save](const HttpReply& reply) {
    if (!self) return;
    // This text stands for a failed reply; after a good one, Bundle::read gets the string to put
    // its own reason there.
    std::string error = reply.status ? "status " + std::to_string(reply.status) : reply.error;
    const std::shared_ptr<Bundle> bundle = reply.ok() ? Bundle::read(reply.body, error) : nullptr;
    if (!bundle) Log::Warn("no bundle came from " + request.uri + ": " + error);
    if (bundle && saves) QBSave::Instance()->SaveAB(request.uri, reply.body);
    if (bundle) request.progress(100);
    self->End(request, bundle);
  };
  const int share = save ? 50 : 100;  // saving is the other half
  Http::send({.url = request.uri, .timeout = 0}, done, [self = Ref(this), request, share](double part) {
    // With half of the bytes here, this reports 25 when the bundle will be saved and 50 when not.
    // The step to 100 comes from `done`, after the saving.
    if (self) request.progress(int(std::lround(part * share)));
  });
}

void QBAssetBundleLoader::End(const ABRequest& request, std::shared_ptr<Bundle> bundle) {
  // The request still counts as under way while its callback runs; its place is given up only
  // afterwards.
  guarded(this, "an arrival", [&] { request.complete(bundle); });
  m_requests.End(request);
  StartNext();
}

// ---- pictures ----

static QBCache& pictureCache() { return QBCacheMgr::Instance()->GetCache("QBTextureLoader"); }

void QBTextureLoader::Clear() { pictureCache().Clear(); }

void QBTextureLoader::Load(const std::string& uri, Loaded complete) {
  m_requests.Prepend({.uri = uri, .complete = std::move(complete)});
  StartNext();
}

void QBTextureLoader::StartNext() {
  const auto request = m_requests.Begin(maxThread);
  if (!request) return;
  // Get returns a copy, which holds the picture through End even if the callback clears the cache.
  // An entry that is no picture ends as null and is not fetched.
  const std::any cached = cache ? pictureCache().Get(request->uri) : std::any();
  const QBTexturePtr* texture = std::any_cast<QBTexturePtr>(&cached);
  if (cached.has_value()) End(*request, texture ? *texture : nullptr);
  else if (request->uri.ends_with(".ab")) Unpack(*request);
  else if (request->uri.starts_with(fileScheme)) ReadFile(*request);
  else if (save) ReadSaved(*request);
  else Download(*request);
}

void QBTextureLoader::Unpack(const TextureRequest& request) {
  const auto arrived = [self = Ref(this), request](std::shared_ptr<Bundle> bundle) {
    // For ".../faces/ann.ab" the name is "ann".
    const std::string name = std::filesystem::path(request.uri).stem();
    if (self) self->End(request, bundle ? QBTexture::FromBundle(request.uri, *bundle, name) : nullptr);
  };
  // This bundle loader has its own `save` and maxThread; those of the picture loader do not reach
  // it.
  QBResMgr::Instance()->CreateABLoader("Texture").Load(request.uri, arrived);
}

void QBTextureLoader::ReadFile(const TextureRequest& request) {
  QBSave::Read(*this, request.uri.substr(fileScheme.size()),
               [this, request](std::string& file) { End(request, QBTexture::FromFile(request.uri, std::move(file))); });
}

void QBTextureLoader::ReadSaved(const TextureRequest& request) {
  QBSave::Instance()->LoadTexture(request.uri, [self = Ref(this), request](QBTexturePtr texture) {
    if (!self) return;
    // Null covers both a picture never saved and one that cannot be read, so nothing asks
    // beforehand whether the file exists.
    if (texture) self->End(request, texture);
    else self->Download(request);
  });
}

void QBTextureLoader::Download(const TextureRequest& request) {
  Http::send({.url = request.uri}, [self = Ref(this), request](const HttpReply& reply) {
    if (!self) return;
    const QBTexturePtr texture = reply.ok() ? QBTexture::FromFile(request.uri, reply.body) : nullptr;
    // The bytes are kept as they came, but only once they have proved to be a picture. Here `save`
    // counts as it stands on arrival.
    if (texture && self->save) QBSave::Instance()->SaveTexture(request.uri, reply.body);
    self->End(request, texture);
  });
}

void QBTextureLoader::End(const TextureRequest& request, QBTexturePtr texture) {
  // Failures are not cached, so the next Load of that address tries again.
  if (cache && texture) pictureCache().Set(request.uri, texture);
  guarded(this, "an arrival", [&] { request.complete(texture, request.uri); });
  m_requests.End(request);
  StartNext();
}

// ---- templates ----

static QBAssetBundleLoader& templateBundles() { return QBResMgr::Instance()->CreateABLoader("Prefab"); }

void QBPrefabLoader::SetSave(bool on) { templateBundles().save = m_save = on; }

void QBPrefabLoader::Load(const std::string& uri, const std::string& name, QBAssetBundleLoader::Loaded complete,
                          Handler<int> progress) {
  m_requests.Append({.uri = uri, .name = name, .complete = std::move(complete), .progress = std::move(progress)});
  StartNext();
}

void QBPrefabLoader::StartNext() {
  const auto request = m_requests.Begin(maxThread);
  if (!request) return;
  const QBSource source(request->uri);
  source.Tell("Load", request->name);
  if (source.kind == QBSource::Resources)
    return End(*request, QBResources::LoadTemplate(source.rest + "/" + request->name));
  if (source.kind != QBSource::AB) return End(*request, nullptr);
  const auto arrived = [self = Ref(this), request](std::shared_ptr<Bundle> bundle) {
    // A bundle that arrives under another scene name is treated as not found. What ships with the
    // app is found by path and skips this check.
    if (self) self->End(*request, IfNamed(std::move(bundle), request->name));
  };
  // The shared loader counts by its own maxThread, so raising only this loader's puts more
  // requests in that queue without fetching more bundles at once.
  templateBundles().Load(source.BundleUri(), arrived, request->progress);
}

void QBPrefabLoader::End(const PrefabRequest& request, std::shared_ptr<Bundle> found) {
  // Unlike the other loaders, this one closes the request before the callback, so a Load made
  // there no longer finds it under way.
  m_requests.End(request);
  guarded(this, "an arrival", [&] { request.complete(found); });
  StartNext();
}

std::shared_ptr<Bundle> QBPrefabLoader::IfNamed(std::shared_ptr<Bundle> bundle, const std::string& name) {
  const bool isNamed = bundle && StringHelper::Lower(bundle->scene()["name"].text()) == StringHelper::Lower(name);
  return isNamed ? bundle : nullptr;
}

// ---- who makes them ----

void QBResMgr::OnSingletonInit() {
  // These nodes must exist before the first Create call, which looks among their children. One
  // node for each kind lets a bundle loader and a picture loader bear the same name.
  m_abRoot = node().add("AB");
  m_textureRoot = node().add("Texture");
  m_audioRoot = node().add("Audio");
  m_prefabRoot = node().add("Prefab");

  QBTextureLoader& usual = CreateTextureLoader();  // as the app wants it for its pictures
  usual.save = usual.cache = true;
  usual.maxThread = 4;
}

// Finds the loader by its node's name or makes both, so asking for "" and for "default" gives the
// same one, with the settings it was last given.
template <class Loader> static Loader& loaderIn(Node& root, const std::string& asked) {
  const std::string name = asked.empty() ? "default" : asked;
  for (Node* made : root.children())
    if (made->name() == name) return made->get<Loader>();
  return root.add(name).add<Loader>();
}
QBAssetBundleLoader& QBResMgr::CreateABLoader(const std::string& name) {
  return loaderIn<QBAssetBundleLoader>(*m_abRoot, name);
}
QBTextureLoader& QBResMgr::CreateTextureLoader(const std::string& name) {
  return loaderIn<QBTextureLoader>(*m_textureRoot, name);
}
QBPrefabLoader& QBResMgr::CreatePrefabLoader(const std::string& name) {
  return loaderIn<QBPrefabLoader>(*m_prefabRoot, name);
}

}  // namespace app

#include "app/baselib/QBResMgr.h"

#include <cmath>
#include <filesystem>

#include "app/baselib/Digest.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"
#include "engine/guard.h"
#include "engine/http.h"
#include "engine/worker.h"

namespace app {

static constexpr std::string_view fileScheme = "file://";

// ---- bundles ----

std::string QBAssetBundleLoader::SavedPath(const std::string& uri) {
  return Files::dataPath() + "/ab/" + MD5::encode(uri) + std::filesystem::path(uri).extension().string();
}

void QBAssetBundleLoader::Load(const std::string& uri, Loaded complete, Handler<int> progress) {
  m_requests.push_back({.uri = uri, .complete = std::move(complete), .progress = std::move(progress)});
  StartNext();
}

void QBAssetBundleLoader::StartNext() {
  if (m_requests.empty() || int(m_loadingRequests.size()) >= maxThread) return;
  const ABRequest request = std::move(m_requests.front());
  m_requests.pop_front();
  m_loadingRequests[request.serialId] = request.uri;
  if (request.uri.starts_with(fileScheme)) ReadFile(request, request.uri.substr(fileScheme.size()));
  else if (save && Files::exists(SavedPath(request.uri))) ReadFile(request, SavedPath(request.uri));
  else Download(request);
}

void QBAssetBundleLoader::ReadFile(const ABRequest& request, const std::string& path) {
  const auto read = [path] {
    std::string file;
    Files::read(path, file);
    return file;
  };
  Worker::run(read, [self = Ref(this), request, path](std::string& file) {
    if (!self) return;
    std::string error;
    const std::shared_ptr<Bundle> bundle = Bundle::read(std::move(file), error);
    if (!bundle) Log::Warn(path + " is absent, or a " + error);
    if (!bundle && !request.uri.starts_with(fileScheme)) return self->Download(request);  // a damaged copy
    if (bundle) request.progress(100);
    self->End(request, bundle);
  });
}

void QBAssetBundleLoader::Download(const ABRequest& request) {
  const auto done = [self = Ref(this), request, saves = save](const HttpReply& reply) {
    if (!self) return;
    std::string error = reply.status ? "status " + std::to_string(reply.status) : reply.error;
    const std::shared_ptr<Bundle> bundle = reply.ok() ? Bundle::read(reply.body, error) : nullptr;
    if (!bundle) Log::Warn("no bundle came from " + request.uri + ": " + error);
    if (bundle && saves) Files::write(SavedPath(request.uri), reply.body);
    if (bundle) request.progress(100);
    self->End(request, bundle);
  };
  const int share = save ? 50 : 100;  // saving is the other half
  Http::send({.url = request.uri, .timeout = 0}, done, [self = Ref(this), request, share](double part) {
    if (self) request.progress(int(std::lround(part * share)));
  });
}

void QBAssetBundleLoader::End(const ABRequest& request, std::shared_ptr<Bundle> bundle) {
  guarded(this, "an arrival", [&] { request.complete(bundle); });
  m_loadingRequests.erase(request.serialId);
  StartNext();
}

std::vector<ABRequestInfo> QBAssetBundleLoader::WaitingRequests() const {
  std::vector<ABRequestInfo> rows;
  for (const ABRequest& request : m_requests) rows.push_back({request.serialId, request.uri});
  return rows;
}
std::vector<ABRequestInfo> QBAssetBundleLoader::LoadingRequests() const {
  std::vector<ABRequestInfo> rows;
  for (const auto& [serialId, uri] : m_loadingRequests) rows.push_back({serialId, uri});
  return rows;
}

// ---- pictures and scenes ----

void QBTextureLoader::Load(const std::string& uri, Handler<const std::string&, const std::string&> complete) {
  ImageMgr::Instance()->GetImage(uri, *this, [=](const std::string& picture) { complete(picture, uri); });
}

void QBPrefabLoader::Load(const std::string& uri, const std::string& name, QBAssetBundleLoader::Loaded complete,
                          Handler<int> progress) {
  const auto loaded = [=](std::shared_ptr<Bundle> bundle) { complete(IfNamed(std::move(bundle), name)); };
  QBResMgr::Instance()->CreateABLoader("Prefab").Load(uri, loaded, std::move(progress));
}
std::shared_ptr<Bundle> QBPrefabLoader::IfNamed(std::shared_ptr<Bundle> bundle, const std::string& name) {
  const bool isNamed = bundle && StringHelper::Lower(bundle->scene()["name"].text()) == StringHelper::Lower(name);
  return isNamed ? bundle : nullptr;
}

// ---- who makes them ----

void QBResMgr::OnSingletonInit() {
  m_abRoot = node().add("AB");
  m_textureRoot = node().add("Texture");
  m_audioRoot = node().add("Audio");
  m_prefabRoot = node().add("Prefab");
}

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

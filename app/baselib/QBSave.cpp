/*
 * Keeps downloaded pictures and bundles as files under baseDir, named after their addresses.
 * Pictures and bundles wait in separate queues, each allowed maxThread at once. Reading happens on
 * a worker, and the result is then turned into a picture or bundle in the callback, which also
 * starts the next read.
 */
#include "app/baselib/QBSave.h"

#include <filesystem>

#include "app/baselib/Digest.h"
#include "app/core/Loom.h"
#include "engine/files.h"
#include "engine/guard.h"

namespace app {

void QBSave::OnSingletonInit() { baseDir = Files::dataPath(); }

// The digest covers the whole address, so two that differ only in their query get separate files,
// and no slash of the address ends up in the file name. The extension is kept.
std::string QBSave::PathIn(const std::string& folder, const std::string& url) const {
  return baseDir + "/" + folder + "/" + MD5::encode(url) + std::filesystem::path(url).extension().string();
}
void QBSave::Delete(const std::string& folder) {
  Loom::RunAsync([path = baseDir + "/" + folder] { Files::remove(path); });
}

void QBSave::Read(Component& owner, const std::string& path, Handler<std::string&> complete) {
  const auto read = [path] {
    std::string file;
    // The result of the read is not passed on: for a file that is absent, `complete` has to cope
    // with an empty string.
    Files::read(path, file);
    return file;
  };
  Worker::run(read, [owner = Ref(owner), complete](std::string& file) {
    if (owner && !owner->ended()) complete(file);
  });
}

// ---- pictures ----

void QBSave::SaveTexture(const std::string& url, const std::string& data) {
  // The task runs later, so it takes its own copies of path and data.
  if (!url.empty() && !data.empty()) Loom::RunAsync([path = TexturePath(url), data] { Files::write(path, data); });
}

void QBSave::LoadTexture(const std::string& url, Handler<QBTexturePtr> complete) {
  m_requests.Append({.uri = url, .complete = std::move(complete)});
  ReadNextTexture();
}

void QBSave::ReadNextTexture() {
  const auto request = m_requests.Begin(maxThread);
  if (!request) return;
  Read(*this, TexturePath(request->uri), [this, request](std::string& file) {
    guarded(this, "an arrival", [&] { request->complete(QBTexture::FromFile(request->uri, std::move(file))); });
    m_requests.End(*request);
    ReadNextTexture();
  });
}

// ---- bundles ----

void QBSave::SaveAB(const std::string& url, const std::string& data) {
  // Written before the call returns, unlike a picture, so ExistAB can find the bundle straight
  // away.
  if (!url.empty() && !data.empty()) Files::write(ABPath(url), data);
}
bool QBSave::ExistAB(const std::string& url) const { return Files::exists(ABPath(url)); }

void QBSave::LoadAB(const std::string& url, Handler<std::shared_ptr<Bundle>> complete, Handler<int> progress) {
  m_abRequests.Append({.uri = url, .complete = std::move(complete), .progress = std::move(progress)});
  ReadNextAB();
}

void QBSave::ReadNextAB() {
  const auto request = m_abRequests.Begin(maxThread);
  if (!request) return;
  Read(*this, ABPath(request->uri), [this, request](std::string& file) {
    std::string error;
    const std::shared_ptr<Bundle> bundle = Bundle::read(std::move(file), error);
    // The request is closed before its callback, whereas a picture's is closed after it.
    m_abRequests.End(*request);
    guarded(this, "an arrival", [&] {
      if (bundle) request->progress(100);
      request->complete(bundle);
    });
    ReadNextAB();
  });
}

void QBSave::update() {  // a file is read in one piece, so until it is there nothing is
  // Walks over a copy, because a progress handler may start or end requests and so change the map
  // under the loop.
  for (const auto& [serialId, request] : std::map(m_abRequests.UnderWay())) request.progress(0);
}

}  // namespace app

#include "app/script/DownloadManager.h"

#include <cmath>

#include "app/core/Log.h"
#include "engine/guard.h"
#include "engine/http.h"

namespace app {

static constexpr int64_t largestFile = int64_t(4) << 30;

void DownloadManager::DownLoadFile(const std::string& url, const std::string& localPath,
                                   Progress OnDownLoadProgressChange, Completed OnDownloadFileCompleted) {
  m_RequestQueue.push_back({url, localPath, std::move(OnDownLoadProgressChange), std::move(OnDownloadFileCompleted)});
  Execute();
}

// A folder that cannot be made fails its file like any other fault: the queue goes on.
void DownloadManager::Execute() {
  if (m_RequestQueue.empty() || m_RequestQueue.front().isLoading) return;
  LoadFileItem& item = m_RequestQueue.front();
  item.isLoading = true;
  Log::Info("[Load File ] " + item.url);
  const auto done = [](const HttpReply& reply) {
    if (reply.ok()) Instance()->OnLoadFileComplete({});
    else Instance()->OnLoadFileComplete(reply.status ? "HTTP status " + std::to_string(reply.status) : reply.error);
  };
  Http::send({.url = item.url, .saveTo = item.localPath, .timeout = 0, .mostBytes = largestFile}, done,
             [](double part) { Instance()->OnLoadProgress(int(std::lround(part * 100))); });
}

void DownloadManager::OnLoadProgress(int percent) {
  if (!m_RequestQueue.empty()) m_RequestQueue.front().progressHandler(percent);
}

void DownloadManager::OnLoadFileComplete(const std::string& error) {
  if (m_RequestQueue.empty()) return;
  const Completed complete = m_RequestQueue.front().completeHandler;
  m_RequestQueue.pop_front();
  guarded(nullptr, "the end of a download", [&] { complete(error); });
  Execute();
}

}  // namespace app

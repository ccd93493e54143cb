// Large files, one after the other. A file appears in its place only when all of it has come.
#pragma once
#include <deque>
#include <string>

#include "app/core/Singletons.h"

namespace app {

class DownloadManager : public Singleton<DownloadManager> {
 public:
  using Progress = Handler<int /*percent*/>;
  using Completed = Handler<const std::string& /*error; empty: it is there*/>;

  void DownLoadFile(const std::string& url, const std::string& localPath, Progress OnDownLoadProgressChange,
                    Completed OnDownloadFileCompleted);
  void Execute();  // starts the first in the queue, unless it runs

 private:
  struct LoadFileItem {
    std::string url, localPath;
    Progress progressHandler;
    Completed completeHandler;
    bool isLoading = false;
  };
  void OnLoadProgress(int percent);
  void OnLoadFileComplete(const std::string& error);
  std::deque<LoadFileItem> m_RequestQueue;
};

}  // namespace app

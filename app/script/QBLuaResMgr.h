// Keeps the script package up to date: installs the one that the app comes with, then fetches what the server has
// changed. Whatever fails leaves the package as it was.
#pragma once
#include <set>

#include "app/baselib/QBHttpMgr.h"
#include "app/baselib/QBResMgr.h"
#include "app/baselib/QBTask.h"
#include "app/core/NamedEnum.h"
#include "app/script/ScriptPackage.h"

namespace app {

NAMED_ENUM(QBLuaResStatus, Init, Copying, CheckUpdate, Updating, Decompress, Complete)

struct QBLuaResProgress {
  QBLuaResStatus status = QBLuaResStatus::Init;
  int progress = 0;  // percent, while it copies or updates
};

class QBLuaResMgr : public MonoSingleton<QBLuaResMgr> {
 public:
  static constexpr double longestIndexWait = 5;  // seconds
  static inline double longestUpdateWait = 15;
  Handler<const QBLuaResProgress&> OnInitProgress;

  void Init(const std::string& remoteUrl);  // always ends with Complete
  // What takes too long to arrive holds no child up: Complete comes before it, and once more when it is here.
  bool IsFetching() const { return !phase.tasks.empty(); }
  static QBLuaIndexFile IndexFile() { return ScriptPackage::Installed(); }
  static Version ResVer() { return IndexFile().version; }
  void Load(const std::string& abName, QBAssetBundleLoader::Loaded complete);  // a bundle of the package, or null

 private:
  struct Phase {  // files on their way to the staging folder
    QBLuaResStatus status = {};
    std::string indexText;
    int whole = 0;  // so many make 100 percent
    Handler<> complete;
    std::set<int> tasks;  // that have not ended
    int ended = 0, subscription = 0;
    int64_t bytes = 0, allBytes = 0;
    bool hasFailed = false;
  };
  using Bring = Routine (QBLuaResMgr::*)(QBLuaResFile);

  void CopyHandler(Handler<> complete);
  static bool NeedCopy(const QBLuaIndexFile& shipped);
  void UpdateHandler();
  void OnIndex(const QBHttpResponse& reply);
  void GiveUpIndex();
  void UpdateRes(const std::string& indexText);
  void GoOnMeanwhile();
  void DecompressHandler();

  void Begin(Phase next, const std::vector<QBLuaResFile>& files, Bring bring);
  void OnTaskComplete(QBTask& task);
  void EndPhase();
  Routine CopyFile(QBLuaResFile file);
  Routine LoadFile(QBLuaResFile file);
  Routine Stage(QBLuaResFile file, std::function<std::string()> content);
  void Report(QBLuaResStatus status, int progress = 0) { OnInitProgress({status, progress}); }

  Ref<QBAssetBundleLoader> m_loader;
  std::string remote;
  int indexRequest = 0;
  Phase phase;
};

}  // namespace app

/*
 * Takes the script package through a chain of handlers: copy the shipped files if needed, ask the
 * server for its index, fetch what differs, report Complete. Copying and updating share one
 * mechanism: Begin queues a task per file, each task stages its file, OnTaskComplete counts them
 * off, and EndPhase commits the batch only if none failed. The member phase holds the state of the
 * batch, and its set of open tasks is what IsFetching looks at. Timers step past a slow server, so
 * Complete may be reported while a batch still runs, and again when it ends.
 */
#include "app/script/QBLuaResMgr.h"

#include <utility>

#include "app/baselib/QBTaskMgr.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/script/QBLuaConfig.h"
#include "engine/files.h"
#include "engine/worker.h"

namespace app {

static constexpr int statusOk = 200;

static void keepAsScratch(const std::string& indexText) {
  if (textOf(ScriptPackage::ScratchIndexPath()) != indexText)
    Files::write(ScriptPackage::ScratchIndexPath(), indexText);
}

void QBLuaResMgr::Init(const std::string& remoteUrl) {
  remote = remoteUrl;
  m_loader = QBResMgr::Instance()->CreateABLoader("Lua");
  Report(QBLuaResStatus::Init);
  ScriptPackage::Settle();
  // UpdateHandler follows in either case: after the copied batch, or at once when nothing has to
  // be copied.
  CopyHandler({this, &QBLuaResMgr::UpdateHandler});
}

void QBLuaResMgr::Load(const std::string& abName, QBAssetBundleLoader::Loaded complete) {
  // Before Init there is no loader; that and a name which Files::safeName rejects both give null.
  if (!m_loader || !Files::safeName(abName)) return complete(nullptr);
  m_loader->Load("file://" + QBLuaConfig::BundlePath(abName), std::move(complete));
}

// ---- the package that the app comes with ----

bool QBLuaResMgr::NeedCopy(const QBLuaIndexFile& shipped) {
  const Version installed = ResVer();
  // Shipped files replace installed ones only if they are newer or the installed package is not
  // whole. With 1.2.0 shipped and 1.3.0 installed and whole, nothing is copied, so what the server
  // delivered stays.
  return installed == Version() || shipped.version > installed || !ScriptPackage::IsWhole();
}

void QBLuaResMgr::CopyHandler(Handler<> complete) {
  const std::string indexText = textOf(ScriptPackage::ShippedPath() + "/" + ScriptPackage::indexName);
  const QBLuaIndexFile shipped = QBLuaIndexFile::Parse(indexText);
  keepAsScratch(indexText);
  ScriptPackage::ClearIfPutAside();
  if (!NeedCopy(shipped)) return complete();
  Begin({QBLuaResStatus::Copying, indexText, shipped.lines, complete}, shipped.files, &QBLuaResMgr::CopyFile);
}

Routine QBLuaResMgr::CopyFile(QBLuaResFile file) {
  const std::string from = ScriptPackage::ShippedPath() + "/" + file.name;
  Log::Info("CopyFile " + Utils::TargetDir() + "/" + file.name + " " + QBLuaConfig::PackagePath() + "/" + file.name);
  return Stage(file, [from] { return textOf(from); });
}

// ---- the server's ----

void QBLuaResMgr::UpdateHandler() {
  Report(QBLuaResStatus::CheckUpdate);
  if (!QBLuaConfig::IsTrusted(remote)) {
    if (!remote.empty()) Log::Warn("no scripts are fetched from " + remote + ": that needs https", "Lua");
    return DecompressHandler();
  }
  const std::string url = StringExtention::CombineUrl(remote, ScriptPackage::indexName);
  indexRequest = QBHttpMgr::Instance()->SendRequest({.url = url}, {this, &QBLuaResMgr::OnIndex});
  // Whichever comes first calls the other off: OnIndex cancels this timer, GiveUpIndex cancels the
  // request. So the chain goes on once.
  after(realSeconds(longestIndexWait), {this, &QBLuaResMgr::GiveUpIndex});
}

void QBLuaResMgr::GiveUpIndex() {
  Log::Warn("the server does not tell which scripts it has; going on with those that are here", "Lua");
  QBHttpMgr::Instance()->CancelRequest(indexRequest);
  DecompressHandler();
}

void QBLuaResMgr::OnIndex(const QBHttpResponse& reply) {
  cancel({this, &QBLuaResMgr::GiveUpIndex});
  const QBLuaIndexFile offered = QBLuaIndexFile::Parse(reply.data);
  const bool isNewer = offered.version > ResVer() && !offered.files.empty();
  if (reply.code == statusOk && isNewer && !ScriptPackage::IsPutAside(reply.data)) UpdateRes(reply.data);
  else DecompressHandler();
}

void QBLuaResMgr::UpdateRes(const std::string& indexText) {
  keepAsScratch(indexText);
  std::vector<QBLuaResFile> changed = QBLuaIndexFile::Parse(indexText).files;
  // Only files whose md5 or length differs from the installed index are fetched. If 48 of 50
  // match, two remain, and each then counts for 50 percent.
  std::erase_if(changed, [installed = IndexFile()](const QBLuaResFile& file) {
    const QBLuaResFile* known = installed.Find(file.name);
    return known && known->md5 == file.md5 && known->length == file.length;
  });
  const auto complete = [this] {
    // In time, this stops GoOnMeanwhile from reporting a Complete of its own. If that has already
    // run, the handler below brings the second Complete.
    cancel({this, &QBLuaResMgr::GoOnMeanwhile});
    // A move that failed halfway leaves neither package: the shipped one stands in.
    if (ScriptPackage::IsWhole()) DecompressHandler();
    else CopyHandler({this, &QBLuaResMgr::DecompressHandler});
  };
  // With the default wait that is 150 seconds instead of 15.
  const double patience = ScriptPackage::IsInDoubt() ? 10 : 1;  // the new one may be what mends the app
  // The timer must be set before Begin: with no changed file Begin calls complete at once, and a
  // timer set afterwards would not be cancelled.
  after(realSeconds(patience * longestUpdateWait), {this, &QBLuaResMgr::GoOnMeanwhile});
  Begin({QBLuaResStatus::Updating, indexText, int(changed.size()), complete}, changed, &QBLuaResMgr::LoadFile);
}
void QBLuaResMgr::GoOnMeanwhile() {
  Log::Warn("the new scripts take long to arrive; they run from the next start", "Lua");
  DecompressHandler();
}

Routine QBLuaResMgr::LoadFile(QBLuaResFile file) {
  // After one failure the batch cannot be committed, so the tasks still queued end without a
  // request. They are counted off all the same, which lets the phase end.
  if (phase.hasFailed) co_return;
  const std::string url = remote + "/" + file.name;
  Log::Info("LoadFile " + url + " " + QBLuaConfig::PackagePath() + "/" + file.name);
  const auto reply = std::make_shared<std::optional<HttpReply>>();
  // The length from the index caps what is received.
  Http::send({.url = url, .timeout = 0, .mostBytes = file.length}, [reply](const HttpReply& came) { *reply = came; });
  while (!*reply) co_await nextFrame();
  if ((*reply)->status != statusOk) {
    Log::Warn(url + " did not come: status " + std::to_string((*reply)->status) + " " + (*reply)->error, "Lua");
    phase.hasFailed = true;
    co_return;
  }
  const Routine staging = Stage(file, [reply] { return (*reply)->body; });
  // Waiting here keeps the task open until its file is staged; otherwise EndPhase could commit too
  // early.
  co_await staging;
}

void QBLuaResMgr::DecompressHandler() {
  Report(QBLuaResStatus::Decompress);
  Report(QBLuaResStatus::Complete);
}

// ---- what both share ----

void QBLuaResMgr::Begin(Phase next, const std::vector<QBLuaResFile>& files, Bring bring) {
  phase = std::move(next);
  Report(phase.status);
  // With no files the index alone is still committed, for example when the new one differs only in
  // its version.
  if (files.empty()) return EndPhase();
  QBTaskMgr& queue = *QBTaskMgr::Instance();
  phase.subscription = queue.OnTaskComplete.Add([self = Ref(this)](QBTask& task) { self->OnTaskComplete(task); });
  for (const QBLuaResFile& file : files) {
    const QBTaskPtr task = QBTaskCo::CreateFromCo([=, this] { return (this->*bring)(file); });
    task->Name = file.name;
    task->UserData = file.length;
    // The id is entered before Run, because OnTaskComplete passes over ids that it does not find.
    phase.tasks.insert(task->SerialId);
    phase.allBytes += file.length;
    queue.Run(task);
  }
}

Routine QBLuaResMgr::Stage(QBLuaResFile file, std::function<std::string()> content) {
  // Empty means that the worker is not done yet, false that staging failed. The content is also
  // read inside the worker's job, so the frame does not wait for the disk.
  const auto isStaged = std::make_shared<std::optional<bool>>();
  Worker::run([file, content] { return ScriptPackage::Stage(file, content()); },
              [isStaged](bool is) { *isStaged = is; });
  while (!*isStaged) co_await nextFrame();
  if (**isStaged) co_return;
  Log::Warn(file.name + " is not what the index says, or cannot be written", "Lua");
  phase.hasFailed = true;
}

void QBLuaResMgr::OnTaskComplete(QBTask& task) {
  // The queue is shared, so tasks of others are announced here too; erase finds nothing for them.
  if (!phase.tasks.erase(task.SerialId)) return;
  phase.hasFailed |= task.Error.has_value();
  phase.bytes += task.UserData.integer();
  if (phase.status == QBLuaResStatus::Updating) {
    const int64_t percent = phase.allBytes ? phase.bytes * 100 / phase.allBytes : 0;
    Log::Info(std::to_string(phase.bytes) + "  " + std::to_string(phase.allBytes) + " " + std::to_string(percent));
  }
  // Whole numbers only: the third of 8 files gives 37. Files that failed count as ended too.
  Report(phase.status, ++phase.ended * 100 / phase.whole);
  if (!phase.tasks.empty()) return;
  QBTaskMgr::Instance()->OnTaskComplete.Remove(phase.subscription);
  EndPhase();
}

void QBLuaResMgr::EndPhase() {
  // The phase is emptied before complete runs, since that may begin another one, as when a broken
  // update falls back to copying.
  const Phase over = std::exchange(phase, {});
  if (over.hasFailed || over.indexText.empty()) ScriptPackage::Settle();
  else ScriptPackage::Commit(over.indexText);
  over.complete();
}

}  // namespace app

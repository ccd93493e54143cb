// For scripts: the log, the loaders, the tasks and the host itself.
#include <filesystem>

#include "app/account/AppManager.h"
#include "app/baselib/QBCache.h"
#include "app/baselib/QBLog.h"
#include "app/baselib/QBSoundMgr.h"
#include "app/baselib/QBTaskMgr.h"
#include "app/res/LogManager.h"
#include "app/script/Offer.h"
#include "app/script/QBLuaMgr.h"
#include "app/script/Reach.h"
#include "engine/files.h"

namespace app {

using Name = const std::string&;

SCRIPT_RECORD(ABRequestInfo, serialId, uri)
SCRIPT_RECORD(QBLuaResProgress, status, progress)
SCRIPT_RECORD(QBTaskMgr::QBTaskObjInfo, serialId, name)

// ---- the log ----

struct ListedLogFile {
  std::string FileName, FullPath, CreateTime;
  FIELDS(Record, FileName, FullPath, CreateTime)

  static std::vector<ListedLogFile> All() {
    std::vector<ListedLogFile> all;
    for (const LogFile& file : LogManager::LogFiles())
      all.push_back({std::filesystem::path(file.FullPath).filename(), file.FullPath, file.CreateTime.Text()});
    return all;
  }
  std::string Path() const {  // whatever a script has made of the record, it is a file of the log
    return LogConfig::LogPath() + "/" + (Files::safeName(FileName) ? FileName : "none");
  }
};

// The text may have places, "{0}", for what follows it.
template <VexoLogLevel level, bool hasTag> static int writeLine(lua_State* lua, const crossing::Target&) {
  constexpr int atText = hasTag ? 3 : 2;
  std::string text = crossing::take<std::string>(lua, atText);
  for (int i = atText + 1, last = lua_gettop(lua); i <= last; ++i) {
    const std::string place = "{" + std::to_string(i - atText - 1) + "}", value = ScriptValue(lua, i).ToString();
    for (size_t at = 0; (at = text.find(place, at)) != text.npos; at += value.size())
      text.replace(at, place.size(), value);
  }
  Log::Write({level, hasTag ? crossing::take<std::string>(lua, 2) : "", LogManager::Masked(text)});
  return 0;
}
template <VexoLogLevel level> static void offerLevel(Offer& log, Name name) {
  log.Raw(name, {0, writeLine<level, false>}).Raw(name + "WithTag", {0, writeLine<level, true>});
}

template <auto* place> static int setFromJson(lua_State* lua, const crossing::Target&) {
  std::remove_reference_t<decltype(*place)> parsed;
  if (!fromJson(parsed, crossing::textAt(lua, 3))) crossing::refuse(lua, 3, "JSON that fits");
  *place = parsed;
  return 0;
}

ANNOUNCE(logForScripts) {
  Offer log = Offer::Class<LogManager>("LogManager");
  offerLevel<VexoLogLevel::Verbose>(log, "Verbose");
  offerLevel<VexoLogLevel::Debug>(log, "Debug");
  offerLevel<VexoLogLevel::Info>(log, "Info");
  offerLevel<VexoLogLevel::Warning>(log, "Warn");
  offerLevel<VexoLogLevel::Error>(log, "Error");
  log.Getter("LogFiles", ListedLogFile::All)
      .Function("DeleteFile", [](LogManager&, const ListedLogFile& file) { Files::remove(file.Path()); })
      .Function("UploadFile", [](LogManager&, const ListedLogFile& file, Handler<Name> complete) {
        QB::App->UploadFile("", file.Path(), "Log", "text/plain;charset=utf-8", complete);
      });
  Offer::Record<ListedLogFile>("LogFile");
  OFFER(LogConfig, SetOutput, SetFileInterval, SetAutoUpload)
      .Getter("LogPath", &LogConfig::LogPath)
      .Getter("Output", &LogConfig::Output)
      .Setter("Output", &LogConfig::SetOutput)
      .Getter("FileInterval", &LogConfig::FileInterval)
      .Setter("FileInterval", &LogConfig::SetFileInterval)
      .Getter("AutoUpload", &LogConfig::AutoUpload)
      .Setter("AutoUpload", &LogConfig::SetAutoUpload)
      .Property("FileFormat", &LogConfig::FileFormat)
      .Property("ConfigParams", &LogConfig::ConfigParams)
      .Property("Tags", &LogConfig::Tags)
      .RawSetter("ConfigParamsStr", {0, setFromJson<&LogConfig::ConfigParams>})
      .RawSetter("TagsStr", {0, setFromJson<&LogConfig::Tags>});
  Offer("QBLog").Function("Log", [](Name text) { QBLog::Log(LogManager::Masked(text)); });
  Offer("OutPut")
      .Constant("None", LogConfig::None)
      .Constant("Console", LogConfig::Console)
      .Constant("File", LogConfig::File);
}

// ---- loaders ----

// A script gets a picture's id and cannot hold the picture, so the app holds it in its place.
static void loadTexture(QBTextureLoader& loader, Name uri, Handler<Name, Name> complete) {
  loader.Load(ownSource(uri), [complete](QBTexturePtr texture, Name asked) {
    if (texture) QBCacheMgr::Instance()->GetCache("Scripts").Set(asked, texture);
    complete(texture ? texture->picture.id() : "", asked);
  });
}

static void updatePackage(QBLuaMgr& host, const QBLuaConfig& config) {  // from where it came, or from our own servers
  if (config.RemoteUrl != host.Config().RemoteUrl) ownAddress(config.RemoteUrl);
  host.UpdatePackage(config);
}

ANNOUNCE(loadersForScripts) {
  OFFER(QBResMgr, Instance, CreateABLoader, CreateTextureLoader, CreatePrefabLoader);
  OFFER(QBAssetBundleLoader, WaitingRequests, LoadingRequests)
      .Function("Load", [](QBAssetBundleLoader& loader, Name uri, QBAssetBundleLoader::Loaded complete,
                           Handler<int> progress) { loader.Load(ownSource(uri), complete, progress); });
  OFFER(QBTextureLoader, Clear, WaitingRequests, LoadingRequests).Function("Load", loadTexture);
  for (const char* name : {"QBPrefabLoader", "QBTemplateLoader"})
    Offer::Class<QBPrefabLoader>(name)
        .Function("Load", [](QBPrefabLoader& loader, Name uri, Name name, QBAssetBundleLoader::Loaded complete,
                             Handler<int> progress) { loader.Load(ownSource(uri), name, complete, progress); })
        .Function("SetSave", &QBPrefabLoader::SetSave)
        .Function("WaitingRequests", &QBPrefabLoader::WaitingRequests)
        .Function("LoadingRequests", &QBPrefabLoader::LoadingRequests)
        .Getter("save", &QBPrefabLoader::save)
        .Setter("save", &QBPrefabLoader::SetSave);
  OFFER(QBLuaMgr, Instance, LoadTemplate, LoadSound)
      .Getter("Config", &QBLuaMgr::Config)
      .Getter("LuaEnv", [](QBLuaMgr& host) -> QBLuaMgr& { return host; })
      .Function("RequireFile", [](QBLuaMgr&, Name module) { return QBLua::Require(module); })
      .Function("DoFile", [](QBLuaMgr&, Name path) { return QBLua::DoFile(path); })
      .Function("Init", updatePackage)
      .Function("OnResInitProgress", &QBLuaMgr::OnResInitProgress)
      .Property("OnInitProgress", &QBLuaMgr::OnInitProgress)
      .Property("OnInitComplete", &QBLuaMgr::OnInitComplete);
  OFFER_MEMBERS(QBLuaConfig, DataPath, LuaPath, ResPath).Constant("ExtName", QBLuaConfig::ExtName);
}

// ---- sounds ----

template <auto event, class... A> static Handler<> listen(QBSoundMgr& sounds, Handler<A...> listener) {
  (sounds.*event).add(listener);
  return [sounds = Ref(sounds), listener] {
    if (sounds) ((*sounds).*event).remove(listener);
  };
}

ANNOUNCE(soundsForScripts) {
  Offer::Enum<SoundType>("SoundType", "Sound, Effect");
  OFFER(QBSoundMgr, Instance, Load, Play, Stop, Pause, Resume, Release, SetSoundVolume, SetEffectVolume, CacheSounds,
        PlayingSounds)
      .Function("RegisteSound",
                [](QBSoundMgr& sounds, Name name, Name path) { sounds.RegisteSound(name, ownSource(path)); })
      .Function("RegisteEffect",
                [](QBSoundMgr& sounds, Name name, Name path) { sounds.RegisteEffect(name, ownSource(path)); })
      .Function("OnSoundPlayComplete", listen<&QBSoundMgr::OnSoundPlayComplete, std::string>)
      .Function("OnSoundPlayProgress", listen<&QBSoundMgr::OnSoundPlayProgress, std::string, double>)
      .Getter("SoundVolume", &QBSoundMgr::SoundVolume)
      .Setter("SoundVolume", &QBSoundMgr::SetSoundVolume)
      .Getter("EffectVolume", &QBSoundMgr::EffectVolume)
      .Setter("EffectVolume", &QBSoundMgr::SetEffectVolume)
      .Getter("CurrentSoundClip", [](QBSoundMgr& sounds) {
        return sounds.CurrentSoundClip() ? std::optional(sounds.CurrentSoundClip()->name) : std::nullopt;
      });
}

// ---- tasks ----

// No worker may enter the scripts, so their bodies run on the main thread, as coroutines: QBTask.Sleep lets the frames
// go on.
static QBWork runBody(const ScriptValue& body, const ScriptValue& argument, Handler<const ScriptValue&> result = {}) {
  const QBWork work;
  QBLuaMgr::Instance()->LuaEnv().StartBody(body, argument, [=](bool wentWell, const ScriptValue& outcome) {
    if (wentWell) result(outcome);
    work.End(wentWell ? QBWork::Error() : outcome.Text().value_or("the script has failed"));
  });
  return work;
}

class QBTaskLua : public QBTaskBase, public std::enable_shared_from_this<QBTaskLua> {
 public:
  std::string ModuleName;
  static std::shared_ptr<QBTaskLua> New() { return std::make_shared<QBTaskLua>(); }
  void Attach(Name moduleName) { ModuleName = moduleName; }
  void Execute() override { QBLua::Call(ModuleName, "Execute", shared_from_this()); }
  QBWork Begin() override { return runBody(QBLua::Find(ModuleName + ".Execute"), crossing::made(shared_from_this())); }
};

struct ScriptBody : QBTaskBase {
  ScriptValue function;
  void Execute() override { function(); }
  QBWork Begin() override { return runBody(function, {}); }
};
static QBTaskPtr taskOf(const ScriptValue& function) {
  const auto body = std::make_shared<ScriptBody>();
  body->function = function;
  return QBTask::CreateFromTask(body);
}

struct ScriptFunc : QBTask {
  ScriptValue function;
  QBWork Action() override {
    const Handler<const Value&> keep = [this](const Value& value) { Result = value; };
    return WithNotice(runBody(function, {}, [keep](const ScriptValue& result) { crossing::made(keep)(result); }));
  }
};
static QBTaskPtr funcOf(const ScriptValue& function) {
  const auto task = std::make_shared<ScriptFunc>();
  task->function = function;
  return task;
}

static QBTaskPtr httpOf(const ScriptValue& request) {
  return QBTaskHttp::CreateFromHttp([request](std::function<void()> done) {
    if (!request(Handler<>(done))) throw std::runtime_error("the script's request has failed");
  });
}

// Starts it apart from any queue; the function hears how it ended: nil, or the error.
static void beginTask(QBTask& task, Handler<const QBWork::Error&> ended) { task.Action().Then(ended); }

template <QBTaskEvent QBTaskMgr::*event> static Handler<> subscribe(QBTaskMgr& queue, Handler<QBTask&> subscriber) {
  return [number = (queue.*event).Add(subscriber)] { ((*QBTaskMgr::Instance()).*event).Remove(number); };
}

ANNOUNCE(tasksForScripts) {
  Offer::Enum<QBTaskRelation>("QBTaskRelation", "Or, And");
  OFFER(QBTask, CreateDelay, Run, RunAsync, Stop, Pause, Resume, IsCancel, IsPause)
      .Function("Create", taskOf)
      .Function("Action", beginTask)
      .Function("CreateFromTask", [](std::shared_ptr<QBTaskLua> body) { return QBTask::CreateFromTask(body); })
      .Getter("SerialId", [](QBTask& task) { return task.SerialId; })
      .Getter("Error", [](QBTask& task) { return task.Error; })
      .Property("Name", &QBTask::Name)
      .Property("Result", &QBTask::Result)
      .Property("UserData", &QBTask::UserData)
      .Property("Complete", &QBTask::Complete);
  OFFER(QBTaskLua, New, Attach).Property("ModuleName", &QBTaskLua::ModuleName);
  Offer::Class<QBTaskLua>("QBTaskBase")  // what every body has
      .Function("Execute", &QBTaskLua::Execute)
      .Function("AttachTask", [](QBTaskLua& body, std::shared_ptr<QBTask> task) { body.AttachTask(task); })
      .Getter("IsCancel", [](QBTaskLua& body) { return body.IsCancel(); })
      .Getter("IsPause", [](QBTaskLua& body) { return body.IsPause(); });
  Offer("QBTaskFunc").Function("CreateFromFunc", funcOf);
  Offer("QBTaskHttp").Function("CreateFromHttp", httpOf);
  OFFER(QBTaskGroup, AddTask)
      .Function("New", [] { return QBTaskGroup::Create(); })
      .Property("relation", &QBTaskGroup::relation);
  OFFER(QBTaskSequene, Create, AddTask);
  OFFER(QBTaskMgr, Instance, Run, Pause, Resume, Stop, WaitingRequests, LoadingRequests)
      .Function("OnTaskComplete", subscribe<&QBTaskMgr::OnTaskComplete>)
      .Function("OnTaskPause", subscribe<&QBTaskMgr::OnTaskPause>)
      .Function("OnTaskResume", subscribe<&QBTaskMgr::OnTaskResume>)
      .Function("OnTaskCancel", subscribe<&QBTaskMgr::OnTaskCancel>);
}

}  // namespace app

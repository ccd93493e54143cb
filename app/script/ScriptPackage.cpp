#include "app/script/ScriptPackage.h"

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <utility>

#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/res/LogManager.h"
#include "app/script/QBLuaConfig.h"
#include "app/ui/UIManager.h"
#include "engine/clock.h"
#include "engine/fields.h"

namespace app {

namespace fs = std::filesystem;

// ---- the index ----

bool QBLuaResFile::Fits(std::string_view content) const {
  return int64_t(content.size()) == length && MD5::encode(content) == StringHelper::Lower(md5);
}

static bool readFileLine(const std::string& line, QBLuaResFile& to) {
  const std::vector<std::string> parts = StringHelper::Split(line, '|');
  if (parts.size() != 3) return false;
  to = {parts[0], parts[1]};
  const bool hasLength = readNumber(parts[2], to.length) && to.length >= 0;
  return hasLength && Files::safeName(to.name) && to.name != ScriptPackage::indexName;
}

QBLuaIndexFile QBLuaIndexFile::Parse(std::string_view text) {
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF", versionMark = "ver:";
  if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
  if (text.size() > longest) return {};
  QBLuaIndexFile index;
  int64_t bytes = 0;
  for (std::string line : StringHelper::Split(text, '\n')) {
    if (line.ends_with('\r')) line.pop_back();
    if (line.empty()) continue;
    ++index.lines;
    QBLuaResFile file;
    if (line.starts_with("ver")) index.version = Version::ParseFrom(line.erase(0, versionMark.size()));
    else if (readFileLine(line, file) && !index.Find(file.name) && file.length <= mostBytes - bytes) {
      bytes += file.length;
      index.files.push_back(file);
    } else return {};
  }
  return index;
}

std::string textOf(const std::string& path) {
  std::string text;
  Files::read(path, text);
  return text;
}
QBLuaIndexFile QBLuaIndexFile::Load(const std::string& path) { return Parse(textOf(path)); }

const QBLuaResFile* QBLuaIndexFile::Find(const std::string& name) const {
  const auto found = std::ranges::find(files, name, &QBLuaResFile::name);
  return found == files.end() ? nullptr : &*found;
}

// ---- the package ----

std::string ScriptPackage::ShippedPath() { return PathConfig::builtin + "/" + Utils::TargetDir(); }
std::string ScriptPackage::StagingPath() { return QBLuaConfig::DataPath() + "/temp/staged"; }
std::string ScriptPackage::ScratchIndexPath() { return QBLuaConfig::DataPath() + "/temp/" + indexName; }

QBLuaIndexFile ScriptPackage::Installed() { return QBLuaIndexFile::Load(QBLuaConfig::PackagePath() + "/" + indexName); }

bool ScriptPackage::IsWhole() {
  return std::ranges::all_of(Installed().files, [](const QBLuaResFile& file) {
    std::string content;
    return Files::read(QBLuaConfig::PackagePath() + "/" + file.name, content) && file.Fits(content);
  });
}

// ---- whether it is trusted ----

enum class Trust {
  Whole,
  Doubted,     // a run went wrong,
  Resting,     // and the next one, whichever package it was
  LastChance,  // a run without them has ended well since
  Gone         // that package is not tried again
};

struct Trials : Record {
  std::string package;  // the latest that was tried: the MD5 of its index
  Trust trust = Trust::Whole;
  FIELDS(Record, package, trust)

  static std::string Path() { return QBLuaConfig::DataPath() + "/trials.json"; }
  static Trials Load() {
    Trials trials;
    return fromJson(trials, textOf(Path())) ? trials : Trials();
  }
  void Save(const std::string& path = Path()) const { Files::write(path, toJson(*this)); }
};

static std::string installedIndex() { return textOf(QBLuaConfig::PackagePath() + "/" + ScriptPackage::indexName); }
static bool isOurs(const std::string& index) {
  return index.empty() || index == textOf(ScriptPackage::ShippedPath() + "/" + ScriptPackage::indexName);
}

static struct Trial {
  std::string package;                 // whose scripts this run has read; empty: the one that the app comes with
  Trials before;                       // this run
  Trials against;                      // the package, should this run go wrong
  static constexpr double enough = 3;  // seconds
  double open = 0;                     // for so long a page of the app has been
  bool isPressed = false;              // somebody has pressed on a page of theirs
  bool hasObeyed = false;              // a press on a page of its own
  bool isOver = false;                 // how it went is known
} trial{.isOver = true};

// A program that crashes can do no more than give a file another name.
static struct Crash {
  std::string standing, against;  // what is known of the trials, and what is if the run ends in a crash
  struct sigaction usual[NSIG];
} crash;
static void noteCrash(int signal) {
  rename(crash.against.c_str(), crash.standing.c_str());
  sigaction(signal, &crash.usual[signal], nullptr);
  raise(signal);
}
static void awaitCrash() {
  crash.standing = Trials::Path();
  crash.against = Trials::Path() + ".crash";
  Files::remove(crash.against);
  struct sigaction note {};
  note.sa_handler = noteCrash;
  for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT, SIGALRM}) {
    struct sigaction usual;
    sigaction(signal, &note, &usual);
    if (usual.sa_handler != noteCrash) crash.usual[signal] = usual;
  }
}

bool ScriptPackage::IsForeign() { return !trial.package.empty(); }
void ScriptPackage::BeginTrial() {
  const std::string index = installedIndex();
  trial = {isOurs(index) ? "" : MD5::encode(index), Trials::Load()};
  awaitCrash();
  if (trial.package.empty()) return;
  const Trust trust = trial.before.trust;
  const bool isFirst = trust == Trust::Whole, isLast = trust == Trust::LastChance;
  trial.against = {.package = trial.package, .trust = isFirst ? Trust::Doubted : isLast ? Trust::Gone : Trust::Resting};
  trial.against.Save();
  trial.against.Save(crash.against);
}

static void endWell() {
  if (std::exchange(trial.isOver, true)) return;
  const Trials& before = trial.before;
  if (!trial.package.empty()) Trials().Save();
  else if (before.trust == Trust::Resting) Trials{.package = before.package, .trust = Trust::LastChance}.Save();
}
void ScriptPackage::Watch() {
  const Ref<UIManager> ui = UIManager::Instance();
  if (trial.isOver || !ui) return;
  const Ref<BasePanel> page = ui->Current();
  const bool isApps = page && page != ui->GetPanel(UIPanelType::Loading) && page != ui->GetPanel(UIPanelType::Lua);
  if (isApps || trial.hasObeyed) trial.open += Time::realDelta;
  if (trial.open >= Trial::enough) endWell();
}
void ScriptPackage::PageHasObeyed() {
  constexpr double untilNext = 0.5;  // seconds; the page that was opened may hang
  if (!std::exchange(trial.hasObeyed, true)) trial.open = std::max(trial.open, Trial::enough - untilNext);
}
void ScriptPackage::PageShows(bool isPressed) {
  if (trial.isOver || trial.package.empty() || trial.isPressed) return;
  trial.isPressed = isPressed;
  (isPressed ? trial.against : trial.before).Save();
}
void ScriptPackage::EndTrial() {
  const bool isShort = !trial.isOver && trial.open > 0;  // a look that says nothing
  if (isShort && !trial.package.empty()) trial.before.Save();
  Files::remove(crash.against);  // what hangs or falls from here on, no script has begun
}

void ScriptPackage::PutAside() {
  trial.isOver = true;
  Files::remove(crash.against);
  if (!trial.package.empty()) Trials{.package = trial.package, .trust = Trust::Gone}.Save();
}
bool ScriptPackage::IsInDoubt() { return !isOurs(installedIndex()) && Trials::Load().trust != Trust::Whole; }
bool ScriptPackage::IsPutAside(std::string_view indexText) {
  const Trials trials = Trials::Load();
  return trials.trust == Trust::Resting || (trials.trust == Trust::Gone && trials.package == MD5::encode(indexText));
}

void ScriptPackage::ClearIfPutAside() {
  const std::string index = installedIndex();
  if (isOurs(index) || !IsPutAside(index)) return;
  for (const QBLuaResFile& file : Installed().files) Files::remove(QBLuaConfig::PackagePath() + "/" + file.name);
  Files::remove(QBLuaConfig::PackagePath() + "/" + indexName);  // last, for it knows the others
  LogConfig::Forget();                                          // files that it has switched on would go on growing
}

// ---- a new one ----

bool ScriptPackage::Stage(const QBLuaResFile& file, std::string_view content) {
  return file.Fits(content) && Files::write(StagingPath() + "/" + file.name, content);
}

bool ScriptPackage::Commit(const std::string& indexText) {
  const bool counts = Files::write(StagingPath() + "/" + indexName, indexText);
  return Settle() && counts;
}

static bool moveIn(const std::string& name) {
  const fs::path from = ScriptPackage::StagingPath() + "/" + name, to = QBLuaConfig::PackagePath() + "/" + name;
  if (!Files::exists(from)) return true;  // it has not changed, or was moved before the app was killed
  std::error_code error;
  if (Files::makeFolder(to.parent_path())) fs::rename(from, to, error);
  if (!Files::exists(from)) return true;
  Log::Error("the script file " + name + " cannot be put into place: " + error.message(), "Lua");
  return false;
}

bool ScriptPackage::Settle() {
  const QBLuaIndexFile staged = QBLuaIndexFile::Load(StagingPath() + "/" + indexName);
  const bool isMoved = std::ranges::all_of(staged.files, moveIn, &QBLuaResFile::name) && moveIn(indexName);
  Files::remove(StagingPath() + "/" + indexName);  // first, for it says that all the others are there
  Files::remove(StagingPath());
  return isMoved;
}

}  // namespace app

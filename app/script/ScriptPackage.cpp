#include "app/script/ScriptPackage.h"

#include <algorithm>
#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/res/LogManager.h"
#include "app/script/PageWatch.h"
#include "app/script/QBLuaConfig.h"
#include "app/script/ScriptValue.h"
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
  void Save() const { Files::write(Path(), toJson(*this)); }
};

static std::string installedIndex() { return textOf(QBLuaConfig::PackagePath() + "/" + ScriptPackage::indexName); }
static bool isOurs(const std::string& index) {
  return index.empty() || index == textOf(ScriptPackage::ShippedPath() + "/" + ScriptPackage::indexName);
}
static std::string running;  // the package whose scripts this run has read; empty: the one that the app comes with
static Trials before;        // this run

void ScriptPackage::BeginTrial() {
  PageWatch::Begin();
  const std::string index = installedIndex();
  running = isOurs(index) ? "" : MD5::encode(index);
  before = Trials::Load();
  if (running.empty()) return;
  const bool isFirst = before.trust == Trust::Whole, isLast = before.trust == Trust::LastChance;
  Trials{.package = running, .trust = isFirst ? Trust::Doubted : isLast ? Trust::Gone : Trust::Resting}.Save();
}

void ScriptPackage::EndTrial() {
  if (ScriptState::Overrun()) return;
  const PageWatch::Result result = PageWatch::EndsWith();
  if (running.empty()) {
    if (before.trust == Trust::Resting) Trials{.package = before.package, .trust = Trust::LastChance}.Save();
  } else if (result == PageWatch::Served) Trials().Save();
  else if (result == PageWatch::Unused) before.Save();
}

void ScriptPackage::PutAside() {
  if (!running.empty()) Trials{.package = running, .trust = Trust::Gone}.Save();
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

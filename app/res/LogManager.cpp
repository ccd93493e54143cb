/*
 * Receives log lines through Log::keeper, masks their secrets and appends them to a file of the
 * current run, beginning another when the interval has passed. Keep also counts what is written
 * and has makeRoom delete old files before the disk fills up. Settings are read from Preferences
 * at each use, so they work without a restart, except the automatic upload, which start looks at
 * once. That upload waits for a token and then sends the files of earlier runs.
 */
#include "app/res/LogManager.h"

#include <sys/stat.h>

#include <algorithm>
#include <ctime>
#include <filesystem>

#include "app/core/AppPart.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Envelopes.h"
#include "engine/files.h"

namespace app {

// With nothing stored, lines go to the console alone, a file lasts an hour and nothing is
// uploaded.
int LogConfig::Output() { return Preferences::integer("key_LogConfig_Output", Console); }
int LogConfig::FileInterval() { return Preferences::integer("key_LogConfig_FileInterval", 3600); }
bool LogConfig::AutoUpload() { return Preferences::integer("key_LogConfig_AutoUpload") == 1; }
void LogConfig::SetOutput(int output) {
  Preferences::set("key_LogConfig_Output", output);
  Preferences::save();
  // The console needs both the device's setting and the build's isLog; neither can switch it on
  // alone.
  Log::enabled = (output & Console) && GlobalConfig::Instance()->RuntimeConfig.isLog;
}
void LogConfig::SetFileInterval(int seconds) {
  Preferences::set("key_LogConfig_FileInterval", seconds);
  Preferences::save();
}
void LogConfig::SetAutoUpload(bool isOn) {
  Preferences::set("key_LogConfig_AutoUpload", int(isOn));
  Preferences::save();
}
void LogConfig::Forget() {
  for (const char* key : {"key_LogConfig_Output", "key_LogConfig_FileInterval", "key_LogConfig_AutoUpload"})
    Preferences::remove(key);
}
std::string LogConfig::LogPath() { return Files::dataPath() + "/Log"; }

// This can only switch the console off. Output 2 is File without Console, so 2 & 1 is 0 and
// Log::enabled becomes false.
static void obeyOutput() {
  if (!(LogConfig::Output() & LogConfig::Console)) Log::enabled = false;
}
void LogManager::wake() {
  SingletonMono::wake();
  Log::keeper = {this, &LogManager::Keep};
  obeyOutput();
}
void LogManager::start() {
  obeyOutput();  // the build's own switch may have come between
  if (LogConfig::AutoUpload()) UploadEarlier();
}

// ---- writing ----

static std::string fileName(DateTime begun) {
  Dictionary<std::string> values = LogConfig::ConfigParams;
  // DateTime must be added last: the fallback at the end takes values.back() for the time.
  values.emplace_back("DateTime", begun.Text("%Y%m%d_%H%M%S"));
  std::string name = LogConfig::FileFormat;
  // Two more than the key's length covers the braces: with uid 42, "Log_{uid}_{DateTime}.bin"
  // becomes "Log_42_20260504_080000.bin". Only the first place of each key is filled.
  for (const auto& [key, value] : values)
    if (const size_t at = name.find("{" + key + "}"); at != name.npos) name.replace(at, key.size() + 2, value);
  // A slash would put the file into a subfolder, where LogFiles does not look, so it would be
  // neither counted, deleted nor sent. Such a name gives way to the bare time.
  return Files::safeName(name) && name.find('/') == name.npos ? name : values.back().second;
}

// The earliest files go: whoever has switched them on may have forgotten it. What the console would show lies on the
// disk, too, and begins anew. Gives how much more can be written until somebody looks again.
static int64_t makeRoom() {
  // Cleaning starts near 16 MB but goes down to half of it, so that about 8 MB can be written
  // before the folder has to be listed again.
  constexpr int64_t most = 16 << 20;
  const std::string ofConsole = Files::dataPath() + "/app.log", ofLastRun = ofConsole + ".1";
  std::error_code absent;
  if (Files::size(ofConsole) > most / 2) std::filesystem::resize_file(ofConsole, 0, absent);
  if (Files::size(ofConsole) + Files::size(ofLastRun) > most / 2) Files::remove(ofLastRun);
  // A negative size, as for a file that is not there, must not lower the sum.
  int64_t kept = std::max<int64_t>(Files::size(ofConsole), 0) + std::max<int64_t>(Files::size(ofLastRun), 0);
  const std::vector<LogFile> files = LogManager::LogFiles();
  for (const LogFile& file : files) kept += Files::size(file.FullPath);
  // LogFiles gives the earliest first, so the newest lines survive longest.
  for (auto file = files.begin(); file != files.end() && kept > most / 2; ++file) {
    kept -= Files::size(file->FullPath);
    Files::remove(file->FullPath);
  }
  return most - kept;
}

void LogManager::Keep(const Log::Line& line) {
  // This stands before the check of Output because the console's file grows even when no log files
  // are asked for. As room begins at 1 MB, the first look comes after about 512 KB of text.
  if ((room -= 2 * int64_t(line.text.size())) < 0) room = makeRoom();  // it may be written to both
  if (!(LogConfig::Output() & LogConfig::File)) return;
  const DateTime now = DateTime::Now();
  const std::string time = now.Text("[%Y%m%d %H:%M:%S] ");
  // `current` is empty at the start of a run, so each run begins its own file. The age must exceed
  // the interval: with 60 seconds, a line after exactly 60 still joins the old file, one after 61
  // opens the next.
  if (current.FullPath.empty() || now.seconds - current.CreateTime.seconds > LogConfig::FileInterval()) {
    current = {LogConfig::LogPath() + "/" + fileName(now), now};
    Files::append(current.FullPath, time + "\n");
  }
  Files::append(current.FullPath, time + line.Head() + Masked(line.text) + "\n");
}

// A secret is a value whose name tells it: "token":"...", phone=..., Authorization: ...
std::string LogManager::Masked(std::string text) {
  constexpr size_t longest = 1 << 16;
  if (text.size() > longest) text.resize(longest);
  for (const char* secret : {"password", "token", "verifycode", "phone", "mobile", "thirdid", "authorization"}) {
    // Names are searched in the lower-case copy and values replaced in both strings alike, so that
    // a position in one stays valid in the other.
    std::string lower = StringHelper::Lower(text);
    for (size_t at = 0; (at = lower.find(secret, at)) != lower.npos;) {
      // Skips the rest of the name with its quotes and blanks. In "accessToken":"a" this leads
      // from "token" to the colon; in "token is old" no colon or equals sign follows, and the
      // words stay.
      at = lower.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_\"\\ ", at);
      if (at == lower.npos || (lower[at] != ':' && lower[at] != '=')) continue;
      const size_t from = lower.find_first_not_of(" \"\\", at + 1);
      if (from == lower.npos) break;
      // A quoted value ends at the next quote or backslash, so "a,b" is masked whole. A bare one
      // ends at a comma, ampersand, brace, quote or line end but not at a blank, so a header's
      // value of several words goes entirely.
      const size_t to =
          std::min(lower.find_first_of(lower[from - 1] == '"' ? "\"\\\n" : ",&}\"\n", from), lower.size());
      text.replace(from, to - from, "***");
      lower.replace(from, to - from, "***");
      at = from;
    }
  }
  return text;
}

// ---- sending ----

std::vector<LogFile> LogManager::LogFiles() {
  std::vector<LogFile> files;
  for (const std::string& name : Files::list(LogConfig::LogPath())) {
    const std::string path = LogConfig::LogPath() + "/" + name;
    struct stat about {};
    if (stat(path.c_str(), &about) != 0 || !S_ISREG(about.st_mode)) continue;
    // The app's clock may differ from the device's, so the file's age is taken from the device's
    // and subtracted from the app's: written 60 seconds ago, it gets now minus 60.
    files.push_back({path, {DateTime::Now().seconds - (time(nullptr) - about.st_mtime)}});  // its last line's time
  }
  std::stable_sort(files.begin(), files.end(), [](const LogFile& one, const LogFile& other) {
    return one.CreateTime.seconds < other.CreateTime.seconds;
  });
  return files;
}

// The files are listed only after the wait for the token, when this run may already have begun its
// own; that one is left out because it is still being written. A file is deleted only once the
// server has taken it, otherwise it stays for a later run.
Routine LogManager::UploadEarlier() {
  while (WebConnector::Token().empty()) co_await realSeconds(1);
  for (const LogFile& file : LogFiles())
    if (file.FullPath != current.FullPath)
      UploadFile(file, [path = file.FullPath](bool isTaken) {
        if (isTaken) Files::remove(path);
      });
}

void LogManager::UploadFile(const LogFile& logFile, Handler<bool> complete) {
  const std::filesystem::path path = logFile.FullPath;
  std::string content;
  if (!Files::read(path, content)) return complete(false);
  const std::vector<HttpPart> form{{"appCode", GlobalConfig::Instance()->appCode()},
                                   {"userId", ""},
                                   {"profile", "Log"},
                                   {"customFileName", path.stem()},
                                   {"multipartFile", content, path.filename(), "text/plain;charset=utf-8"}};
  const auto fill = [form](HttpRequest& request) {
    request.form = form;
    request.headers.push_back("Authorization: " + WebConnector::Token());
  };
  const auto done = [=](const HttpReply& reply) {
    // A good HTTP status is not enough: the body must hold the number 0 as its code. A missing
    // code counts as a refusal, so the file is kept.
    const Value code = reply.ok() ? jsonOf(reply.body)["code"] : Value();
    complete(code.isNumber() && code.number() == 0);
  };
  WebConnector::Send({addressOf(Server::Api, UriName::uploadFile), fill, done, WebConnector::Call::NoToken});
}

APP_PART(LogManager)

}  // namespace app

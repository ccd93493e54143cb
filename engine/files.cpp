#include "engine/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <set>

namespace eng {

namespace fs = std::filesystem;

static bool complain(const std::string& text) {
  fprintf(stderr, "%s\n", text.c_str());
  return false;
}

// The system reads a path up to its first zero byte: it would take another file than the one that was checked. So such
// a path is none.
static const char* whole(const std::string& path) { return path.find('\0') == path.npos ? path.c_str() : ""; }

// ---- a new file ----

static std::mutex besideLock;
static std::set<std::string> besides;  // two threads may write one path at the same time

// The same name each time: what a killed process left behind is overwritten, not gathered.
static std::string nameBeside(const std::string& path) {
  std::string name = fs::path(path).replace_filename("." + fs::path(path).filename().string() + "~");
  std::lock_guard lock(besideLock);
  while (!besides.insert(name).second) name += '~';
  return name;
}

static bool writeAll(int file, std::string_view content) {
  while (!content.empty()) {
    const ssize_t count = ::write(file, content.data(), content.size());
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return false;
    content.remove_prefix(size_t(count));
  }
  return true;
}
static void flushFolder(const fs::path& folder) {  // without it a power cut may undo the renaming
  const int file = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (file < 0) return;
  fsync(file);
  close(file);
}

NewFile::NewFile(std::string path) : path_(std::move(path)), beside_(nameBeside(path_)) {
  std::error_code ignored;  // opening tells why
  fs::create_directories(fs::path(whole(path_)).parent_path(), ignored);
  file_ = open(whole(beside_), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file_ < 0) fail("make");
}
NewFile::~NewFile() {
  if (file_ >= 0) {
    close(file_);
    unlink(beside_.c_str());
  }
  std::lock_guard lock(besideLock);
  besides.erase(beside_);
}
bool NewFile::fail(const char* what) {
  if (error_.empty()) error_ = std::string("cannot ") + what + " " + path_ + ": " + strerror(errno);
  return false;
}
bool NewFile::write(std::string_view piece) { return error_.empty() && (writeAll(file_, piece) || fail("write")); }
bool NewFile::finish() {
  if (!error_.empty()) return false;
  if (fsync(file_) != 0) return fail("flush");
  if (rename(beside_.c_str(), path_.c_str()) != 0) return fail("put into place");
  close(file_);
  file_ = -1;
  flushFolder(fs::path(path_).parent_path());
  return true;
}

// ---- files ----

std::string& dataFolder() {
  static std::string folder = [] {
    auto setting = [](const char* name) {
      const char* given = getenv(name);
      return std::string(given ? given : "");
    };
    if (std::string own = setting("APP_DATA"); !own.empty()) return own;
    if (std::string all = setting("XDG_DATA_HOME"); !all.empty()) return all + "/qembo";
    return setting("HOME") + "/.local/share/qembo";
  }();
  return folder;
}
std::string Files::dataPath() { return dataFolder(); }

std::string Files::temporaryPath(const std::string& name) {
  return fs::temp_directory_path() / (name + "." + std::to_string(getpid()));
}
std::string Files::shipped(const std::string& name) {
  std::error_code error;
  for (const fs::path& start : {fs::read_symlink("/proc/self/exe", error), fs::current_path(error)})
    for (fs::path at = start; at.has_relative_path(); at = at.parent_path())
      if (fs::exists(at / name, error)) return at / name;
  return name;
}

bool Files::read(const std::string& path, std::string& to) {
  to.clear();
  const int file = open(whole(path), O_RDONLY | O_CLOEXEC);
  if (file < 0) return false;
  struct stat about {};
  if (fstat(file, &about) == 0 && S_ISREG(about.st_mode)) to.reserve(size_t(about.st_size));
  char piece[1 << 16];
  ssize_t count;
  while ((count = ::read(file, piece, sizeof piece)) > 0 || (count < 0 && errno == EINTR))
    if (count > 0) to.append(piece, size_t(count));
  close(file);
  return count == 0;
}
bool Files::write(const std::string& path, std::string_view content) {
  NewFile file(path);
  return (file.write(content) && file.finish()) || complain(file.error());
}
bool Files::append(const std::string& path, std::string_view content) {
  makeFolder(fs::path(whole(path)).parent_path());
  const int file = open(whole(path), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
  const bool done = file >= 0 && writeAll(file, content);
  const int reason = errno;
  if (file >= 0) close(file);
  return done || complain("cannot append to " + path + ": " + strerror(reason));
}
bool Files::exists(const std::string& path) { return access(whole(path), F_OK) == 0; }
bool Files::remove(const std::string& path) {
  std::error_code error;
  const auto count = fs::remove_all(whole(path), error);
  if (error) return complain("cannot remove " + path + ": " + error.message());
  return count > 0;
}
int64_t Files::size(const std::string& path) {
  std::error_code error;
  const auto size = fs::file_size(whole(path), error);
  return error ? -1 : int64_t(size);
}
bool Files::makeFolder(const std::string& path) {
  if (path.empty()) return true;
  std::error_code error;
  fs::create_directories(whole(path), error);
  return !error || complain("cannot make the folder " + path + ": " + error.message());
}
std::vector<std::string> Files::list(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code error;  // a folder that is not there has nothing in it
  for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error))
    if (std::string name = at->path().filename(); name[0] != '.') names.push_back(std::move(name));
  std::sort(names.begin(), names.end());
  return names;
}

bool Files::safeName(std::string_view name) {
  if (name.find('\\') != name.npos || name.find('\0') != name.npos) return false;
  for (size_t from = 0, to; from <= name.size(); from = to + 1) {
    to = std::min(name.find('/', from), name.size());
    const std::string_view part = name.substr(from, to - from);
    if (part.empty() || part == "." || part == "..") return false;
  }
  return true;
}

}  // namespace eng

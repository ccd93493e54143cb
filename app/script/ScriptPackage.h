// The script package on the disk: an index, "files.txt", and the files that it lists.
//
//   ver:1.2.0
//   lua/lua.ab|9e107d9d372bb6826bd81d3542a419d6|5120        name, MD5, length
//
// New files gather in a staging folder. The new index joins them only when all are there and checked; from that moment
// the change counts, and a start that finds it there finishes the move. So a package is whole whenever the app is
// killed.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "app/baselib/Digest.h"

namespace app {

struct QBLuaResFile {
  std::string name, md5;
  int64_t length = 0;
  bool Fits(std::string_view content) const;
};

struct QBLuaIndexFile {
  Version version;
  std::vector<QBLuaResFile> files;
  int lines = 0;

  // An index with one bad line, a name twice, or a name that leads out of the folder counts as none: version 0.0.0.
  static QBLuaIndexFile Parse(std::string_view text);
  static QBLuaIndexFile Load(const std::string& path);
  const QBLuaResFile* Find(const std::string& name) const;
};

struct ScriptPackage {
  static constexpr const char* indexName = "files.txt";
  static std::string ShippedPath();
  static std::string StagingPath();
  static std::string ScratchIndexPath();

  static QBLuaIndexFile Installed();
  static bool IsWhole();  // every installed file is what the index says

  // One that was under way when the app crashed, hung or was killed. The shipped one takes its place at the next start,
  // and it is not fetched again.
  static void Distrust();  // the installed one, for what is about to happen
  static void Trust();     // it went well
  static bool IsDistrusted(std::string_view indexText);

  // From its first line on a package is on trial, until it has run for a minute or the app was closed in order.
  static constexpr double longestTrial = 60;
  static void BeginTrial();
  static void EndTrial();
  static void Try(const std::function<void()>& script);  // later each page that opens is a trial of its own

  static bool Stage(const QBLuaResFile& file, std::string_view content);  // false: it is not that file. For any thread
  static bool Commit(const std::string& indexText);                       // all that was staged becomes the package
  static bool Settle();  // finishes a move that has begun, and drops what was staged without one
};

}  // namespace app

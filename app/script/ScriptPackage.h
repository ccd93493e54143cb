// The script package on the disk: an index, "files.txt", and the files that it lists.
//
//   ver:1.2.0
//   lua/lua.ab|9e107d9d372bb6826bd81d3542a419d6|5120        name, MD5, length
//
// New files gather in a staging folder. The new index joins them only when all are there and checked; from that moment
// the change counts, and a start that finds it there finishes the move. So a package is whole whenever the app is
// killed.
#pragma once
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
  static constexpr size_t longest = 1 << 18;               // of the index itself
  static constexpr int64_t mostBytes = int64_t(64) << 20;  // of all files together
  Version version;
  std::vector<QBLuaResFile> files;
  int lines = 0;

  // An index with one bad line, a name twice, or a name that leads out of the folder counts as none: version 0.0.0.
  // So does one that is too long, or promises more than a package may hold.
  static QBLuaIndexFile Parse(std::string_view text);
  static QBLuaIndexFile Load(const std::string& path);
  const QBLuaResFile* Find(const std::string& name) const;
};

std::string textOf(const std::string& path);  // empty when there is no such file

struct ScriptPackage {
  static constexpr const char* indexName = "files.txt";
  static std::string ShippedPath();
  static std::string StagingPath();
  static std::string ScratchIndexPath();

  static QBLuaIndexFile Installed();
  static bool IsWhole();  // every installed file is what the index says

  // No check tells whether the server's package is any good, so each of its runs is a trial. From before its first line
  // on it stands against the package, until a page of the app has been open for a moment, or a page of its own has
  // obeyed a press: then the run has gone well, however the device is switched off. A crash or a hang after that notes
  // itself. Two in a row, whichever packages they were, and the next start takes the one that the app comes with. It
  // may have been two power cuts, so after that the service's gets one more trial; if that goes wrong, too, it waits
  // until the service has another one.
  static bool IsForeign();                // the scripts of this run are not those that the app comes with
  static void BeginTrial();               // its scripts are about to be read
  static void Watch();                    // in every frame
  static void PageHasObeyed();            // a press there has opened or closed something
  static void PageShows(bool isPressed);  // of its own: to be switched off there says nothing until it is pressed
  static void EndTrial();                 // the app has ended in order
  static void PutAside();                 // what runs has gone beyond its limits: no power cut does that
  static bool IsInDoubt();                // the installed one came from the server, and the last such run went wrong
  static bool IsPutAside(std::string_view indexText);
  static void ClearIfPutAside();  // the installed one, with all of its files: the shipped one would find some of them

  static bool Stage(const QBLuaResFile& file, std::string_view content);  // false: it is not that file. For any thread
  static bool Commit(const std::string& indexText);                       // all that was staged becomes the package
  static bool Settle();  // finishes a move that has begun, and drops what was staged without one
};

}  // namespace app

// Files that survive a crash, and the device's preferences.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

struct Files {
  // Where the app keeps what it must not lose: the setting APP_DATA, else the user's folder for such data. Ends
  // without a slash.
  static std::string dataPath();
  static void setDataPath(std::string path);                  // tests and the robot use a folder of their own
  static std::string temporaryPath(const std::string& name);  // among the system's such files, for this process alone
  // Where "build/content" or another folder that comes with the programs is: above the program, else above the
  // working folder. The name itself when it is in neither.
  static std::string shipped(const std::string& name);

  static bool read(const std::string& path, std::string& to);
  // Beside its place, flushed, renamed; folders are made as needed. Why a change failed is on the error output.
  static bool write(const std::string& path, std::string_view content);
  static bool append(const std::string& path, std::string_view content);
  static bool exists(const std::string& path);
  static bool remove(const std::string& path);   // a file, or a folder with all in it
  static int64_t size(const std::string& path);  // -1: there is none
  static bool makeFolder(const std::string& path);
  static std::vector<std::string> list(const std::string& folder);  // names, sorted; not the hidden ones

  // May a name from outside be joined to a folder of ours? Not absolute, no "..", no backslash, no empty part.
  static bool safeName(std::string_view name);
};

// A file that grows piece by piece and appears in its place only when it is complete.
class NewFile {
 public:
  explicit NewFile(std::string path);
  ~NewFile();  // what was not finished is gone
  NewFile(const NewFile&) = delete;
  bool write(std::string_view piece);
  bool finish();                                       // flushes it and puts it in its place
  const std::string& error() const { return error_; }  // why one of the above was false

 private:
  bool fail(const char* what);
  std::string path_, beside_, error_;
  int file_ = -1;
};

// Device-wide values that stay. Each kind has its own reader; what is absent or of another kind reads as `otherwise`.
struct Preferences {
  static bool has(std::string_view key);
  static std::vector<std::string> keys();
  static std::string text(std::string_view key, std::string otherwise = {});
  static int integer(std::string_view key, int otherwise = 0);
  static bool truth(std::string_view key, bool otherwise = false);
  static double number(std::string_view key, double otherwise = 0);
  static void set(std::string_view key, std::string_view text);
  static void set(std::string_view key, const char* text) { set(key, std::string_view(text)); }
  static void set(std::string_view key, int value);
  static void set(std::string_view key, bool value);
  static void set(std::string_view key, double value);
  static void remove(std::string_view key);
  static void removeAll();
  static void save();       // at once; otherwise it happens at the frame's end
  static void frameDone();  // World calls it; writes without holding up the next frame
  static void reload();     // forgets what is in memory: as after a restart
};

}  // namespace eng

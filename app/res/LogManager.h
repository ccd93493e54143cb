// Keeps the log (app/core/Log.h) in files when a developer asks for it, and sends those of earlier runs to the server.
// What identifies a family or lets somebody in is masked before it is written.
#pragma once
#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "engine/fields.h"
#include "engine/routine.h"

namespace app {

// The first three are preferences of the device; a change counts from the next line on.
struct LogConfig {
  enum OutPut { None = 0, Console = 1, File = 2 };  // the last two can be added
  static int Output();
  static int FileInterval();  // seconds after which a new file begins
  static bool AutoUpload();
  static void SetOutput(int output);
  static void SetFileInterval(int seconds);
  static void SetAutoUpload(bool isOn);
  static void Forget();  // the three

  static std::string LogPath();
  static inline std::string FileFormat = "Log_{DateTime}.bin";  // names of new files
  static inline Dictionary<std::string> ConfigParams;           // what else stands in braces there
  static inline std::vector<std::string> Tags;                  // kept for scripts
};

struct LogFile {
  std::string FullPath;
  DateTime CreateTime;
};

class LogManager : public SingletonMono<LogManager>, public Log {  // QB::Log->Info("…", "Net")
 public:
  static std::vector<LogFile> LogFiles();  // the earliest first
  // `complete` learns whether the server has taken it; without network nothing is shown and nothing is tried again.
  static void UploadFile(const LogFile& logFile, Handler<bool> complete);
  static std::string Masked(std::string text);

  void wake() override;
  void start() override;

 private:
  void Keep(const Log::Line& line);
  Routine UploadEarlier();
  LogFile current;
  int64_t room = 1 << 20;  // in bytes
};

}  // namespace app

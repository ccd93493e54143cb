// What the app tells its developers: "[Info][Net] …", with words where others have colours. Lines go to the console
// while logging is on, and to whoever keeps them.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

enum class VexoLogLevel { Debug, Info, Warning, Error, Verbose };

struct Log {
  struct Line {
    VexoLogLevel level;
    std::string tag, text;
    std::string Head() const;  // "[Info][Net] "
  };
  static void Verbose(std::string text, std::string tag = {}) {
    Write({VexoLogLevel::Verbose, std::move(tag), std::move(text)});
  }
  static void Debug(std::string text, std::string tag = {}) {
    Write({VexoLogLevel::Debug, std::move(tag), std::move(text)});
  }
  static void Info(std::string text, std::string tag = {}) {
    Write({VexoLogLevel::Info, std::move(tag), std::move(text)});
  }
  static void Warn(std::string text, std::string tag = {}) {
    Write({VexoLogLevel::Warning, std::move(tag), std::move(text)});
  }
  static void Error(std::string text, std::string tag = {}) {
    Write({VexoLogLevel::Error, std::move(tag), std::move(text)});
  }
  static void Write(const Line& line);  // from any thread

  static inline bool enabled = true;                  // the console
  static inline Handler<const Line&> keeper;          // the log files
  static inline bool showTraffic = false;             // requests and replies on the console, too
  static inline Handler<const std::string&> onError;  // the robot fails by them
};

}  // namespace app

// The library's line on the console.
#pragma once
#include "app/core/Log.h"

namespace app {

struct QBLog {
  static void Log(const std::string& str) { app::Log::Info(str); }
};

}  // namespace app

#include "app/core/Log.h"

#include <cstdio>

namespace app {

void Log::Write(const Line& line) {
  if (enabled || line.level == VexoLogLevel::Error) {
    static const char* const names[] = {"debug", "info", "warning", "error"};
    fprintf(stderr, "%s %s%s%s\n", names[int(line.level)], line.tag.c_str(), line.tag.empty() ? "" : ": ",
            line.text.c_str());
  }
  keeper(line);
}

}  // namespace app

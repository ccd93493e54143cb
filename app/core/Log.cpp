#include "app/core/Log.h"

#include <cstdio>
#include <thread>

#include "engine/world.h"

namespace app {

static const std::thread::id nobody, mainThread = std::this_thread::get_id();

void Log::Write(const Line& line) {
  if (mainThread != nobody && std::this_thread::get_id() != mainThread) return World::post([line] { Write(line); });
  const bool isError = line.level == VexoLogLevel::Error;
  if (isError) onError(line.text);
  if (isError || (enabled && (showTraffic || line.tag != "Net"))) {
    static const char* const names[] = {"debug", "info", "warning", "error", "verbose"};
    fprintf(stderr, "%s %s%s%s\n", names[int(line.level)], line.tag.c_str(), line.tag.empty() ? "" : ": ",
            line.text.c_str());
  }
  keeper(line);
}

}  // namespace app

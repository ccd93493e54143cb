/*
 * Passes each line to the error handler, the console and the keeper, in that order; lines from
 * other threads are posted to the main thread first.
 */
#include "app/core/Log.h"

#include <cstdio>
#include <thread>

#include "engine/world.h"

namespace app {

// Until mainThread is initialised it equals nobody, so lines written by earlier static
// initialisers are not posted.
static const std::thread::id nobody, mainThread = std::this_thread::get_id();

std::string Log::Line::Head() const {
  static const char* const levels[] = {"[Debug]", "[Info]", "[Warn]", "[Error]", "[Verbose]"};
  return levels[int(level)] + (tag.empty() ? "" : "[" + tag + "]") + " ";
}

void Log::Write(const Line& line) {
  if (mainThread != nobody && std::this_thread::get_id() != mainThread) return World::post([line] { Write(line); });
  const bool isError = line.level == VexoLogLevel::Error;
  if (isError) onError(line.text);
  // Errors are printed even when tagged "Net".
  if (enabled && (isError || showTraffic || line.tag != "Net"))
    fprintf(stderr, "%s%s\n", line.Head().c_str(), line.text.c_str());
  keeper(line);
}

}  // namespace app

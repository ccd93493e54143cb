// The step of the start that brings the scripts up to date and starts them. It takes as long as their download takes.
// Whoever runs the app says when it has ended in order: scripts that were under way when it did not are not trusted.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {

struct ScriptStart {
  using Progress = eng::Handler<const std::string& /*what is going on*/, float /*0 to 1*/>;
  static inline eng::Handler<Progress, eng::Handler<>> run = [](Progress, eng::Handler<> complete) { complete(); };
  static inline eng::Handler<> appHasEnded;
};

}  // namespace app

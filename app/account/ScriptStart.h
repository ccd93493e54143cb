// The step of the start that brings the scripts up to date and starts them. It takes as long as their download takes.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {

struct ScriptStart {
  using Progress = eng::Handler<const std::string& /*what is going on*/, float /*0 to 1*/>;
  static inline eng::Handler<Progress, eng::Handler<>> run = [](Progress, eng::Handler<> complete) { complete(); };
};

}  // namespace app

// Scenes that are no panels of the app, and that only `./run --panel NAME` opens. Their room sets this.
#pragma once
#include <string>

namespace app {

struct DeveloperScenes {
  static inline bool (*open)(const std::string& name) = nullptr;  // false: there is none of that name
};

}  // namespace app

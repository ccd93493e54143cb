// Two switches that a scene sets for scripts to read. Clicks need no `TV`: one dispatcher serves finger and remote.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

struct GameInspector : Component {
  static inline Ref<GameInspector> Instance;
  bool Debug = false, TV = false;
  FIELDS(Component, Debug, TV)
  void wake() override { Instance = this; }
};

}  // namespace app

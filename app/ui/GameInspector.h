// Two switches that a scene sets and scripts read. The app itself asks neither.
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

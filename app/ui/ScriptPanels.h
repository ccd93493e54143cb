// Which screens the scripts show in place of the app. Their host sets this.
#pragma once
#include "app/ui/UIPanelType.h"

namespace app {

struct ScriptPanels {
  static inline bool (*exists)(UIPanelType type) = [](UIPanelType) { return false; };
};

}  // namespace app

// Whether the app begins and ends with its home page, as the server says.
#pragma once
#include "app/core/Singletons.h"

namespace app {

struct AssistConfig : Singleton<AssistConfig> {
  bool loaded = false, startHome = false, quitHome = false;
  void Init();  // asks anew
  bool GetStartHome() const { return startHome; }
  bool GetQuitHome() const { return quitHome; }
};

}  // namespace app

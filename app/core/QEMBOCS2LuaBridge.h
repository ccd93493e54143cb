// What the app asks of its downloaded scripts. The host of scripts sets these; until there are any, none has a pop-up
// to show. UIManager asks in the same way for the panels that scripts draw.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct QEMBOCS2LuaBridge {
  static inline Handler<Handler<>> LuaPopUpInit = [](Handler<> complete) { complete(); };
  static inline bool (*IsShowLuaPopUp)() = [] { return false; };
  // False: the scripts have no such panel. `opener` names the page that asks, for panels that want to know.
  static bool OpenLuaPanel(const std::string& panelName, const std::string& opener = {}) {
    return openPanel(panelName, opener);
  }
  static inline bool (*openPanel)(const std::string& panelName, const std::string& opener) =
      [](const std::string&, const std::string&) { return false; };
  static inline std::string (*ScriptVersion)() = [] { return std::string(); };  // of the installed package
  static inline Handler<const std::string& /*group*/, bool> SetBgMute;          // "QB.Sound" hears of the sound switch
};

}  // namespace app

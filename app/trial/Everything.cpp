/*
 * Asks the app itself what it holds: a game counts when its component type is registered, a screen
 * when its file names a panel type, so neither needs a list kept by hand.
 */
#include "app/trial/Everything.h"

#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/data/GradeTool.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"

namespace app {

std::vector<std::string> builtGames(int firstUnit, int lastUnit) {
  std::vector<std::string> games;
  for (int unit = firstUnit; unit <= lastUnit; ++unit) {
    for (int level = 1; level <= 5; ++level) {
      const std::string game = GradeTool::ToGameName(unit, level);
      // A level without a component is passed over, so the result may have gaps but stays in order
      // of unit, then level.
      if (findComponentType("GamePrimary" + game)) games.push_back(game);
    }
  }
  return games;
}

std::vector<std::string> allScreens() {
  std::vector<std::string> scenes;
  for (const std::string& file : Files::list(PathConfig::builtin + "/UIPanel")) {
    // "ShopPanel" gives the name "Shop". A file without "Panel" in it keeps its whole name and is
    // turned away by the next line.
    const std::string scene = std::filesystem::path(file).stem(), name = scene.substr(0, scene.rfind("Panel"));
    if (scene.ends_with("Panel") && parseEnum(name, UIPanelType::Null) != UIPanelType::Null) scenes.push_back(scene);
  }
  return scenes;
}

std::vector<std::string> packedScreens() {
  std::vector<std::string> scenes = allScreens();
  std::erase_if(scenes, [](const std::string& scene) {
    const bool showsByItself = scene == "PageLoadingPanel" || scene == "NoNetworkPanel";
    // When it is given nothing to show, or has no map below it.
    const bool closesAtOnce = scene == "LuaPanel" || scene == "LoadingABPanel" || scene == "DayTaskGuidePanel";
    return showsByItself || closesAtOnce;
  });
  return scenes;
}

}  // namespace app

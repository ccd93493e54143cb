// Fetches what a mini-game needs: its spoken title and the sounds of its level, then the game itself. For a game that
// stands alone, DownloadClipGame fetches only that.
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

struct GameLoader {
  using Progress = Handler<int /*percent*/, const std::string& /*what is going on*/>;
  // `complete` receives the game's scene, not yet in the tree, or null when it could not be had. Nothing comes once the
  // host is gone.
  static void DonwloadGame(Component& host, int unit, int level, Progress progress, Handler<Node*> complete);
  static void DownloadClipGame(Component& host, int unit, int level, Progress progress, Handler<Node*> complete);
};

}  // namespace app

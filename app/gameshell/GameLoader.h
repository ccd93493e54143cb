// Fetches what a mini-game needs: what is said while it loads, the sounds of its level, then the game itself.
#pragma once
#include <memory>
#include <vector>

#include "engine/bundle.h"
#include "engine/routine.h"

namespace app {
using namespace eng;

struct GameLoader {
  using Sounds = std::shared_ptr<std::vector<std::shared_ptr<Bundle>>>;  // they play as long as this is held
  struct Game {
    Node* scene = nullptr;  // not yet in the tree; null: it could not be had
    Sounds sounds;
  };
  using Progress = Handler<int /*percent*/, const std::string& /*what is going on*/>;

  // Spoken clips and effects that are not on the device yet; what cannot be had is left out.
  static Routine DownloadSounds(Component& host, std::vector<std::string> names, Sounds to, Progress progress);

  // Ends with its host; otherwise `complete` comes once.
  static Routine DonwloadGameCrt(Component& host, int unit, int level, Progress progress, Handler<Game&> complete);

  // A bundle by its name, from this device or from the server; null when it could not be had.
  using Loaded = Handler<std::shared_ptr<Bundle>>;
  static inline Handler<const std::string&, Handler<double> /*progress, 0 to 1*/, Loaded> load;
};

}  // namespace app

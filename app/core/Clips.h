// What holds for single clips, whoever plays them.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct Clips {
  static void Mute(const std::string& name, bool isMute);       // now, and whenever it is played
  static float VolumeOf(const std::string& name, float asked);  // for a clip that begins to play

  // Is there such a clip? One that the app lacks may lie in the package of the scripts.
  static bool Find(const std::string& name);
  static inline Handler<const std::string&> loadFromPackage;
};

}  // namespace app

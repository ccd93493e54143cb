#pragma once
#include <filesystem>
#include <string>

#include "engine/sound.h"

namespace app {

// SOUNDS=folder writes what is heard to folder/T1L2.wav, for tools/loudness.py.
struct Recording {
  explicit Recording(const std::string& game) {
    const char* const folder = getenv("SOUNDS");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    Sound::record(std::string(folder) + "/" + game + ".wav");
  }
  ~Recording() { Sound::closeDevice(); }
};

}  // namespace app

// The spoken clips of scenes. pinyin.py says how a text is read and say.py speaks that; a file
// assets/sound/recordings/CLIP.ogg takes the place of the clip of that name.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/pack/files.h"
#include "tools/pack/scenes.h"

class Voices {
 public:
  // Speaks, on all cores, whatever these scenes say that has never been spoken before.
  explicit Voices(const std::vector<Scene>& scenes);

  // The sound file of each clip. Throws with scene, clip and character where a text cannot be spoken.
  std::map<std::string, fs::path> filesOf(const Scene& scene) const;

  // A line for each clip: its name, its length in seconds, its text and its reading.
  std::string describe(const Scene& scene) const;

  // Changes whenever a clip may sound different though its text is the same.
  static std::string version();

 private:
  std::map<std::string, std::string> readings_;  // by text
};

// Sounds that go on and on behind a game, such as a fire or an engine. They end with it.
#pragma once
#include <set>

#include "app/core/SoundMgr.h"

namespace app {

class Ambience {
 public:
  Ambience() = default;
  Ambience(const Ambience&) = delete;
  ~Ambience() { StopAll(); }

  void Play(const std::string& clip, float volume = 1) {
    SoundMgr::Instance()->PlayClip(clip, true, volume);
    clips.insert(clip);
  }
  void StopAll() {
    for (const std::string& clip : clips) Sound::stop(clip);
  }

 private:
  std::set<std::string> clips;
};

}  // namespace app

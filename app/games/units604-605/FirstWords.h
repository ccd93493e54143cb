// A game is explained once each time its view comes up, and not again from level to level.
#pragma once
#include <utility>

#include "app/core/SoundMgr.h"

namespace app {

class FirstWords {
 public:
  explicit FirstWords(std::string clip) : clip(std::move(clip)) {}

  void SayOnce() {
    if (std::exchange(isEnableFirst, false)) SoundMgr::Instance()->PlayClip(clip);
  }
  void Reset() {  // the view has gone
    isEnableFirst = true;
    Sound::stop(clip);
  }

 private:
  std::string clip;
  bool isEnableFirst = true;
};

}  // namespace app

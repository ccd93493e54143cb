// A question of two clips, such as a row and a column. Whenever the frame has said the first, the second follows.
//
//   Ask("第2行，第3列！", "Row2");
//   secondVoice->Follow("Row2", "Col3");
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/Mechanic.h"

namespace app {

class SecondVoice : public Mechanic {
 public:
  void Follow(std::string firstClip, std::string secondClip) {
    first = std::move(firstClip);
    second = std::move(secondClip);
  }
  void StopReplaySound() {  // the question is answered
    SoundMgr::Instance()->StopClip(first);
    SoundMgr::Instance()->StopClip(second);
    Follow("", "");
    firstSounds = false;
  }
  void update() override {
    if (first.empty() || Time::scale == 0) return;
    const bool sounded = std::exchange(firstSounds, Sound::playing(first));
    if (sounded && !firstSounds) SoundMgr::Instance()->PlayClip(second);
  }

 private:
  std::string first, second;
  bool firstSounds = false;
};

}  // namespace app

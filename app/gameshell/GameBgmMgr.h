// The music of the games that stand alone: the usual one, or a track of the game's own.
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class GameBgmMgr : public SingletonMono<GameBgmMgr> {
 public:
  void PlayCustomBGM(const std::string& clipName, float volume = 1);       // 1: as loud as the usual one
  void PlayCustomBGMDelay(const std::string& clipName, double delayTime);  // replaces one that still waits
  void StopCustomBGM();
  void StopDefaultBGM();  // remembers which it was
  void PlayDefaultGameBGM();
  void destroyed() override { StopCustomBGM(); }

 private:
  std::string curBgmName, defaultGameBGM;
  Routine delayPlayCor;
};

}  // namespace app

// What all the pages of this room ask about the child, and do when it comes.
#pragma once
#include "app/account/AuthManager.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"

namespace app {

inline void playMainMusic() { SoundMgr::Instance()->PlayBGM("BGMMain"); }
inline void greetWithMusic() {  // what the page before was saying ends
  SoundMgr::Instance()->StopAllClip();
  playMainMusic();
}

}  // namespace app

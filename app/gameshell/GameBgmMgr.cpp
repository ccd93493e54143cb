/*
 * Swaps the usual game music for a track of a game's own and back. curBgmName holds the custom
 * track started here, and defaultGameBGM the usual one last caught playing, which
 * PlayDefaultGameBGM starts again; while that is empty, SoundMgr picks.
 */
#include "app/gameshell/GameBgmMgr.h"

#include <utility>

#include "app/core/SoundMgr.h"

namespace app {

static std::string playingDefault() {
  for (const char* track : {"BGMGame1", "BGMGame2"})
    if (Sound::playing(track)) return track;
  return {};
}

void GameBgmMgr::PlayCustomBGM(const std::string& clipName, float volume) {
  if (clipName.empty()) return;
  SoundMgr::Instance()->StopAllBgClip();
  if (clipName == curBgmName) return;
  if (!curBgmName.empty()) Sound::stop(curBgmName);
  curBgmName = clipName;
  SoundMgr::Instance()->PlayClip(clipName, true, volume * SoundMgr::musicVolume);
}
void GameBgmMgr::PlayCustomBGMDelay(const std::string& clipName, double delayTime) {
  delayPlayCor.stop();
  // The lambda keeps its own copy of the name, since the caller's string may be gone when the
  // delay ends.
  delayPlayCor = after(delayTime, [=, this] { PlayCustomBGM(clipName); });
}
void GameBgmMgr::StopCustomBGM() {
  delayPlayCor.stop();
  if (const std::string clip = std::exchange(curBgmName, {}); !clip.empty()) Sound::stop(clip);
}
void GameBgmMgr::StopDefaultBGM() {
  // Silence leaves the remembered name alone, so a second stop does not erase it.
  if (const std::string now = playingDefault(); !now.empty()) defaultGameBGM = now;
  SoundMgr::Instance()->StopAllBgClip();
}
void GameBgmMgr::PlayDefaultGameBGM() {
  if (!playingDefault().empty()) return;
  if (defaultGameBGM.empty()) SoundMgr::Instance()->PlayGameBGM();
  else SoundMgr::Instance()->PlayClip(defaultGameBGM, true, SoundMgr::musicVolume);
  StopCustomBGM();
}

COMPONENT(GameBgmMgr)

}  // namespace app

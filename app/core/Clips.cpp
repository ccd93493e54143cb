/*
 * Remembers for each clip, whatever the case of its name, the volume last asked for and whether it
 * is muted.
 */
#include "app/core/Clips.h"

#include <map>

#include "app/core/Singletons.h"
#include "app/core/StringHelper.h"
#include "engine/sound.h"

namespace app {

struct ClipVolumes : Singleton<ClipVolumes> {
  struct Volume {
    float asked = 1;
    bool isMute = false;
  };
  std::map<std::string, Volume> byName;
  static Volume& Of(const std::string& name) { return Instance()->byName[StringHelper::Lower(name)]; }
};

void Clips::Mute(const std::string& name, bool isMute) {
  ClipVolumes::Volume& volume = ClipVolumes::Of(name);
  volume.isMute = isMute;
  // Unmuting brings back the volume last asked for, or 1 when there was none.
  Sound::volume(name, isMute ? 0 : volume.asked);
}
float Clips::VolumeOf(const std::string& name, float asked) {
  ClipVolumes::Volume& volume = ClipVolumes::Of(name);
  // Noted even while muted: asked for 0.6, a muted clip gets 0 now and 0.6 once unmuted.
  volume.asked = asked;
  return volume.isMute ? 0 : asked;
}

bool Clips::Find(const std::string& name) {
  // The loader has to finish before it returns, as the answer is read right after.
  if (!name.empty() && !Sound::has(name)) loadFromPackage(name);
  return Sound::has(name);
}

}  // namespace app

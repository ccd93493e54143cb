/*
 * Fetches bundles of sounds and keeps them by name in audio_dic. DownLoadSoundAssets first makes
 * room through UnloadSoundAsset, then hands on to DownloadSounds and waits for its 100. LoadClip
 * and MuteClip do not look at audio_dic; they go by name through Clips and Sound.
 */
#include "app/res/SoundComponent.h"

#include "app/core/AppPart.h"
#include "app/core/Clips.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "engine/sound.h"

namespace app {

void SoundComponent::DownloadSounds(const std::vector<std::string>& soundsArr, Component& owner,
                                    Handler<int> progress) {
  std::vector<std::string> names;
  for (const std::string& name : soundsArr)
    if (!name.empty() && !Sound::has(name)) names.push_back(name);
  // An empty list ends here as well, ahead of the division by its size.
  if (names.empty()) return progress(100);

  const Ref<SoundComponent> self = this;
  // Sounds already here, and empty names, count as done: of 4 with 1 here, the three downloads in
  // turn tell 50, 75 and 100.
  const size_t all = soundsArr.size(), there = all - names.size();
  ResourcesMgr::Instance()->DownloadArr(names, owner, [=](size_t index, std::shared_ptr<Bundle> bundle) {
    if (!self) return;
    if (bundle) self->audio_dic[StringHelper::Lower(names[index])] = std::move(bundle);
    else Log::Warn("the sound " + names[index] + " could not be had; it is left out", "Sound");
    progress(int(100 * (there + index + 1) / all));
  });
}
void SoundComponent::DownLoadSoundAssets(const std::vector<std::string>& names, Component& owner, Handler<> callBack) {
  UnloadSoundAsset();
  DownloadSounds(names, owner, [=](int percent) {
    if (percent == 100) callBack();
  });
}

void SoundComponent::LoadClip(const std::string& audioClipName, Handler<float> onLoad) {
  if (Clips::Find(audioClipName)) onLoad(float(Sound::length(audioClipName)));
}
void SoundComponent::MuteClip(const std::string& name, bool isMute) {
  if (Sound::has(name)) Clips::Mute(name, isMute);
}

void SoundComponent::UnloadSoundAsset() {
  if (audio_dic.size() >= MAXCAPACITY) RemoveUnusedClip();
}
void SoundComponent::RemoveUnusedClip() {
  std::erase_if(audio_dic, [](const auto& sound) {
    // One clip that plays keeps its whole bundle.
    for (const std::string& clip : sound.second->clips())
      if (Sound::playing(clip)) return false;
    return true;
  });
}

APP_PART(SoundComponent)

}  // namespace app

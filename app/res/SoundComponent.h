// Voices and effects that come from the server. They are fetched before a screen speaks, and play by their names from
// then on (see SoundMgr).
#pragma once
#include <map>

#include "app/res/ResourcesMgr.h"

namespace app {

class SoundComponent : public SingletonMono<SoundComponent> {
 public:
  static constexpr size_t MAXCAPACITY = 20;

  // Side by side; those already on this device are ready within the call. `progress` rises to 100, which comes exactly
  // once and in any case: a sound that could not be had is left out.
  void DownloadSounds(const std::vector<std::string>& soundsArr, Component& owner, Handler<int> progress);
  // The same, when only its end matters. Makes room first.
  void DownLoadSoundAssets(const std::vector<std::string>& names, Component& owner, Handler<> callBack);
  // Makes a clip of the app or of the scripts ready without playing it; `onLoad` gets its length, if there is one.
  static void LoadClip(const std::string& audioClipName, Handler<float> onLoad = {});
  static void MuteClip(const std::string& name, bool isMute);
  void RemoveUnusedClip();  // all that do not play now; when a game ends
  void UnloadSoundAsset();  // the same, once there are many

 private:
  std::map<std::string, std::shared_ptr<Bundle>> audio_dic;  // by name, in small letters
};

}  // namespace app

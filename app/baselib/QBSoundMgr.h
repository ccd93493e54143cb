// Sounds by name, on two channels: one piece at a time, which tells of its progress and its end, and effects that may
// overlap. A name is registered with its source (see QBSource) and loaded when it is first played.
//
//   QBSoundMgr::Instance()->RegisteSound("BGMMain", "resources://sound");
//   QBSoundMgr::Instance()->Play("BGMMain", true);
//
// For scripts and others: the app's own sounds are SoundMgr's (app/core).
#pragma once
#include <map>

#include "app/baselib/QBAudioSource.h"
#include "app/core/Singletons.h"

namespace app {

enum class SoundType { Sound, Effect };

struct SoundObjInfo {
  SoundType type = SoundType::Sound;
  std::string name, objName;
  FIELDS(Record, type, name, objName)
};

struct QBSoundLoader {
  // `complete` gets null when there is no such clip. Bundles from the web are kept on the disk.
  static void LoadAudio(const std::string& path, const std::string& name, Handler<QBAudioClipPtr> complete,
                        Handler<int> progress = {});
};

class QBSoundMgr : public MonoSingleton<QBSoundMgr> {
 public:
  Signal<std::string> OnSoundPlayComplete{this};                      // the piece has ended by itself
  Signal<std::string, double /*seconds*/> OnSoundPlayProgress{this};  // in every frame while it plays

  void RegisteSound(const std::string& name, const std::string& path) { m_sounds[name] = {SoundType::Sound, path}; }
  void RegisteEffect(const std::string& name, const std::string& path) { m_sounds[name] = {SoundType::Effect, path}; }

  // A name that was never registered is ignored by all of these.
  void Load(const std::string& name, Handler<> complete, Handler<int> progress = {});
  void Play(const std::string& name, bool loop = false);
  void Stop(const std::string& name);
  void Pause(const std::string& name);
  void Resume(const std::string& name);
  void Release(const std::string& name);

  int SoundVolume() const;  // 0 to 100
  int EffectVolume() const;
  void SetSoundVolume(int volume) { m_soundSource->SetVolume(float(volume) / 100); }
  void SetEffectVolume(int volume) { m_effectSource->SetVolume(float(volume) / 100); }
  const QBAudioClipPtr& CurrentSoundClip() const { return m_soundSource->clip(); }
  std::vector<SoundObjInfo> CacheSounds() const;
  std::vector<SoundObjInfo> PlayingSounds() const;

  void OnSingletonInit() override;
  void update() override;

 private:
  struct SoundInfo {
    SoundType type;
    std::string path;
  };
  bool IsSound(const std::string& name) const;
  void Begin(const std::string& name, bool loop);

  std::map<std::string, SoundInfo> m_sounds;
  std::map<std::string, QBAudioClipPtr> m_audios;  // null after a failed load, which is not tried again
  Ref<QBAudioSource> m_soundSource, m_effectSource;
  bool m_soundIsPlaying = false;
  std::string m_soundName;
};

}  // namespace app

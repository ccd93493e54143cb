// One channel for music and one for effects (`isShort`). Clips come through a ResManager and are kept. Music may repeat
// with a pause between its rounds, and the end of each round is an event.
// Promised to others: nothing in the app itself uses this. The app's own sounds are SoundMgr's (app/core).
#pragma once
#include <map>

#include "app/baselib/QBAudioSource.h"
#include "app/core/EventManager.h"
#include "app/core/TimerManager.h"
#include "app/framework/ResManager.h"

namespace app::VX {

struct PlaySoundParams {
  bool Mute = false, Loop = false;
  float Volume = 1;
  float Interval = 0;  // seconds between two rounds of music
  static PlaySoundParams Create() { return {}; }
};

struct PlayMusicCompleteEventArgs : GameEventArgs {
  std::string SoundAssetName;
  float SoundLength = 0;
  std::any UserData;
  static PlayMusicCompleteEventArgs Create(const std::string& name, float length, std::any userData = {}) {
    PlayMusicCompleteEventArgs args;
    args.SoundAssetName = name;
    args.SoundLength = length;
    args.UserData = std::move(userData);
    return args;
  }
};

class SoundManager : public VexoManager {
 public:
  Ref<QBAudioSource> m_MusicSource, m_SoundSource;  // it makes those that it is not given before it wakes

  void SetResManager(Ref<ResManager> resources) { m_ResManager = resources; }
  void SetEventManager(Ref<EventManager> events) { m_EventManager = events; }
  void SetTimerManager(Ref<TimerManager> timers) { m_TimerManager = timers; }

  const PlaySoundParams& MusicParams() const { return m_MusicSoundParams; }
  const PlaySoundParams& SoundParams() const { return m_SoundSoundParams; }
  void SetMusicParams(PlaySoundParams params);  // these two count at once
  void SetSoundParams(PlaySoundParams params);
  void Volume(float volume, bool isShort) { ParamsOf(isShort).Volume = volume; }  // these from the next sound on
  void Mute(bool mute, bool isShort) { ParamsOf(isShort).Mute = mute; }

  int PlaySound(const std::string& name, bool isShort) { return PlaySound(name, std::nullopt, isShort); }
  int PlaySound(const std::string& name, std::optional<PlaySoundParams> params, bool isShort);
  void StopSound(bool isShort);
  void PauseSound(bool isShort);
  void ResumeSound(bool isShort);
  void Shutdown() { m_AudioClips.clear(); }

  void wake() override;
  void OnUpdate(float elapseSeconds, float realElapseSeconds) override;

 private:
  struct PlaySoundInfo {  // travels with a load
    bool IsShort = false;
  };
  PlaySoundParams& ParamsOf(bool isShort) { return isShort ? m_SoundSoundParams : m_MusicSoundParams; }
  QBAudioSource& SourceOf(bool isShort) const { return *(isShort ? m_SoundSource : m_MusicSource); }
  void Apply(bool isShort);
  void OnLoaded(const std::string& name, const Asset& asset, float duration, const std::any& userData);
  void Play(const std::string& name, bool isShort);
  void BeginRound();
  void CancelReplay();
  bool IsRoundComplete() const;

  PlaySoundParams m_MusicSoundParams{.Loop = true}, m_SoundSoundParams;
  std::map<std::string, QBAudioClipPtr> m_AudioClips;
  std::string m_MusicAssetName;
  float m_MusicTimer = 0;
  bool m_IsInRound = false, m_IsPaused = false;
  Ref<ResManager> m_ResManager;
  Ref<EventManager> m_EventManager;
  Ref<TimerManager> m_TimerManager;
};

}  // namespace app::VX

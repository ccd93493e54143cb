/*
 * Plays music and effects on two audio sources, loading a clip at its first use and keeping it by
 * name. Music is played in rounds: BeginRound starts one, OnUpdate watches for its end, fires the
 * event and arranges the next round if the music loops. Two flags, for being in a round and being
 * paused, decide whether OnUpdate watches at all.
 */
#include "app/framework/SoundManager.h"

#include <cmath>

namespace app::VX {

// The value of isShort that selects the music channel; its negation selects the effects.
static constexpr bool music = false;

void SoundManager::wake() {
  VexoManager::wake();
  if (!m_MusicSource) m_MusicSource = node().add<QBAudioSource>();
  if (!m_SoundSource) m_SoundSource = node().add<QBAudioSource>();
}

void SoundManager::Apply(bool isShort) {
  const PlaySoundParams& params = ParamsOf(isShort);
  SourceOf(isShort).SetMute(params.Mute);
  SourceOf(isShort).SetVolume(params.Volume);
  // The source loops by itself only when there is no pause. With an Interval of 2 it plays once,
  // and the timer brings the next round.
  SourceOf(isShort).loop = params.Loop && params.Interval <= 0;
}
void SoundManager::SetMusicParams(PlaySoundParams params) {
  m_MusicSoundParams = params;
  Apply(music);
}
void SoundManager::SetSoundParams(PlaySoundParams params) {
  m_SoundSoundParams = params;
  Apply(!music);
}

// ---- playing ----

int SoundManager::PlaySound(const std::string& name, std::optional<PlaySoundParams> params, bool isShort) {
  if (!m_ResManager) throw VexoException("ResManager is invalid.");
  // Stored before the clip is there and kept for later sounds; Apply reads them when playing
  // begins.
  if (params) ParamsOf(isShort) = *params;
  const LoadAssetCallbacks callbacks{.success = {this, &SoundManager::OnLoaded}};
  if (m_AudioClips.contains(name)) Play(name, isShort);
  else m_ResManager->LoadAsset(name, AssetType::AudioClip, callbacks, PlaySoundInfo{isShort});
  return 0;
}

void SoundManager::OnLoaded(const std::string& name, const Asset& asset, float, const std::any& userData) {
  // A load can succeed with nothing. No clip is kept then, so the next request for that name loads
  // again.
  if (typeOf(asset) != AssetType::AudioClip) return;
  m_AudioClips.emplace(name, std::get<QBAudioClipPtr>(asset));
  Play(name, std::any_cast<PlaySoundInfo>(userData).IsShort);
}

void SoundManager::Play(const std::string& name, bool isShort) {
  if (isShort) {
    Apply(isShort);
    return m_SoundSource->PlayOneShot(m_AudioClips.at(name));
  }
  // A replay still waiting from the former music would start the new one over in the middle.
  CancelReplay();
  m_MusicAssetName = name;
  m_MusicSource->SetClip(m_AudioClips.at(name));
  BeginRound();
}

void SoundManager::BeginRound() {
  Apply(music);
  m_MusicSource->Play();
  m_MusicTimer = 0;
  m_IsInRound = true;
  m_IsPaused = false;
}
void SoundManager::CancelReplay() {
  // The same object and method as given to doOnce, which is how the timer is found.
  if (m_TimerManager) m_TimerManager->clearTimer({this, &SoundManager::BeginRound});
}

void SoundManager::StopSound(bool isShort) {
  SourceOf(isShort).Stop();
  if (isShort) return;
  CancelReplay();
  m_IsInRound = false;
}
void SoundManager::PauseSound(bool isShort) {
  SourceOf(isShort).Pause();
  if (!isShort) m_IsPaused = true;
}
void SoundManager::ResumeSound(bool isShort) {
  SourceOf(isShort).UnPause();
  if (!isShort) m_IsPaused = false;
}

// ---- rounds of music ----

bool SoundManager::IsRoundComplete() const {
  const float length = float(m_MusicSource->clip()->length());
  // A source that loops by itself never stops, so the measured time has to tell when a round is
  // over.
  if (m_MusicSource->isPlaying()) return m_MusicSoundParams.Loop && m_MusicTimer > length;
  // Time is summed in frames and rarely meets the length exactly. For a clip of 30 seconds, a stop
  // at 29.6 counts as the end, one at 12 does not.
  return std::abs(m_MusicTimer - length) < 1;
}

void SoundManager::OnUpdate(float elapseSeconds, float) {
  if (!m_MusicSource->clip() || !m_IsInRound || m_IsPaused) return;
  if (m_MusicSource->isPlaying()) m_MusicTimer += elapseSeconds;
  if (!IsRoundComplete()) return;
  m_MusicTimer = 0;
  // Cleared so that the same round is not reported again in the next frame; BeginRound sets it
  // anew.
  m_IsInRound = false;
  if (m_EventManager)
    m_EventManager->Fire(PlayMusicCompleteEventArgs::Create(m_MusicAssetName, float(m_MusicSource->clip()->length())));
  if (!m_MusicSoundParams.Loop) return;
  // The timer takes milliseconds: an Interval of 2 becomes 2000. Without a TimerManager the next
  // round follows at once, whatever the Interval.
  if (m_TimerManager)
    m_TimerManager->doOnce(int(m_MusicSoundParams.Interval * 1000), {this, &SoundManager::BeginRound});
  else BeginRound();
}

COMPONENT(SoundManager)

}  // namespace app::VX

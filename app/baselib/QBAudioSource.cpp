/*
 * Drives one clip and a list of short shots in the engine's sound store, where each is addressed
 * by its key. Stop, pause and volume reach the clip and the shots alike, while time is counted for
 * the clip alone. update() adds up that time.
 */
#include "app/baselib/QBAudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/clock.h"

namespace app {

std::vector<std::string> QBAudioSource::Keys() const {
  std::vector<std::string> keys;
  if (m_clip) keys.push_back(m_clip->key);
  for (const QBAudioClipPtr& shot : m_shots) keys.push_back(shot->key);
  return keys;
}

void QBAudioSource::SetClip(QBAudioClipPtr clip) {
  if (m_clip) Sound::stop(m_clip->key);
  m_clip = std::move(clip);
}
void QBAudioSource::Play() {
  m_played = 0;
  m_paused = false;
  if (m_clip) Sound::play(m_clip->key, Sound::Effect, loop, Loudness());  // not Music, which the app's pages stop
}
void QBAudioSource::PlayOneShot(QBAudioClipPtr shot) {
  if (!shot) return;
  Sound::playOver(shot->key, Loudness());
  m_shots.push_back(std::move(shot));
}
void QBAudioSource::Stop() {
  for (const std::string& key : Keys()) Sound::stop(key);
  m_shots.clear();
  m_paused = false;
}
void QBAudioSource::Pause() {
  for (const std::string& key : Keys()) Sound::pause(key, true);
  m_paused = true;
}
void QBAudioSource::UnPause() {
  for (const std::string& key : Keys()) Sound::pause(key, false);
  m_paused = false;
}

// After 10 played seconds a looping clip of 4 is at 10 mod 4 = 2, and one that does not loop is at
// its end, 4. Without a clip this is 0.
double QBAudioSource::time() const {
  const double length = m_clip ? m_clip->length() : 0;
  return loop && length > 0 ? std::fmod(m_played, length) : std::min(m_played, length);
}

void QBAudioSource::SetVolume(float volume) {
  m_volume = std::clamp(volume, 0.f, 1.f);
  for (const std::string& key : Keys()) Sound::volume(key, Loudness());
}
void QBAudioSource::SetMute(bool mute) {
  m_mute = mute;
  SetVolume(m_volume);
}

void QBAudioSource::update() {
  if (isPlaying()) m_played += Time::realDelta;
  // While paused, shots are kept whatever playing() says of them, so that UnPause still finds
  // their keys.
  if (!m_paused) std::erase_if(m_shots, [](const QBAudioClipPtr& shot) { return !Sound::playing(shot->key); });
}

}  // namespace app

// One channel of the engine's sound: a clip that can be paused and looped, and short ones that sound over each other.
#pragma once
#include <vector>

#include "app/baselib/QBAssets.h"

namespace app {

class QBAudioSource : public Component {
 public:
  bool loop = false;  // from the next Play on

  const QBAudioClipPtr& clip() const { return m_clip; }
  void SetClip(QBAudioClipPtr clip);  // the one before stops
  void Play();                        // from the start
  void PlayOneShot(QBAudioClipPtr shot);
  void Stop();
  void Pause();
  void UnPause();
  bool isPlaying() const { return m_clip && Sound::playing(m_clip->key); }
  double time() const;  // seconds into the clip

  float volume() const { return m_volume; }  // 0 to 1
  void SetVolume(float volume);
  void SetMute(bool mute);

  void update() override;
  void destroyed() override { Stop(); }

 private:
  float Loudness() const { return m_mute ? 0 : m_volume; }
  std::vector<std::string> Keys() const;

  QBAudioClipPtr m_clip;
  std::vector<QBAudioClipPtr> m_shots;  // held until they have ended
  float m_volume = 1;
  bool m_mute = false, m_paused = false;
  double m_played = 0;
};

}  // namespace app

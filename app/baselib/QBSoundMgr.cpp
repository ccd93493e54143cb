/*
 * Plays sounds by name, from clips that are kept once they have been loaded. Play hands a kept
 * clip to Begin at once, or has Load fetch it and begins it when it has come. Begin lets effects
 * overlap as one-shots on one source, and gives the other source a single piece as its clip.
 * m_soundIsPlaying says that the piece should still be heard; update compares this with the source
 * to notice that it has ended.
 */
#include "app/baselib/QBSoundMgr.h"

#include <cmath>

#include "app/baselib/QBResMgr.h"

namespace app {

void QBSoundLoader::LoadAudio(const std::string& path, const std::string& name, Handler<QBAudioClipPtr> complete,
                              Handler<int> progress) {
  const QBSource source(path);
  source.Tell("LoadAudio", name);
  if (source.kind == QBSource::Resources) return complete(QBResources::LoadAudio(source.rest + "/" + name));
  if (source.kind != QBSource::AB) return complete(nullptr);
  const auto arrived = [=](std::shared_ptr<Bundle> bundle) {
    complete(bundle ? QBAudioClip::FromBundle(*bundle, name) : nullptr);
  };
  QBAssetBundleLoader& bundles = QBResMgr::Instance()->CreateABLoader("Sound");
  bundles.save = true;
  bundles.Load(source.BundleUri(), arrived, std::move(progress));
}

void QBSoundMgr::OnSingletonInit() {
  m_soundSource = node().add("Sound").add<QBAudioSource>();
  m_effectSource = node().add("Effect").add<QBAudioSource>();
}

bool QBSoundMgr::IsSound(const std::string& name) const {
  return m_sounds.contains(name) && m_sounds.at(name).type == SoundType::Sound;
}

void QBSoundMgr::Load(const std::string& name, Handler<> complete, Handler<int> progress) {
  if (!m_sounds.contains(name)) return;
  const auto arrived = [self = Ref(this), name, complete](QBAudioClipPtr clip) {
    if (!self) return;
    // Before the new clip is stored: Stop knows the running piece by the old clip in m_audios, so
    // a reload stops it.
    self->Release(name);
    self->m_audios[name] = std::move(clip);
    complete();
  };
  QBSoundLoader::LoadAudio(m_sounds.at(name).path, name, arrived, std::move(progress));
}

void QBSoundMgr::Play(const std::string& name, bool loop) {
  if (m_audios.contains(name)) Begin(name, loop);
  else Load(name, [this, name, loop] { Begin(name, loop); });
}

void QBSoundMgr::Begin(const std::string& name, bool loop) {
  // The entry is there: Play has looked for it, and Load stores it, even a null one, before it
  // calls back.
  if (!IsSound(name)) return m_effectSource->PlayOneShot(m_audios.at(name));
  m_soundName = name;
  m_soundSource->SetClip(m_audios.at(name));
  m_soundSource->loop = loop;
  m_soundSource->Play();
  m_soundIsPlaying = true;
}

void QBSoundMgr::Stop(const std::string& name) {
  // A name whose clip is no longer the one on the channel stops nothing.
  if (!IsSound(name) || !m_audios.contains(name) || m_audios.at(name) != CurrentSoundClip()) return;
  m_soundIsPlaying = false;
  m_soundSource->SetClip(nullptr);
  m_soundName.clear();
}
void QBSoundMgr::Pause(const std::string& name) {
  if (!IsSound(name)) return;
  m_soundIsPlaying = false;
  m_soundSource->Pause();
}
void QBSoundMgr::Resume(const std::string& name) {
  if (!IsSound(name)) return;
  m_soundSource->UnPause();
  if (!m_soundSource->isPlaying()) m_soundSource->Play();  // it had ended
  m_soundIsPlaying = true;
}
void QBSoundMgr::Release(const std::string& name) {
  Stop(name);
  m_audios.erase(name);
}

void QBSoundMgr::update() {
  if (m_soundSource->isPlaying()) {
    OnSoundPlayProgress(m_soundName, m_soundSource->time());
  } else if (m_soundIsPlaying) {
    // Lowered before the signal, for a handler may play the next piece, which raises it again.
    m_soundIsPlaying = false;
    OnSoundPlayComplete(m_soundName);
  }
}

// Rounded, since a volume that comes out as 28.9999 would otherwise be cut to 28 instead of 29.
int QBSoundMgr::SoundVolume() const { return int(std::lround(m_soundSource->volume() * 100)); }
int QBSoundMgr::EffectVolume() const { return int(std::lround(m_effectSource->volume() * 100)); }

std::vector<SoundObjInfo> QBSoundMgr::CacheSounds() const {
  std::vector<SoundObjInfo> rows;
  // The name is found in m_sounds, for Load ignores names that are not registered and none is
  // taken out again.
  for (const auto& [name, clip] : m_audios) rows.push_back({m_sounds.at(name).type, name, clip ? clip->name : "Null"});
  return rows;
}
std::vector<SoundObjInfo> QBSoundMgr::PlayingSounds() const {
  if (!CurrentSoundClip()) return {};
  SoundObjInfo playing{SoundType::Sound, "", CurrentSoundClip()->name};
  for (const auto& [name, clip] : m_audios)
    if (clip == CurrentSoundClip()) playing.name = name;
  return {playing};
}

}  // namespace app

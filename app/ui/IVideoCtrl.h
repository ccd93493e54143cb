// What every view of a video talks to. It draws into the rectangle of its node. Times are milliseconds; a position
// given as a fraction runs from 0 to 1 of the length.
//
//   videoCtrl->Init();
//   videoCtrl->OnFirstFrameReady = [this] { cover->setActive(false); };
//   videoCtrl->SetAuth(url, true);
#pragma once
#include "engine/node.h"

namespace app {
using namespace eng;

enum class VideoFault {
  Unplayable,  // it is not there, or it is no video
  BrokeOff,    // it ended before its length
  Stalled,     // nothing came for a long while
};

class IVideoCtrl : public Component {
 public:
  // The node's own, or a new one. Absent in a build without the room of the videos, which sets `addTo`.
  static Ref<IVideoCtrl> On(Node& node) {
    if (!node.has<IVideoCtrl>()) addTo(node);
    return node.has<IVideoCtrl>();
  }
  static inline Handler<Node&> addTo;

  virtual void Init() = 0;
  virtual void SetAuth(const std::string& path, bool autoPlay) = 0;  // opens a web address or an absolute path
  virtual void PlayVideo() = 0;
  virtual void PauseVideo() = 0;
  virtual void StopVideo() = 0;  // it stays open, and where it is
  virtual void CloseVideo() = 0;
  virtual void SeekSlider(float value) = 0;
  virtual void FastForward(float timeMs) = 0;

  virtual float GetVolume() const = 0;  // the player's own, 0 to 1; the device's comes on top of it
  virtual void SetVideoVolume(float value) = 0;
  virtual float GetPlaybackRate() const = 0;
  virtual void SetPlaybackRate(float rate) = 0;
  virtual bool Muted() const = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual bool Loop() const = 0;
  virtual void SetLoop(bool loops) = 0;

  virtual float GetPlayTime() const = 0;
  virtual float GetVideoDuration() const = 0;
  virtual float GetTimeToProgress(float time) const = 0;
  virtual bool IsSeeking() const = 0;
  virtual bool IsPlaying() const = 0;  // and not seeking

  virtual void RemoveMediaPlayer() = 0;
  virtual void AddMediaPlayer() = 0;

  Handler<> OnMetaDataReady, OnStarted, OnFirstFrameReady, OnFinishedPlaying;
  Handler<VideoFault> OnFailed;  // the video is closed by then

  // ---- for others: nothing in the app calls these ----
  void FastBackward(float timeMs) { FastForward(-timeMs); }
  void VolumeSlider(float value) { SetVideoVolume(value); }
  float GetCurrentTimeMs() const { return GetPlayTime(); }
};

}  // namespace app

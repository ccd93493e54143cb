// IVideoCtrl, by the platform's player: keeps the wishes of a page from one video to the next, shows the pictures, and
// notices when nothing comes any more.
#include <algorithm>
#include <cmath>
#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/ui/IVideoCtrl.h"
#include "app/ui/MediaPlayer.h"
#include "engine/clock.h"
#include "engine/draw.h"
#include "engine/screen.h"
#include "engine/ui.h"

namespace app {

// In each frame update() hands controls to the player, collects what has happened, notes it in
// video and calls the page's callbacks, and then shows the newest picture. The two states live
// differently long: video starts afresh whenever a video is closed, while controls lasts until
// RemoveMediaPlayer.
class MediaPlayerCtrl : public IVideoCtrl {
 public:
  void Init() override { AddMediaPlayer(); }
  void AddMediaPlayer() override {
    if (!displayUI) displayUI = node().add<Picture>();
  }
  void RemoveMediaPlayer() override {
    CloseVideo();
    if (displayUI) displayUI->destroyNow();
    displayUI = {};
    controls = {};
  }

  // Of the controls only the pause is set anew; volume, rate, mute and loop carry over from the
  // video before. Without a displayUI nothing is opened.
  void SetAuth(const std::string& path, bool autoPlay) override {
    if (!displayUI) return;
    CloseVideo();
    mPlayer = MediaPlayer::Open(path);
    controls.isPaused = !autoPlay;
  }
  void PlayVideo() override {
    if (!mPlayer) return;
    Log::Debug("---------------PlayVideo-------------");
    controls.isPaused = false;
  }
  void PauseVideo() override {
    if (!mPlayer) return;
    Log::Debug("---------------PauseVideo-------------");
    controls.isPaused = true;
  }
  // Unlike PauseVideo this holds without an open video too; SetAuth decides anew for the next one.
  void StopVideo() override { controls.isPaused = true; }
  void CloseVideo() override {
    mPlayer.reset();
    // Tells an update() that is still handing out events that their video is gone.
    ++closings;
    video = {};
    if (displayUI) displayUI->image.clear();
  }

  // The value is a share of the length: 0.5 of a film of 60000 ms leads to 30000. Until the player
  // has arrived there, isSeeking keeps IsPlaying false; FastForward does not set it.
  void SeekSlider(float value) override {
    if (!mPlayer) return;
    video.isSeeking = true;
    Log::Debug("SeekSlider  " + std::to_string(value * GetVideoDuration()));
    SeekTo(value * GetVideoDuration());
  }
  // A negative time goes back. SeekTo keeps the sum within the film: 15000 more at 55000 of 60000
  // ms ends at 60000.
  void FastForward(float timeMs) override {
    if (mPlayer) SeekTo(GetPlayTime() + timeMs);
  }

  float GetVolume() const override { return displayUI ? controls.volume : 0; }
  void SetVideoVolume(float value) override { controls.volume = std::clamp(value, 0.f, 1.f); }
  float GetPlaybackRate() const override { return controls.rate; }
  void SetPlaybackRate(float rate) override { controls.rate = rate; }
  bool Muted() const override { return controls.isMuted; }
  void SetMuted(bool isMuted) override { controls.isMuted = isMuted; }
  bool Loop() const override { return controls.loops; }
  void SetLoop(bool loops) override { controls.loops = loops; }

  float GetPlayTime() const override { return mPlayer ? float(mPlayer->Position()) : 0; }
  float GetVideoDuration() const override { return mPlayer ? float(mPlayer->Duration()) : 0; }
  float GetTimeToProgress(float time) const override {
    // Before that the length is 0, and even time 0 would count as the end and give 1.
    if (!video.hasMetaData) return 0;
    return time >= GetVideoDuration() ? 1 : time / GetVideoDuration();
  }
  // The order matters: isSeeking is set only while a player is open and is cleared when it closes,
  // so mPlayer is not null when it is asked.
  bool IsSeeking() const override { return video.isSeeking && mPlayer->IsSeeking(); }
  bool IsPlaying() const override { return Runs() && !video.isSeeking; }

  void update() override {
    if (!mPlayer) return;
    const int closingsBefore = closings;
    // Once the video is closed, the rest of its events is dropped. To look at mPlayer would not
    // do, for it may already hold the next video; it is null if the callback only closed, hence
    // the second check below.
    for (const MediaEvent event : Advance())
      if (closings == closingsBefore) OnVideoEvent(event);  // a callback may have opened the next video
    if (mPlayer) ShowImage();
    if (Runs()) Screen::keepLively();
  }
  // Pauses a copy of controls, so the page's own wish stays and the film goes on when the view is
  // back. Events that come meanwhile wait in unheard for the next update().
  void hidden() override {  // the player would go on sounding by itself
    if (!mPlayer) return;
    MediaPlayer::Controls held = controls;
    held.isPaused = true;
    for (const MediaEvent event : mPlayer->Advance(held)) video.unheard.push_back(event);
  }
  void destroyed() override { CloseVideo(); }

 private:
  static constexpr double longestWait = 15;  // seconds
  static constexpr float mostPixels = 1920;  // across; beyond that the graphics card enlarges the picture

  struct Video {  // what is known of the one that is open
    bool hasMetaData = false, hasFirstFrame = false, hasStarted = false, isFinished = false, isSeeking = false;
    double lastPosition = 0, waited = 0;
    std::vector<MediaEvent> unheard;  // came while the view was hidden
    PictureHold image;
  };

  bool Runs() const { return video.hasFirstFrame && !controls.isPaused && !video.isFinished; }

  // A film that was finished can run again from here, and the new place gets the full longestWait
  // to come.
  void SeekTo(float ms) {
    video.isFinished = false;
    video.waited = 0;
    mPlayer->Seek(std::clamp(ms, 0.f, GetVideoDuration()));
  }

  std::vector<MediaEvent> Advance() {
    MediaPlayer::Controls heard = controls;
    // The phone's volume is in percent: a wish of 0.5 with the phone at 40 is heard as 0.2.
    heard.volume *= float(PlatformCallBack::GetPhoneVolume()) / 100;  // the simulated device has no mixer of its own
    std::vector<MediaEvent> events = std::exchange(video.unheard, {});
    for (const MediaEvent event : mPlayer->Advance(heard)) events.push_back(event);
    if (!mPlayer->IsSeeking()) video.isSeeking = false;
    // Comes once per video. Runs() needs hasFirstFrame, which OnVideoEvent sets only after this
    // list is made, so Started follows the first picture a frame later at the earliest.
    if (Runs() && !std::exchange(video.hasStarted, true)) events.push_back(MediaEvent::Started);
    if (HasStalled()) events.push_back(MediaEvent::Stalled);
    return events;
  }

  // Counts the seconds in which the position stands still although something is due: the first
  // picture, even when paused, or the next one of a running film. Any movement, a pause after the
  // first picture or the film's end sets the count back to 0.
  bool HasStalled() {
    const bool hasMoved = std::exchange(video.lastPosition, mPlayer->Position()) != mPlayer->Position();
    const bool isAwaited = !video.hasFirstFrame || Runs();
    video.waited = isAwaited && !hasMoved ? video.waited + Time::realDelta : 0;
    return video.waited > longestWait;
  }

  // The flags are set before the callback, so a page that asks from within it gets the new state.
  void OnVideoEvent(MediaEvent event) {
    Log::Debug("OnVideoEvent " + nameOf(event));
    switch (event) {
      case MediaEvent::MetaDataReady: video.hasMetaData = true; return OnMetaDataReady();
      case MediaEvent::FirstFrameReady: video.hasFirstFrame = true; return OnFirstFrameReady();
      case MediaEvent::Started: return OnStarted();
      case MediaEvent::FinishedPlaying: video.isFinished = true; return OnFinishedPlaying();
      case MediaEvent::Unplayable: return Fail(VideoFault::Unplayable);
      case MediaEvent::BrokeOff: return Fail(VideoFault::BrokeOff);
      case MediaEvent::Stalled: return Fail(VideoFault::Stalled);
    }
  }

  void Fail(VideoFault fault) {
    // Closed before the page hears of it, so that a video which OnFailed opens is not the one that
    // gets closed.
    CloseVideo();
    OnFailed(fault);
  }

  // A picture that comes pixel for pixel as it is seen is drawn as a background: without blending, and in full screen
  // without anything below it.
  void ShowImage() {
    const Vec seen = node().size * currentView().unit;
    // Without a size there is nothing to draw, and the division below needs a width.
    if (seen.x < 1 || seen.y < 1) return;
    // A view 3840 by 2160 pixels large gives a part of 0.5 and asks for 1920 by 1080; up to 1920
    // across the part is 1.
    const float part = std::min(1.f, mostPixels / seen.x);
    const int w = int(std::ceil(seen.x * part)), h = int(std::ceil(seen.y * part));
    if (const MediaPlayer::Image* image = mPlayer->TakeImage(w, h)) {
      if (!video.image) video.image = PictureHold("video" + std::to_string(id()), nullptr, {});
      StoredPicture::find(video.image.id())->showFrame(image->w, image->h, image->pixels.data());
      displayUI->image = video.image.id();
    }
    const PictureInfo shown = Pictures::info(displayUI->image);
    // After a change of size the last picture still has the old one, so it does not count as
    // covering until a fitting picture has come.
    displayUI->covers = part == 1 && int(shown.w) == w && int(shown.h) == h;
  }

  std::unique_ptr<MediaPlayer> mPlayer;  // null while no video is open
  Ref<Picture> displayUI;                // absent until Init or AddMediaPlayer
  MediaPlayer::Controls controls;
  Video video;
  int closings = 0;
};

COMPONENT(MediaPlayerCtrl)

ANNOUNCE(videoCtrl) {
  IVideoCtrl::addTo = [](Node& node) { node.add<MediaPlayerCtrl>(); };
}

}  // namespace app

// What the pages that play a video share: the picture, play and pause, the progress slider, the way from a lesson to
// its address, the free part, and the notice when it cannot be played. Its nodes come from videoView.lua.
#pragma once
#include <cmath>

#include "app/data/ConfigManager.h"
#include "app/media/VideoControls.h"
#include "app/ui/BasePanel.h"
#include "app/ui/IVideoCtrl.h"
#include "engine/ui.h"

namespace app {

class VideoViewPanel : public BasePanel {
 public:
  Ref<Node> videoPlayer, btnVideo, btnPlay, btnPause, loadingPart, failure;
  Ref<ProgressSlider> sliderProgress;
  FIELDS(BasePanel, videoPlayer, btnVideo, btnPlay, btnPause, loadingPart, failure, sliderProgress)

  static std::string GetIndexToStr(int number);  // two digits at least
  static std::string ParseToStrTime(float ms);   // "01:05"

  void wake() override;
  void update() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnPause() override;
  void OnResume() override;
  void OnExit() override;

 protected:
  static constexpr float unlimited = INFINITY;
  static constexpr float FreeMsTime = 10000;  // the preview of what has no free part of its own
  static constexpr float stepBack = 0.01f;    // a slider that is let go begins a little earlier
  static constexpr float nearlyOver = 0.99f;

  virtual void GetVideoUrl() = 0;  // loads what the page is to show now
  virtual void ShowTime(float ms) = 0;
  virtual void OnBtnPlayClick() = 0;
  virtual void OnBtnPauseClick() { PauseVideo(); }
  virtual void OnBtnVideoClick() = 0;
  virtual void OnMetaDataReady() = 0;
  virtual void OnFirstFrameReady() = 0;
  virtual void OnFinishedPlaying() { PauseVideo(); }
  virtual void OnFreePartOver() {}
  virtual void OnAddressKnown() {}
  virtual void OnFailed(VideoFault fault);
  virtual void OnProgressValueChanged(float value);
  virtual void OnPointerUpProgress();

  void BeginLoading();  // closes what is open; answers that are still to come for it are dropped
  template <class F> auto UnlessOutdated(F then) {
    return [self = Ref<VideoViewPanel>(this), load = loads, then](const auto&... answer) {
      if (self && !self->ended() && self->loads == load) then(answer...);
    };
  }
  void EndLoading();
  void OpenAddressOf(const QEMBOExtraLessonDetail& lesson);
  void ShowOffline(UIPanelType ownType);
  void PauseDuringRests();  // of the eye protection

  void PlayVideo();
  void PauseVideo();
  bool IsPlaying() const { return btnPause->active(); }  // as the child sees it, also while the page is covered
  bool IsLoading() const { return loadingPart->active(); }
  bool HasFailed() const { return failure->active(); }
  Node& PlayOrPauseButton() const { return IsPlaying() ? *btnPause : *btnPlay; }
  float Progress() const;
  float FreeProgress() const { return freeMs == unlimited ? 1 : videoCtrl->GetTimeToProgress(freeMs); }
  bool IsBeyondFreePart(float progress) const { return FreeProgress() < 1 && progress >= FreeProgress(); }
  void SaveLocalProgress(const std::string& contentCode) const;
  double SecondsOpen() const { return Time::realNow - enterTimer; }

  static bool AnyKeyPressed();  // but the back key
  // Counts the time for which these controls are seen over a video that plays; true once it is that long.
  bool HasShownFor(const Node& controls, double seconds);

  Ref<IVideoCtrl> videoCtrl;
  std::string videoUrl;  // playable; empty until the first is known
  float curVideoDuration = 0, curProgress = 0;
  float freeMs = unlimited;  // so much of the video may be watched
  bool hasFirstFrame = false, isPressProgress = false;
  double hideControlTimer = 0;

 private:
  void BindPlayer();
  void OnPointerDownProgress();
  void OnRestOver();
  void TryAgain();
  void GiveUpWaiting();
  void SyncVideoProgress();

  int loads = 0;
  double enterTimer = 0;
  double waitedForAddress = -1;  // below 0: nobody waits
  float brokeOffAt = 0;          // a second try goes on from there
};

}  // namespace app

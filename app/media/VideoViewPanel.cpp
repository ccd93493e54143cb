/*
 * Carries one video from its lesson to the screen. wake binds the buttons, the slider and the
 * player's callbacks; BeginLoading closes the old video, OpenAddressOf asks for the address and
 * hands it to the player, and the first frame then unlocks playing and seeking. `loads` numbers
 * the attempts, so that an answer to an earlier one is dropped. The active pause button records
 * that the video should run, even while another page covers this one.
 */
#include "app/media/VideoViewPanel.h"

#include <algorithm>
#include <utility>

#include "app/account/EyeShieldManager.h"
#include "app/content/PageManager.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

std::string VideoViewPanel::GetIndexToStr(int number) { return StringHelper::TwoDigits(number); }

std::string VideoViewPanel::ParseToStrTime(float ms) {
  // Minutes are not carried into hours: 3725000 ms give "62:05". A negative time counts as 0.
  const int seconds = int(std::max(ms, 0.f) / 1000);
  return GetIndexToStr(seconds / 60) + ":" + GetIndexToStr(seconds % 60);
}

// ---- the page ----

void VideoViewPanel::wake() {
  BasePanel::wake();
  loading = {};  // that mark is the video's: the page takes input while it shows
  UIEventManager::AddOnClickHandler(btnPlay, {this, &VideoViewPanel::OnBtnPlayClick});
  UIEventManager::AddOnClickHandler(btnPause, {this, &VideoViewPanel::OnBtnPauseClick});
  UIEventManager::AddOnClickHandler(btnVideo, {this, &VideoViewPanel::OnBtnVideoClick});
  UIEventManager::AddOnClickHandler(failure->child("retryBtn"), {this, &VideoViewPanel::TryAgain});
  sliderProgress->changed.add({this, &VideoViewPanel::OnProgressValueChanged});
  sliderProgress->grabbed.add({this, &VideoViewPanel::OnPointerDownProgress});
  sliderProgress->released.add({this, &VideoViewPanel::OnPointerUpProgress});
  BindPlayer();
}

void VideoViewPanel::BindPlayer() {
  videoCtrl = IVideoCtrl::On(*videoPlayer);
  videoCtrl->Init();
  videoCtrl->SetVideoVolume(1);
  videoCtrl->OnFailed = {this, &VideoViewPanel::OnFailed};
  videoCtrl->OnMetaDataReady = [this] {
    curVideoDuration = videoCtrl->GetVideoDuration();
    OnMetaDataReady();
  };
  videoCtrl->OnFirstFrameReady = [this] {
    // Set before OnFirstFrameReady, because PlayVideo does nothing without it.
    hasFirstFrame = true;
    OnFirstFrameReady();
    if (const float progress = std::exchange(brokeOffAt, 0); progress > 0) videoCtrl->SeekSlider(progress);
  };
  videoCtrl->OnFinishedPlaying = [this] {
    sliderProgress->set(1);
    OnFinishedPlaying();
  };
}

void VideoViewPanel::PauseDuringRests() {
  QB::EyeShield->AddEnterEyeShieldPanelAction({this, &VideoViewPanel::OnBtnPauseClick});
  QB::EyeShield->AddExitEyeShieldPanelAction({this, &VideoViewPanel::OnRestOver});
}

void VideoViewPanel::OnRestOver() {
  if (inThisPanel) OnBtnPlayClick();  // not beneath an order page
}

void VideoViewPanel::destroyed() {
  if (!QB::EyeShield) return;
  QB::EyeShield->RemoveEnterEyeShieldPanelAction({this, &VideoViewPanel::OnBtnPauseClick});
  QB::EyeShield->RemoveExitEyeShieldPanelAction({this, &VideoViewPanel::OnRestOver});
}

void VideoViewPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  enterTimer = Time::realNow;
}

void VideoViewPanel::OnPause() {
  BasePanel::OnPause();
  // If the page is in front again two frames later, the video runs on. The buttons are left alone,
  // so OnResume can tell whether to start it.
  after(frames(2), [this] {
    if (!inThisPanel) videoCtrl->PauseVideo();
  });
}

void VideoViewPanel::OnResume() {
  BasePanel::OnResume();
  if (IsPlaying()) videoCtrl->PlayVideo();
}

void VideoViewPanel::OnExit() {
  BasePanel::OnExit();
  // Otherwise an address that arrives after the exit would still be given to the closed player.
  ++loads;
  videoCtrl->StopVideo();
  videoCtrl->CloseVideo();
  QB::Trail->ExitVideo(ID::usrId);
}

void VideoViewPanel::update() {
  BasePanel::update();
  if (!inThisPanel) return;
  GiveUpWaiting();
  SyncVideoProgress();
}

// ---- loading ----

void VideoViewPanel::BeginLoading() {
  ++loads;
  PauseVideo();
  videoCtrl->CloseVideo();
  hasFirstFrame = false;
  brokeOffAt = 0;
  waitedForAddress = 0;
  failure->setActive(false);
  loadingPart->setActive(true);
}

void VideoViewPanel::OpenAddressOf(const QEMBOExtraLessonDetail& lesson) {
  if (lesson.contentUrl.empty()) return OnFailed(VideoFault::Unplayable);
  // UnlessOutdated notes `loads` at this moment, so BeginLoading has to come first; called
  // afterwards, it would make this answer outdated.
  QB::Page->GetVideoUrlDecrption(
      lesson.contentUrl, UnlessOutdated([this, code = lesson.code](const std::string& url) {
        waitedForAddress = -1;
        videoUrl = url;
        Log::Info("realUrl : " + url.substr(0, url.find('?')));  // its query may be the key to the video
        videoCtrl->SetAuth(url, false);
        QB::Trail->EnterVideo(ID::usrId, code, false, true);
        OnAddressKnown();
      }));
}

void VideoViewPanel::EndLoading() {
  waitedForAddress = -1;
  loadingPart->setActive(false);
}

void VideoViewPanel::ShowOffline(UIPanelType ownType) {
  EndLoading();
  PanelMgr::OpenOfflinePanel(true, ownType);
}

void VideoViewPanel::GiveUpWaiting() {
  constexpr double longestWait = 20;
  if (waitedForAddress < 0) return;
  waitedForAddress += Time::realDelta;
  // OnFailed puts the count below 0 through EndLoading, so one wait fails once.
  if (waitedForAddress > longestWait) OnFailed(VideoFault::Stalled);
}

static const char* wordsFor(VideoFault fault) {
  switch (fault) {
    case VideoFault::BrokeOff: return "这个视频不完整，播不下去了";
    case VideoFault::Stalled: return "网络不太好，视频卡住了";
    default: return "这个视频现在打不开";
  }
}

void VideoViewPanel::OnFailed(VideoFault fault) {
  ++loads;
  EndLoading();
  // The flag is cleared for any fault, the place kept just for a stall after the first frame. A
  // stall at 0.4 stores 0.4; if the second try then gets no address, the flag is already false and
  // 0.4 survives for a third.
  if (std::exchange(hasFirstFrame, false) && fault == VideoFault::Stalled) brokeOffAt = curProgress;
  PauseVideo();
  setText(failure->child("reason"), wordsFor(fault));
  failure->setActive(true);
  if (inThisPanel) Input::focus = failure->child("retryBtn");
}

void VideoViewPanel::TryAgain() {
  // BeginLoading sets brokeOffAt to 0, so the place is carried past GetVideoUrl by hand.
  const float progress = brokeOffAt;
  GetVideoUrl();
  brokeOffAt = progress;
}

// ---- playing ----

void VideoViewPanel::PlayVideo() {
  if (!hasFirstFrame) return;
  swapButtons(*btnPlay, *btnPause);
  // On a covered page only the buttons change; OnResume starts the player later.
  if (inThisPanel) videoCtrl->PlayVideo();
}

void VideoViewPanel::PauseVideo() {
  swapButtons(*btnPause, *btnPlay);
  videoCtrl->PauseVideo();
}

float VideoViewPanel::Progress() const {
  const float duration = videoCtrl->GetVideoDuration();
  return duration > 0 ? std::clamp(videoCtrl->GetPlayTime() / duration, 0.f, 1.f) : 0;
}

void VideoViewPanel::SyncVideoProgress() {
  const bool runs = QB::Sys->IsAndroid() ? !videoCtrl->IsSeeking() : videoCtrl->IsPlaying();
  // While the child holds the slider, the player must not move it.
  if (!runs || !IsPlaying() || isPressProgress) return;
  curVideoDuration = videoCtrl->GetVideoDuration();  // that of a live stream grows
  sliderProgress->set(Progress());
  if (!IsBeyondFreePart(Progress())) return;
  // This makes IsPlaying false, so the next frame does not report the end of the free part again.
  PauseVideo();
  OnFreePartOver();
}

void VideoViewPanel::OnProgressValueChanged(float value) {
  if (!hasFirstFrame) return;
  // With a free part that ends at 0.25, a pull to 0.8 stays at 0.25. The slider is then set back
  // to match.
  curProgress = std::min(value, FreeProgress());
  sliderProgress->set(curProgress, false);
  ShowTime(curVideoDuration * curProgress);
}

void VideoViewPanel::OnPointerDownProgress() {
  isPressProgress = true;
  PauseVideo();
}

void VideoViewPanel::OnPointerUpProgress() {
  // Cleared before the early return, or SyncVideoProgress would stay idle after a release without
  // a picture.
  isPressProgress = false;
  if (!hasFirstFrame) return;
  // Letting go at 0.5 seeks to 0.49, and at 0.005 to 0. A pull to the free limit thus lands just
  // before it instead of ending the preview at once.
  curProgress = std::max(0.f, curProgress - stepBack);
  videoCtrl->SeekSlider(curProgress);
  PlayVideo();
}

void VideoViewPanel::SaveLocalProgress(const std::string& contentCode) const {
  // Stored in whole seconds: 0.25 of 120000 ms is 30.
  QB::Page->SaveVideoProgressLocal(ID::usrId, "", contentCode, int(curVideoDuration * curProgress / 1000));
}

// ---- controls that go away by themselves ----

bool VideoViewPanel::AnyKeyPressed() {
  return std::ranges::any_of(std::array{Key::Up, Key::Down, Key::Left, Key::Right, Key::Enter, Key::Space},
                             Input::pressed);
}

bool VideoViewPanel::HasShownFor(const Node& controls, double seconds) {
  // Hiding the controls or pausing starts the count anew. It adds one frame per call and is shared
  // by the page, so call it once a frame, for one set of controls.
  hideControlTimer = controls.active() && IsPlaying() ? hideControlTimer + Time::delta : 0;
  return hideControlTimer >= seconds;
}

}  // namespace app

// Plays the episodes of one package, in a frame or over the whole screen, as far as this user may watch them.
#pragma once
#include "app/content/ExtraLessons.h"
#include "app/media/VideoViewPanel.h"

namespace app {

class VideoPlayerPanel : public VideoViewPanel {
 public:
  struct Param {
    QEMBOExtraPkgItem playEpisode;  // only its code and subtype are read
    int playIndex = 1;              // from 0; counts only for an entrance that names a video
    static Param Create(QEMBOExtraPkgItem playEpisode) { return {std::move(playEpisode)}; }
  };
  Ref<Node> btnBack, btnLock, btnFull, blackBG, videoWindow, controls, freeTip, perSubVideoPrefab;
  Ref<Text> titleText, playTimeText, videoTimeText;
  Ref<Picture> videoImg;
  Ref<ScrollView> SubVideoScroll;
  float MinResumePlayTime = 5000;  // so much is played of an episode that was left nearer to its end
  float fullScreenAniTime = 0.2f, autoFullScreenTime = 5;
  FIELDS(VideoViewPanel, btnBack, btnLock, btnFull, blackBG, videoWindow, controls, freeTip, perSubVideoPrefab,
         titleText, playTimeText, videoTimeText, videoImg, SubVideoScroll, MinResumePlayTime, fullScreenAniTime,
         autoFullScreenTime)

  void wake() override;
  void update() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;

 private:
  // VideoPlayerPanel.cpp
  void OnPackage(const QEMBOExtraPkgDetail& package);
  void GetVIP(Handler<> complete);
  void GetCurVideoInfo();
  void ShowVideo(const std::string& contentCode, int ms);
  void CountEntrancePlay();
  bool GetCurVideoEntranceFree() const { return isVIP || !isTimeUsedUp; }
  void ShowChildVideo();
  void ShowVideoImg();
  void RecoverSliderProgress();
  void MarkEpisode();
  void MarkShutEpisodes();
  void GetVideoUrl() override;
  void OnAddressKnown() override { RecoverSliderProgress(); }
  void OnMetaDataReady() override;
  float FreeTime() const;
  void SetFreeTime(float ms);
  void OnFirstFrameReady() override;
  float TakeStart();
  void OnFinishedPlaying() override;
  void OnFailed(VideoFault fault) override;
  void OnFreePartOver() override;
  void OpenVideoOrderPanel();
  void ShowTime(float ms) override;
  void OnProgressValueChanged(float value) override;
  void OnPointerUpProgress() override;
  void OnBtnPlayClick() override;
  void OnBtnConentClick(int index, bool force);
  void PlayNextVideo(bool offline);
  bool IsLast() const { return contentIndex + 1 == int(strip.size()); }
  void ShowWhatPlayDoes();
  bool MayClose() const;
  void ClosePanel();
  QEMBOExtraLessonDetail& Episode() { return pkgData.contentList.at(size_t(contentIndex)); }

  // VideoFullScreen.cpp
  void WakeFullScreen();
  void UpdateFullScreen();
  void AutoFullScreen();
  void FullScreen();
  void WindowScreen(Handler<> then = {});
  Routine PlayFullScreenAni(bool toFull, Handler<> then);
  void PlaceFrame(float grown);
  void ShowBtn(bool show) { controls->setActive(show); }
  void OnBtnVideoClick() override;
  void OnBtnLockClick();
  void SetLock(bool locked);
  void DelayHideBtnLock(double seconds);
  Routine HideBtnLock(double seconds);

  Param param;
  QEMBOExtraPkgDetail pkgData;
  std::vector<Ref<Node>> strip;
  int contentIndex = 0;
  float prePlayTime = 0;    // where the episode was left
  float firstProgress = 0;  // chosen on the slider while it was loading
  bool isVIP = false, isAutoPlay = true, isAutoNextVideo = true;
  bool isTimeUsedUp = true;  // false: an entrance has granted this play
  bool isInitOver = false, isMetaDataReady = false, isOnClicPlayBtn = false;
  int savedSecond = -1;

  bool isFullScreen = false, isLock = false;
  Routine fullScreenAni, hideLockCo;
  double curTime = 0;  // seconds of play without a touch
};

}  // namespace app

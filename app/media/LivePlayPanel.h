// Plays one live class, or any single video, over the whole screen.
#pragma once
#include "app/media/VideoViewPanel.h"

namespace app {

class LivePlayPanel : public VideoViewPanel {
 public:
  struct Param {
    std::string pkgCode;  // of the content
    // MediaRoutes passes the result as the one entry of the Args with which it pushes this panel.
    static Param Create(std::string pkgCode) { return {std::move(pkgCode)}; }
  };
  Ref<Node> TopPanel, ControlUI, unlocked, btnLock;  // unlocked: the controls that the lock takes away
  Ref<Text> titleText, playTimeText;
  Ref<Picture> videoImg;
  float autoHideControlTime = 5;
  FIELDS(VideoViewPanel, TopPanel, ControlUI, unlocked, btnLock, titleText, playTimeText, videoImg, autoHideControlTime)
  OPERATIONS(VideoViewPanel, ShowVideoImg)

  void wake() override;
  void update() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  // Leaves with the lock on as well, for it does not ask isLock.
  void OnBackHandler() override { ClosePanel(); }

 private:
  // The base class can still reach these private overrides through its own virtual functions; only
  // direct calls on a LivePlayPanel are shut out.
  void GetVideoUrl() override;
  void OnDetail(const QEMBOExtraLessonDetail& detail);
  // The answer comes through complete, so what depends on it belongs in there and not behind the
  // call.
  void AskEntitlement(Handler<bool> complete);
  void ShowVideoImg();
  void OnMetaDataReady() override;
  void OnFirstFrameReady() override;
  bool TakeEntrancePlay();
  void OnFinishedPlaying() override;
  void OnFailed(VideoFault fault) override;
  // The panel stays open below the order page: a guest who closes that page finds the film where
  // its free part ended.
  void OnFreePartOver() override { OpenVideoOrderPanel(); }
  void OpenVideoOrderPanel();
  void ShowTime(float ms) override;
  void OnProgressValueChanged(float value) override;
  void OnBtnPlayClick() override;
  void OnBtnVideoClick() override;
  void ShowControls(bool show);
  void SetLock(bool locked);
  void ClosePanel();

  Param m_param;
  QEMBOExtraLessonDetail lessonData;
  bool isEntitled = false;
  bool isCurVideoFree = false;  // an entrance has granted this play
  bool isLock = false;
};

}  // namespace app

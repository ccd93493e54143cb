/*
 * Plays one live class or its recording, and decides how much of it may be seen. Opening is a
 * chain: the lesson's detail, then the user's entitlement, then the free rule if there is none,
 * and then the address. Once the film's data is ready the free limit is set, and at the first
 * frame either the film starts or the order panel opens. Answers from the server go through
 * UnlessOutdated, as the page may have moved on by then. The rest handles the controls, their
 * lock, and the return from a panel above.
 */
#include "app/media/LivePlayPanel.h"

#include "app/content/EntranceManager.h"
#include "app/content/PageManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/FreePlay.h"
#include "app/media/Entitlement.h"
#include "app/net/TrailManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

void LivePlayPanel::wake() {
  VideoViewPanel::wake();
  UIEventManager::AddOnClickHandler(TopPanel->child("btn_back"), {this, &LivePlayPanel::ClosePanel});
  UIEventManager::AddOnClickHandler(btnLock, [this] { SetLock(!isLock); });
  PauseDuringRests();
}

void LivePlayPanel::update() {
  VideoViewPanel::update();
  if (!inThisPanel) return;
  // Any key counts as a tap on the picture. It is handled before the time check below, so a press
  // at the last moment still keeps the controls.
  if (AnyKeyPressed()) OnBtnVideoClick();
  if (HasShownFor(*ControlUI, autoHideControlTime)) ShowControls(false);
}

// ---- opening ----

void LivePlayPanel::OnEnter(const Args& args) {
  VideoViewPanel::OnEnter(args);
  // Without a Param, the class of the last entry is kept.
  if (const Param* given = args.get<Param>()) m_param = *given;
  SoundMgr::Instance()->StopAllBgClip();
  Log::Debug(m_param.pkgCode);
  QB::Trail->EnterDramaDetail(ID::usrId, m_param.pkgCode);
  GetVideoUrl();
}

// Starts the whole chain again from the detail, which also makes it the second try when play is
// pressed before a first frame has come.
void LivePlayPanel::GetVideoUrl() {
  BeginLoading();
  videoImg->node().setActive(false);
  QB::Page->GetExtraLessonDetail(ID::usrId, m_param.pkgCode,
                                 UnlessOutdated([this](const QEMBOExtraLessonDetail& detail) { OnDetail(detail); }));
}

void LivePlayPanel::AskEntitlement(Handler<bool> complete) {
  // Answers at once and without the server, so complete can run before this method returns.
  if (hasAllExtraLessons() || userIsMember()) return complete(true);
  QB::Auth->AuthVedio(ID::usrId, m_param.pkgCode, "content", QEMBOExtraPkgItem::live, UnlessOutdated(complete));
}

void LivePlayPanel::OnDetail(const QEMBOExtraLessonDetail& detail) {
  if (detail.offline) return ShowOffline(UIPanelType::LivePlay);
  // A detail without a code is treated as a lesson that can't be played.
  if (detail.code.empty()) return OnFailed(VideoFault::Unplayable);
  lessonData = detail;
  titleText->text = lessonData.name;
  // Takes just the two free fields from the rule and keeps the rest of the lesson, then opens the
  // address. Both branches below end here.
  const auto open = [this](const QEMBOExtraLessonDetail& rule) {
    lessonData.freeType = rule.freeType;
    lessonData.freeDuration = rule.freeDuration;
    OpenAddressOf(lessonData);
  };
  AskEntitlement([=, this](bool entitled) {
    isEntitled = entitled;
    // An entitled user needs no rule from the server: one that is free forever is made on the
    // spot.
    if (isEntitled) open({.freeType = QEMBOPkgFreeType::Forever});
    else QB::Page->GetContentFreeStrategy(ID::usrId, m_param.pkgCode, UnlessOutdated(open));
  });
}

void LivePlayPanel::ShowVideoImg() {
  videoImg->node().setActive(true);
  if (!lessonData.image.empty()) ImageMgr::Instance()->Show(lessonData.image, videoImg);
}

void LivePlayPanel::OnMetaDataReady() {
  ShowControls(true);
  ShowTime(0);
  // The order matters: a play already granted, or a lesson that is free forever, lifts the limit
  // before a duration is looked at. Durations are in seconds, so 300 becomes 300000 ms; the
  // remaining kinds get the common limit.
  if (isCurVideoFree || lessonData.freeType == QEMBOPkgFreeType::Forever) freeMs = unlimited;
  else if (lessonData.freeType == QEMBOPkgFreeType::Duration) freeMs = float(lessonData.freeDuration) * 1000;
  else freeMs = FreeMsTime;
}

// False: an entrance has opened the app, and its plays are used up.
bool LivePlayPanel::TakeEntrancePlay() {
  // Outside an entrance there are no plays to count, and isCurVideoFree stays as it was. Inside
  // one, an entitled user passes without a look at the count, but the play is added all the same.
  if (!QB::Entrance->IsEntrance()) return true;
  isCurVideoFree = isEntitled || !QB::Entrance->CheckTimesUsedUp();
  if (!isCurVideoFree) return false;
  QB::Entrance->AddPlayTimes();
  freeMs = unlimited;
  return true;
}

void LivePlayPanel::OnFirstFrameReady() {
  // The flag is tested first because TakeEntrancePlay uses up a play.
  if (!isCurVideoFree && !TakeEntrancePlay()) return OpenVideoOrderPanel();  // a second try costs no second play
  EndLoading();
  PlayVideo();
  FreePlay::Begun(lessonData.code);
}

// ---- playing ----

void LivePlayPanel::OnFinishedPlaying() {
  PauseVideo();
  ShowControls(true);
}

void LivePlayPanel::OnFailed(VideoFault fault) {
  // Unlocking also brings the top panel back. With the controls hidden afterwards, its back button
  // stays within reach.
  SetLock(false);
  ControlUI->setActive(false);
  VideoViewPanel::OnFailed(fault);
}

void LivePlayPanel::OpenVideoOrderPanel() {
  ShowControls(true);
  PanelMgr::OpenDramaOrderPanel(m_param.pkgCode, "content", QEMBOExtraPkgItem::live);
}

void LivePlayPanel::ShowTime(float ms) {
  playTimeText->text = ParseToStrTime(ms) + "/" + ParseToStrTime(curVideoDuration);
}

void LivePlayPanel::OnProgressValueChanged(float value) {
  VideoViewPanel::OnProgressValueChanged(value);
  // Before the first frame the slider doesn't stand for a place in the film, and saving it would
  // overwrite the progress kept from last time.
  if (hasFirstFrame) SaveLocalProgress(lessonData.code);
}

void LivePlayPanel::OnBtnPlayClick() {
  if (IsLoading()) return;
  if (!hasFirstFrame) return GetVideoUrl();
  Log::Debug("OnBtnPlayClick  " + std::to_string(Progress()) + " " + std::to_string(videoCtrl->GetPlayTime()) + " " +
             std::to_string(curVideoDuration));
  const bool isReplay = Progress() >= nearlyOver;
  // Starting over needs a new play from the entrance; going on needs a place within the free part.
  // A replay isn't measured against that part, since it goes back to the beginning.
  if (isReplay ? !TakeEntrancePlay() : IsBeyondFreePart(Progress())) return OpenVideoOrderPanel();
  if (isReplay) videoCtrl->SeekSlider(0);
  PlayVideo();
}

// ---- the controls ----

void LivePlayPanel::OnBtnVideoClick() {
  hideControlTimer = 0;
  if (hasFirstFrame) ShowControls(true);
}

void LivePlayPanel::ShowControls(bool show) {
  // Tested before the controls are switched on: the focus moves when they appear, but not while
  // they already show, or a key press would pull a remote back from the button it is on. When
  // locked, the lock is the one to focus.
  if (show && !ControlUI->active() && inThisPanel) Input::focus = isLock ? *btnLock : PlayOrPauseButton();
  ControlUI->setActive(show);
  TopPanel->setActive(show && !isLock);
}

void LivePlayPanel::SetLock(bool locked) {
  isLock = locked;
  btnLock->child("openImg").setActive(!locked);
  btnLock->child("closeImg").setActive(locked);
  unlocked->setActive(!locked);
  // Set here as well as in ShowControls, so the top panel changes with the lock at once and not
  // when the controls next appear.
  TopPanel->setActive(!locked);
}

// ---- leaving ----

void LivePlayPanel::OnResume() {
  VideoViewPanel::OnResume();
  if (!hasFirstFrame) return;
  // Asked anew, because the lesson may have been bought in the panel that lay above.
  AskEntitlement([this](bool entitled) {
    isEntitled = entitled;
    if (isEntitled || isCurVideoFree) {
      freeMs = unlimited;
      EndLoading();
      // A film that has run to its end stays there and waits for the play button.
      if (Progress() < 1) PlayVideo();
    } else if (QB::Entrance->IsEntrance()) {
      QB::Entrance->ExitEntrancePanel();
    }
  });
}

void LivePlayPanel::ClosePanel() {
  if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
  else UIManager::Instance()->PopPanel(true);
}

void LivePlayPanel::OnExit() {
  VideoViewPanel::OnExit();
  // OnEnter silenced the background music, so leaving brings it back.
  SoundMgr::Instance()->PlayBGM("BGMMain");
}

COMPONENT(LivePlayPanel)

}  // namespace app

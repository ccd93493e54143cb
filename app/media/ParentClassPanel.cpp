/*
 * Plays the lesson for parents in a window or over the whole screen, and leads from there to
 * advice, to an order or to the other page. Entering asks for the lesson, its address is opened,
 * the length fills in the times, and the first picture ends the loading and starts the film. Until
 * that picture has come, the controls stay hidden on request, the play button asks for the lesson
 * again, and leaving has to wait. The window adds the sounds of the app and the way back to the
 * order page.
 */
#include "app/media/ParentClassPanel.h"

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/content/PageManager.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/screen.h"

namespace app {

static const char* const pageCode = "QB_parentcourse_column";

// ---- what both pages do ----

void ParentVideoPanel::wake() {
  VideoViewPanel::wake();
  UIEventManager::AddOnClickHandler(backBtn, {this, &ParentVideoPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(consultBtn, {this, &ParentVideoPanel::Consult});
  UIEventManager::AddOnClickHandler(orderBtn, {this, &ParentVideoPanel::Order});
  Screen::focused.add({this, &ParentVideoPanel::OnBackInFront});
}

void ParentVideoPanel::destroyed() {
  VideoViewPanel::destroyed();
  // Screen::focused outlives the panel, so a handler left in it would be called on a destroyed
  // object.
  Screen::focused.remove({this, &ParentVideoPanel::OnBackInFront});
}

void ParentVideoPanel::update() {
  VideoViewPanel::update();
  if (!inThisPanel) return;
  // Keys come before the hiding, so that a press sets the timer back before it is checked.
  if (AnyKeyPressed()) OnBtnVideoClick();
  if (HasShownFor(*controlGroup, autoHideControlTime)) HideControls();
}

void ParentVideoPanel::OnEnter(const Args& args) {
  VideoViewPanel::OnEnter(args);
  GetVideoUrl();
}

// Runs on entering and again when play is pressed after a failed start. The loading begun here
// lasts until the first picture. A lesson that is offline ends the path before a title or an
// address is set.
void ParentVideoPanel::GetVideoUrl() {
  BeginLoading();
  QB::Page->GetExtraLessonDetail(ID::usrId, videoCode, UnlessOutdated([this](const QEMBOExtraLessonDetail& lesson) {
                                   if (lesson.offline) return ShowOffline(OwnType());
                                   titleText->text = lesson.name;
                                   OpenAddressOf(lesson);
                                 }));
}

void ParentVideoPanel::OnMetaDataReady() {
  playTotalTime->text = ParseToStrTime(curVideoDuration);
  ShowTime(0);
}

void ParentVideoPanel::OnFirstFrameReady() {
  EndLoading();
  PlayVideo();
}

void ParentVideoPanel::OnFinishedPlaying() {
  PauseVideo();
  ShowControls();
}

void ParentVideoPanel::OnFailed(VideoFault fault) {
  // Virtual: on the full page this closes the list of speeds, too.
  HideControls();
  VideoViewPanel::OnFailed(fault);
}

// A press during loading is ignored, so no second request goes out. Close to the end the film
// starts again from the beginning.
void ParentVideoPanel::OnBtnPlayClick() {
  if (IsLoading()) return;
  if (!hasFirstFrame) return GetVideoUrl();
  if (Progress() >= nearlyOver) videoCtrl->SeekSlider(0);
  PlayVideo();
}

void ParentVideoPanel::OnBtnVideoClick() {
  hideControlTimer = 0;
  ShowControls();
}

void ParentVideoPanel::ShowControls() {
  if (controlGroup->active() || !hasFirstFrame) return;
  controlGroup->setActive(true);
  // Takes the focus only if no running node has it, so showing the controls does not pull it away
  // from another button.
  if (inThisPanel && !(Input::focus && Input::focus->running())) Input::focus = PlayOrPauseButton();
}

void ParentVideoPanel::OnBackInFront() {
  // On iOS, coming back to the front is treated like the end of the film: paused, with the
  // controls in sight.
  if (QB::Sys->IsIOS()) OnFinishedPlaying();
}

void ParentVideoPanel::LogButton(const char* button) { QB::Trail->ClickBtn(ID::usrId, button, pageCode); }

void ParentVideoPanel::Consult() {
  PauseVideo();
  ShowControls();
  if (PlatformCallBack::IsWechatInstalled()) {
    PanelMgr::OpenParentClassPanelApplet();
  } else {
    Log::Debug("reportpanel 没有安装微信");
    PanelMgr::OpenPopUp("未安装微信，无法咨询");
  }
  LogButton("QB_parentcourse_button");
}

void ParentVideoPanel::Order() {
  // The first press sets the flag and goes on, further ones return here. OnPause and OnResume
  // clear it, so ordering works again after the visit to the order page.
  if (std::exchange(isBtnOrder, true)) return;
  PauseVideo();
  videoCtrl->StopVideo();
  after(frames(2), [this] {
    LogButton("QB_parentcourse_order_button");
    PanelMgr::OpenOrderPanelMark(UIPanelType::ParentClass, LogPnlName::order_source_order, productCode, false, {});
  });
}

void ParentVideoPanel::OnPause() {
  VideoViewPanel::OnPause();
  isBtnOrder = false;
}

void ParentVideoPanel::OnResume() {
  VideoViewPanel::OnResume();
  isBtnOrder = false;
  after(frames(2), [this] {
    // A film that had reached its end, with a progress of 1, is not started again.
    if (Progress() < 1) PlayVideo();
  });
}

// The way out waits while the video is opening, but not for ever.
bool ParentVideoPanel::MayLeave() const {
  constexpr double longestWait = 8;
  // With neither picture nor fault, a press after 5 seconds does nothing and one after 9 seconds
  // leaves. A fault opens the way at once, and a page already leaving refuses every further press.
  return !isLeaving && (hasFirstFrame || HasFailed() || SecondsOpen() > longestWait);
}

void ParentVideoPanel::OnBackHandler() {
  if (MayLeave()) Back();
}

void ParentVideoPanel::GiveWayTo(UIPanelType other) {
  // Set before the two frames of delay, so that MayLeave turns down a second press meanwhile. It
  // stays set, so call this only when the page really goes.
  isLeaving = true;
  BeginLoading();
  // Captures only the target, not the panel.
  after(frames(2), [other] { UIManager::Instance()->PushPanel(other, true); });
}

// ---- the window ----

void ParentClassPanel::wake() {
  ParentVideoPanel::wake();
  UIEventManager::AddOnClickHandler(node("parentBtn"), {this, &ParentClassPanel::OnParentBtnClick});
}

void ParentClassPanel::OnEnter(const Args& args) {
  ParentVideoPanel::OnEnter(args);
  // Both forms are accepted. With neither, m_param keeps what it had, at first false.
  if (const Param* given = args.get<Param>()) m_param = *given;
  if (const bool* given = args.get<bool>()) m_param = Param::Create(*given);
  WebMgr::AddAccessLog(pageCode);
  SoundMgr::Instance()->StopAllClip();
  SoundMgr::Instance()->StopAllBgClip();
  Input::focus = node("parentBtn");
}

void ParentClassPanel::OnFirstFrameReady() {
  ParentVideoPanel::OnFirstFrameReady();
  // Has to follow the base, which starts the film; the picture then begins without controls over
  // it.
  HideControls();
}

void ParentClassPanel::OnParentBtnClick() {
  if (!MayLeave()) return;
  LogButton("QB_parentcourse2_button");
  GiveWayTo(UIPanelType::ParentClassFull);
}

void ParentClassPanel::Back() {
  SoundMgr::Instance()->PlayBGM("BGMMain");
  // This page is taken away before the order page opens, so the pop cannot hit the new one.
  UIManager::Instance()->PopPanel(true);
  if (m_param.isFromeOrderPanel) PanelMgr::OpenOrderPanel(LogPnlName::order_source_order, productCode, false, {});
}

COMPONENT(ParentClassPanel)

}  // namespace app

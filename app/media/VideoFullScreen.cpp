// How the player's frame grows to the whole screen and back, and the lock that keeps a child's taps from ending that.
#include "app/media/VideoPlayerPanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

constexpr double lockShows = 3, lockShowsWhenShut = 0.5;  // seconds

void VideoPlayerPanel::WakeFullScreen() {
  UIEventManager::AddOnClickHandler(btnFull, {this, &VideoPlayerPanel::OnBtnVideoClick});
  UIEventManager::AddOnClickHandler(btnLock, {this, &VideoPlayerPanel::OnBtnLockClick});
}

void VideoPlayerPanel::UpdateFullScreen() {
  AutoFullScreen();
  if (!isFullScreen || fullScreenAni.running()) return;
  PlaceFrame(1);  // the window may have changed

  // The remote: OK is a tap on the video, an arrow brings the lock. While that shows, it has the keys.
  if (btnLock->active() || !AnyKeyPressed()) return;
  if (Input::pressed(Key::Enter) || Input::pressed(Key::Space)) OnBtnVideoClick();
  else DelayHideBtnLock(lockShows);
}

static bool isScreenTouched() {
  constexpr int fingers = 10;
  for (int finger = 0; finger < fingers; ++finger)
    if (Input::finger(finger)) return true;
  return false;
}

void VideoPlayerPanel::AutoFullScreen() {
  const bool isLeftAlone = !isScreenTouched() && !AnyKeyPressed();
  // Counts only while a video plays in the frame untouched. Anything else starts the wait again
  // from 0.
  curTime = IsPlaying() && !isFullScreen && !fullScreenAni.running() && isLeftAlone ? curTime + Time::delta : 0;
  if (curTime >= autoFullScreenTime) FullScreen();
}

void VideoPlayerPanel::FullScreen() {
  ShowBtn(false);
  fullScreenAni = PlayFullScreenAni(true, [this] {
    // Set only once the frame has fully grown. Until then only fullScreenAni tells of the change,
    // which is why callers ask for both.
    isFullScreen = true;
    DelayHideBtnLock(lockShows);
  });
}

void VideoPlayerPanel::WindowScreen(Handler<> then) {
  // Already in the frame there is nothing to shrink, so the follow-up runs at once.
  if (!isFullScreen && !fullScreenAni.running()) return then();
  hideLockCo.stop();
  SetLock(false);
  btnLock->setActive(false);
  // A growth under way is cut off, or it would still set isFullScreen at its end. The shrinking
  // starts from full size, not from where the growth stopped.
  fullScreenAni.stop();
  fullScreenAni = PlayFullScreenAni(false, [=, this] {
    isFullScreen = false;
    ShowBtn(true);
    if (inThisPanel && !HasFailed()) Input::focus = PlayOrPauseButton();
    then();
  });
}

Routine VideoPlayerPanel::PlayFullScreenAni(bool toFull, Handler<> then) {
  videoWindow->setActive(false);
  // Steps by the share of time passed: with 0.2 seconds in all and frames of 0.06 it draws 0.3,
  // 0.6 and 0.9, then leaves the loop.
  for (double done = 0; (done += Time::realDelta / fullScreenAniTime) < 1;) {
    PlaceFrame(float(toFull ? done : 1 - done));
    co_await nextFrame();
  }
  // The loop stops short of the end, so the exact final place is set here.
  PlaceFrame(toFull);
  videoWindow->setActive(!toFull);
  then();
}

void VideoPlayerPanel::PlaceFrame(float grown) {
  const Node& window = *blackBG->parent();
  // At 0 the frame fills its window. At 1 the offset cancels the window's own position and the
  // size is the panel's; halfway between widths of 400 and 1280 it is 840.
  blackBG->position = window.position * -grown;
  blackBG->size = window.size + (node().size - window.size) * grown;
}

void VideoPlayerPanel::OnBtnVideoClick() {
  if (fullScreenAni.running() || HasFailed()) return;
  if (!isFullScreen) FullScreen();
  else if (isLock) DelayHideBtnLock(lockShows);
  else WindowScreen();
}

void VideoPlayerPanel::OnBackHandler() {
  // Back counts as a tap here: it shrinks the frame, with the lock on it only shows the lock, and
  // during the animation it does nothing.
  if (isFullScreen || fullScreenAni.running()) OnBtnVideoClick();
  else ClosePanel();
}

void VideoPlayerPanel::SetLock(bool locked) {
  isLock = locked;
  btnLock->child("openImg").setActive(!locked);
  btnLock->child("closeImg").setActive(locked);
}

void VideoPlayerPanel::OnBtnLockClick() {
  // Opening the lock also leaves the full screen; WindowScreen resets the lock itself.
  if (isLock) return WindowScreen();
  SetLock(true);
  DelayHideBtnLock(lockShowsWhenShut);
}

void VideoPlayerPanel::DelayHideBtnLock(double seconds) {
  btnLock->setActive(true);
  if (inThisPanel) Input::focus = btnLock;
  // An earlier countdown would otherwise hide the lock before the new time is up.
  hideLockCo.stop();
  hideLockCo = HideBtnLock(seconds);
}

Routine VideoPlayerPanel::HideBtnLock(double after) {
  co_await seconds(after);
  btnLock->setActive(false);
}

}  // namespace app

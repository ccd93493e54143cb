/*
 * Reports when a progress slider is held and let go, and keeps a volume slider and its two speaker
 * buttons in step with the device. Volume changes arrive from two sides: those of the host are
 * only shown, those of the viewer are shown and then sent to the host. Both sides meet in
 * audioVolume.
 */
#include "app/media/VideoControls.h"

#include "app/account/PlatformCallBack.h"
#include "app/ui/UIEventManager.h"

namespace app {

void swapButtons(Node& hidden, Node& shown) {
  shown.setActive(true);
  // Moves the ring only if the vanishing button had it, so a change from the host leaves a focus
  // elsewhere alone.
  if (Input::focus == &hidden) Input::focus = shown;
  hidden.setActive(false);
}

void ProgressSlider::wake() {
  down.add([this] { grabbed(); });  // before the knob follows the finger
  up.add([this] { released(); });
  Slider::wake();
}

bool ProgressSlider::arrow(Key key) {
  if (key != Key::Left && key != Key::Right) return false;
  grabbed();
  Slider::arrow(key);
  released();
  return true;
}

void VolumeBar::wake() {
  UIEventManager::AddOnClickHandler(btnAudio, {this, &VolumeBar::OnBtnAudioClick});
  UIEventManager::AddOnClickHandler(btnMuteAudio, {this, &VolumeBar::OnBtnMuteAudioClick});
  sliderAudio->changed.add({this, &VolumeBar::OnAudioValuechanged});
  PlatformCallBack::OnVolumeChange = {this, &VolumeBar::VolumeChangeCallBack};
  VolumeChangeCallBack(PlatformCallBack::GetPhoneVolume());
}

void VolumeBar::destroyed() {
  // A bar that woke later has put its own handler here, and that one must stay.
  const Handler<int> own{this, &VolumeBar::VolumeChangeCallBack};
  if (PlatformCallBack::OnVolumeChange == own) PlatformCallBack::OnVolumeChange = {};
}

void VolumeBar::Show(float volume) {
  sliderAudio->set(volume, false);  // what comes from the host is not sent back to it
  if (volume > 0) swapButtons(*btnMuteAudio, *btnAudio);
  else swapButtons(*btnAudio, *btnMuteAudio);
}

void VolumeBar::VolumeChangeCallBack(int percent) {
  // The host counts in percent, the slider from 0 to 1: 60 becomes 0.6.
  audioVolume = float(percent) / 100;
  Show(audioVolume);
}

void VolumeBar::OnAudioValuechanged(float value) {
  audioVolume = value;
  Show(value);
  PlatformCallBack::SetPhoneVolume(value);
}

void VolumeBar::OnBtnAudioClick() {
  // Muting overwrites audioVolume with 0, so the old value is put back for the other speaker.
  const float before = audioVolume;
  OnAudioValuechanged(0);
  audioVolume = before;
}

void VolumeBar::OnBtnMuteAudioClick() {
  // After a drag down to 0 there is nothing to come back to, so the sound returns at a tenth.
  constexpr float faint = 0.1f;
  OnAudioValuechanged(audioVolume > 0 ? audioVolume : faint);
}

COMPONENT(ProgressSlider)
COMPONENT(VolumeBar)

}  // namespace app

// The sliders of the pages that play a video.
#pragma once
#include "engine/controls.h"

namespace app {
using namespace eng;

// Tells when it is taken hold of and let go. An arrow key does both, with one step between them.
class ProgressSlider : public Slider {
 public:
  Signal<> grabbed{this}, released{this};
  void wake() override;
  bool arrow(Key key) override;
};

// The device's volume: a slider, and a speaker that mutes and brings back what was set before.
class VolumeBar : public Component {
 public:
  Ref<Slider> sliderAudio;
  Ref<Node> btnAudio, btnMuteAudio;
  FIELDS(Component, sliderAudio, btnAudio, btnMuteAudio)
  void wake() override;
  void destroyed() override;

 private:
  void OnAudioValuechanged(float value);
  void VolumeChangeCallBack(int percent);
  void OnBtnAudioClick();
  void OnBtnMuteAudioClick();
  void Show(float volume);
  float audioVolume = 0;  // while muted by the speaker: the one to come back to
};

// Of two buttons in one place the second is shown instead of the first, and takes over its focus.
void swapButtons(Node& hidden, Node& shown);

}  // namespace app

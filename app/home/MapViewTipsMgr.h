// The friend on the map: idles, and now and then says what there is to do.
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class MapViewTipsMgr : public SingletonMono<MapViewTipsMgr> {
 public:
  Ref<Node> mascot, DayTaskTips, PKTips;  // the friend in each of its skins, and its bubbles
  FIELDS(Component, mascot, DayTaskTips, PKTips)

  void OnPause();
  void OnResume();
  Routine PlaySpeakAni();  // for as long as the page above speaks

 private:
  Routine Live();
  Routine SpeakOfDayTask();
  void MoveMouth();
  bool HasDayTask() const;
  void OfferPK();
  void Hush();
  Routine living, speaking;
  size_t slot = 0;
  std::string curPlaySoundName;
};

}  // namespace app

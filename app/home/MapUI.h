// What lies over the lesson map: who plays, its coins, and the ways to the other parts of the app.
#pragma once
#include "app/core/Singletons.h"
#include "engine/ui.h"

namespace app {

class MapUI : public SingletonMono<MapUI> {
 public:
  Ref<Node> moreBtn, layoutMenu, vip, GuaJian;
  Ref<Picture> face, kuang;
  Ref<Text> name, coins, brainScore, dayNum, starNum;
  FIELDS(Component, moreBtn, layoutMenu, kuang, vip, GuaJian, face, name, coins, brainScore, dayNum, starNum)

  void wake() override;
  void Refresh();  // the child may have earned something

 private:
  void ShowBtns();
  void HangGuaJian();
  bool isCloseGuaJian = false, isHung = false;
};

}  // namespace app
